/*
 * Builds the payer's contact from the stored account data, where a learner's record goes before a
 * parent's.
 */
import { decodedName } from '@/basics';
import type { Stored } from '@/storage';

/** How the office reaches whoever pays. */
export interface Contact {
  name: string;
  firstName: string;
  mobileNumber: string;
  email: string;
}

/** The learner, or the parent who pays for one. */
export function contactOf({ studentData, ParentDeatils }: Stored): Contact {
  if (studentData) {
    const firstName = decodedName(studentData.firstName);
    return {
      firstName,
      name: `${firstName} ${decodedName(studentData.lastName)}`.trim(),
      mobileNumber: studentData.mobileNumber,
      email: studentData.email,
    };
  }
  // Missing parent fields become empty strings, so a contact is returned even without a parent
  // record. Only the mail address is decoded here.
  const parent = ParentDeatils?.parentData;
  return {
    firstName: parent?.fatherFirstName ?? '',
    name: parent?.fatherFullName ?? '',
    mobileNumber: parent?.parentMobileNo ?? '',
    email: decodedName(parent?.parentMailId),
  };
}
