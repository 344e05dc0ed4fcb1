import { personName, textIn } from '@/basics';
import type { Id, Stored } from './records';

const noneTexts = new Set(['', 'na', 'null', 'undefined', '0000-00-00', 'not assigned']);

/** Whether the server or the device holds a value: it writes "none" in several ways. */
export const filled = <T extends Id>(value: T | null | undefined): value is T =>
  value != null && !noneTexts.has(String(value).trim().toLowerCase());

const first = <T extends Id>(...sources: (T | null | undefined)[]) =>
  sources.find((value) => value != null && value !== '') ?? undefined;

const recordYear = ({ studentData, facultyData, ParentDeatils }: Stored) =>
  first(
    studentData?.academicYear,
    facultyData?.acaYearId,
    facultyData?.academicYear,
    ParentDeatils?.parentData?.AcaYearId,
  );

/** The academic year that the screens work in; nothing lets the portal take the current one. */
export const academicYear = (stored: Stored): Id | undefined => first<Id>(stored.acaYear, recordYear(stored));

export const academicYearLabel = (stored: Stored): string | undefined =>
  first(stored.academicYearText, stored.acaYearLabel, stored.studentData?.acaYearText);

/** Stands for the names of stream and semester once another year was chosen: the learner has to choose them again. */
export const selectAgain = 'selectAgain';

/** The learner's stream and semester; only real names. */
export function semester(stored: Stored) {
  const streamName = first(stored.stream_name, stored.streamDetails?.streamname);
  const groupName = first(stored.group_name, stored.streamDetails?.grpname);
  const again = streamName === selectAgain || groupName === selectAgain;
  const real = (name?: string) => (filled(name) && !again ? name : undefined);
  return {
    streamId: first<Id>(stored.stream__id, stored.streamDetails?.streamId),
    groupId: first<Id>(stored.group__id, stored.streamDetails?.groupId),
    streamName: real(streamName),
    groupName: real(groupName),
    again,
  };
}

/** The portal also sends the bare folder "/dp/" or a placeholder, which stand for no photo. */
const namesPhoto = (address?: unknown) =>
  (textIn(address).split('/dp')[1] ?? '').length > 1 && !textIn(address).includes('display_profie_pic.jpg');

const isUploaded = (address?: string) => filled(address) && !/\/$|display_profie_pic\.jpg/.test(address);

/** The address of the signed-in user's photo, `known` from the portal or the device's own; nothing when there is none. */
export const photo = ({ updatedDP, studentData, facultyData }: Stored, known?: string): string | undefined =>
  // One uploaded since the sign-in wins, whatever its address looks like.
  isUploaded(updatedDP) ? updatedDP : [known, studentData?.userDp, facultyData?.userDp].find(namesPhoto);

/** Ids of the institutes in which the user has a role, as the inventory and mentoring screens store them. */
export const assignedInstitutes = ({ InstructorAssignedInstituteList: list }: Stored): Id[] =>
  Object.values(list ?? {});

/** The name of the child for whom a parent works. */
export const childName = ({ ParentDeatils, studentDetails }: Stored) =>
  personName(studentDetails?.studentFirstName, studentDetails?.studentLastName) ||
  ParentDeatils?.parentData?.childName;
