import { decodedName } from '@/basics';
import { accountOf, type Id, type Stored } from '@/storage';

/** Who pays, and for which learner and year; everything that a payment sends comes from here. */
export interface FeePayer {
  kind: 'learner' | 'parent';
  instituteId: Id;
  studentId: Id;
  yearId: Id;
  name: string;
  firstName: string;
  mobileNumber: string;
  email: string;
}

export function feePayer(stored: Stored): FeePayer | undefined {
  const account = accountOf(stored);
  const { instituteId = '', learnerId = '', yearId = '' } = account ?? {};
  const about = { instituteId, studentId: learnerId, yearId };
  const { studentData, ParentDeatils } = stored;
  if (account?.kind === 'learner' && studentData) {
    const firstName = decodedName(studentData.firstName);
    return {
      kind: 'learner',
      ...about,
      firstName,
      name: `${firstName} ${decodedName(studentData.lastName)}`.trim(),
      mobileNumber: studentData.mobileNumber,
      email: studentData.email,
    };
  }
  if (account?.kind === 'parent' && ParentDeatils) {
    const parent = ParentDeatils.parentData;
    return {
      kind: 'parent',
      ...about,
      firstName: parent.fatherFirstName,
      name: parent.fatherFullName,
      mobileNumber: parent.parentMobileNo,
      email: decodedName(parent.parentMailId),
    };
  }
  return undefined;
}
