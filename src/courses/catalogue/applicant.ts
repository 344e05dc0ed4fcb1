import { decodedName, plainText } from '@/basics';
import type { Account, Stored } from '@/storage';
import { ownName } from '../ownName';

/** What a registration form tells about whoever enrols. */
export function applicantOf({ kind }: Pick<Account, 'kind'>, stored: Stored) {
  const { studentData: learner, facultyData: staff, InstituteName } = stored;
  const name = ownName({ kind }, stored);
  return kind === 'learner'
    ? {
        designation: 'Learner',
        name,
        email: learner?.email,
        contact: learner?.mobileNumber,
        organization: plainText(decodedName(InstituteName)),
      }
    : {
        designation: 'Instructor',
        name,
        email: staff?.emailId,
        contact: staff?.mobileNumber,
        organization: plainText(InstituteName ?? ''),
      };
}

const fields = {
  designation: 'Designation',
  name: 'Name',
  email: 'Email',
  contact: 'Contact number',
  organization: 'Organization',
};

/** What keeps somebody from enrolling: a value that is stored as empty. One that isn't stored at all doesn't. */
export function problemOf(applicant: ReturnType<typeof applicantOf>) {
  const empty = Object.entries(fields).find(([name]) => applicant[name as keyof typeof fields] === '');
  return empty && `${empty[1]} field cannot be empty.`;
}
