/*
 * Joins the ids of the account with the academic year, and still yields a teacher while there is
 * no account.
 */
import { academicYear, type Id, useAccount, useStored } from '@/storage';

/** Who plans and teaches, in which year. */
export interface Teacher {
  id: Id;
  instituteId: Id;
  yearId?: Id;
}

export function useTeacher(): Teacher {
  const account = useAccount();
  const yearId = academicYear(useStored());
  return { id: account?.userId ?? '', instituteId: account?.instituteId ?? '', yearId };
}
