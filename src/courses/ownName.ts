import { decodedName, personName } from '@/basics';
import type { Account, Stored } from '@/storage';

/** As the portal's lists write it. Learners' names are stored in Base64, those of staff are not. */
export const ownName = ({ kind }: Pick<Account, 'kind'>, { studentData, facultyData }: Stored) =>
  kind === 'learner'
    ? personName(decodedName(studentData?.firstName), decodedName(studentData?.lastName))
    : personName(facultyData?.firstName, facultyData?.lastName);
