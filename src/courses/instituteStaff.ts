import { postApiWithoutEncrypt, type Reply, toLoad } from '@/api';
import { personName } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { courseWords } from './requests';

/** Everybody who works at the user's institute. */
export const getInstituteStaff = ({ kind, instituteId }: Account) =>
  toLoad(
    postApiWithoutEncrypt[kind],
    'api-app/generic_api.php',
    'GetInstituteTeachingNonTeachingList',
    { iid: instituteId },
    ({ data }): Option<Id>[] =>
      Object.values<Reply>(data ?? {}).map(({ faculty_id, faculty_fname, faculty_lname }) => ({
        value: faculty_id ?? '',
        label: personName(faculty_fname, faculty_lname),
      })),
    { words: courseWords },
  );
