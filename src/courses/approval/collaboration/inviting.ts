import type { Reply } from '@/api';
import { personName, plainText } from '@/basics';
import type { Account, Id } from '@/storage';
import { records, texts } from '../../records';
import { askLms } from '../../requests';

export const verifyCollaborator = (account: Account, courseId: string, email: string) =>
  askLms(account, 'lms_verifyCollaborator', {
    institute_id: account.instituteId,
    email_id: email,
    course_id: courseId,
    faculty_id: account.userId,
  });

/** Why somebody can't be invited. */
export function refusalOf({ data, ...flags }: Reply) {
  if (flags.CollaborationLimitExceeded === 'yes')
    return 'Only 5 collaboration request can be sent, you have reached the limit';
  if (flags.isCourseCreator === 'yes') return 'Creator cannot be collaborator in the same course';
  if (flags.alreadyCollaboratedInstructor === 'yes')
    return 'This email id has already been added to collaboration';
  return data?.isVerified === 'false' || data?.requestedFacultyId == null
    ? 'Cannot verify the entered email, please check the email id'
    : undefined;
}

export const readVerified = ({ data }: Reply) => {
  const { instituteName, ...course } = texts(
    data.courseDetails,
    'createdByName',
    'courseTitle',
    'instituteName',
  );
  return {
    ...course,
    instituteName: plainText(instituteName),
    /** Whom the invitation goes to. */
    receiverId: data.requestedFacultyId as Id,
    receiverInstituteId: data.requestedFacultyInstituteId as Id,
    collaborators: records(data.collaboratorDetails).map(([, person]) => ({
      // The portal writes it so.
      name: personName(person.firtsName, person.lastName),
      institute: plainText(String(person.instituteName ?? '')),
    })),
  };
};

/** A colleague whom the portal has found, with the course that the invitation is for. */
export type Verified = ReturnType<typeof readVerified>;

export const sendRequest = (account: Account, courseId: string, to: Verified, message: string) =>
  askLms(account, 'lms_sendCollaborationRequest', {
    institute_id: account.instituteId,
    sender_id: account.userId,
    course_id: courseId,
    sender_comment: message,
    receiver_id: to.receiverId,
    receiver_iid: to.receiverInstituteId,
  });
