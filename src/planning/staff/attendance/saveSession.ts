import {
  type ApiCallResult,
  type FileToSend,
  readFirst,
  readNow,
  send,
  type Watched,
  type Words,
} from '@/api';
import { confirm, toast } from '@/basics';
import { withOwnNames } from '@/components';
import type { Account } from '@/storage';
import { linkRecord, recordingsRecord } from '../../shared/classLinks';
import {
  absentAmong,
  attendanceToSend,
  type Class,
  type Marks,
  marksBetween,
  noSources,
  remarksToSend,
  storedMarking,
  withMarks,
} from '../model/attendance';
import { type KnownSession, type PlanningSession, type SessionRecord, sessionName } from '../model/sessions';
import { getSessionRecord, recordLimit, showSaved } from '../requests';

/** The class as it was marked here. */
export interface Marked extends Class {
  marks?: Marks;
}

export interface Saving {
  /** What is changed beside the attendance. */
  change?: (fresh: SessionRecord) => SessionRecord;
  marked?: Marked;
  complete?: boolean;
  /** Asked for once it is changed. */
  files?: () => FileToSend[];
  /** Of `useUploadProgress`, for those that go out. */
  watch?: (files: FileToSend[]) => Watched;
}

const path = 'api-app/instructor/academicPlaning.php';
const post = (action: string, payload: object, files: FileToSend[] = [], watched: Watched = {}) =>
  send({
    account: 'faculty',
    path,
    action,
    payload,
    body: 'json',
    files: files.map((file) => ({ field: 'file[]', file })),
    endsSession: true,
    quiet: true,
    ...watched,
  });

/** Understood, but not done. */
const refused = (message?: string): ApiCallResult => ({
  success: false,
  expired: false,
  APIResult: { success: 'true', message },
});

/** Only a reason that is meant for the teacher is told; `failed` stands for everything else. */
export const saveWords = (failed: string): Words => ({
  offline: toast('You are offline: nothing was saved. Everything stays here for another try.', 'long'),
  failed: (message, { success }) => toast((success === 'true' && message) || failed, 'long'),
});

const withSeconds = (time: string) => time && `${time}:00.000000`;

/** All that the portal stores of a session: what is left out here would be wiped there. */
const payloadOf = (session: SessionRecord, complete = false) => ({
  groupId: session.course.semesterId,
  subjectId: session.course.subjectId,
  sessionId: session.sessionId,
  comment: session.comment,
  contentBeyondSyllabus: session.contentBeyondSyllabus,
  markAsCompleted: complete ? 'completed' : '',
  proposedDate: session.date,
  proposedEndTime: withSeconds(session.end),
  proposedStartTime: withSeconds(session.start),
  sessionType: session.sessionType,
  taughtSyllabus: JSON.stringify(session.taughtSyllabus),
  teachingMethods: session.teachingMethods,
  customvclinkjson: linkRecord(session.onlineClass),
  recordinglinkjson: recordingsRecord(session.recordings),
  selectedStudent: session.selectedStudents,
  CompletionDate: session.completion.date,
  completionStartTime: session.completion.start,
  completionEndTime: session.completion.end,
  proposedSyllabus: session.proposedSyllabus,
  studyMaterialArr: session.studyMaterialLinks,
  displayToStudent: session.displayToStudent,
  storedAttachment: session.attachment,
});

/** Once completed, a session may be closed for changes: the rules of its semester say so. */
export const isSureToComplete = (session: PlanningSession, count?: string) =>
  confirm({
    title: 'Mark as complete?',
    message: [sessionName(session), count].filter(Boolean).join('\n'),
    yes: 'Complete',
  });

/** Every save carries the attendance: one that the portal didn't tell would be wiped. */
export const attendanceMissing =
  'The attendance of this session could not be read. Please mark the class first: both are saved together.';

/** Why a session can't have been held then. */
export function completionFault({ start, end }: SessionRecord['completion']): string | undefined {
  if (!start !== !end) return 'Both completion start time and completion end time should be selected.';
  return end < start ? 'Completion end time cannot be before completion start time.' : undefined;
}

/** After a lost answer: new files that lie at the portal by now came with all the rest, and aren't sent again. */
async function haveArrived(
  files: FileToSend[],
  { ask, read }: ReturnType<typeof getSessionRecord>,
  before: SessionRecord,
) {
  if (files.length === 0) return false;
  const answer = await ask();
  const now = answer.success ? read(answer.APIResult ?? {})?.attachment : undefined;
  return files.every(({ name }) => now?.includes(name) && !before.attachment.includes(name));
}

/**
 * Saves a session over what the portal holds at this moment, so that nothing newer is undone, and then the word for
 * each student. Doing it twice does no harm, except to new files.
 */
export async function saveSession(
  account: Account,
  session: KnownSession,
  { change, marked, complete, files: picked, watch }: Saving,
): Promise<ApiCallResult> {
  const load = getSessionRecord(account, session);
  const told = await readFirst(readNow(load), recordLimit);
  if (!told) return refused('This session does not exist any more. Nothing was saved.');
  const fresh = {
    ...told,
    attendance: told.attendance ?? session.attendance,
    remarks: told.remarks ?? session.remarks,
  };
  if (fresh.attendance === undefined && !marked) return refused(attendanceMissing);
  const next = change?.(fresh) ?? fresh;
  const fault = completionFault(next.completion);
  if (fault) return refused(fault);

  const files = withOwnNames(picked?.() ?? [], fresh.attachment);
  // The list of the class names the teacher and the batch, and gives everybody a remark the first time.
  const fromList = !change;
  const by = fromList ? { facultyId: account.userId, batchId: session.course.batchId || 0 } : {};
  const known = marked ?? { students: [], sources: noSources };
  const marking = withMarks(storedMarking(fresh), marked?.marks);
  const remarks = remarksToSend(marking, known.students, fromList && !fresh.remarks);
  const { absentStudent: absent, studentAttendanceObject } = attendanceToSend('list', marking, known);
  const chosenAnew = next.selectedStudents !== fresh.selectedStudents;
  const absentStudent = chosenAnew ? absentAmong(absent, next.selectedStudents) : absent;
  const updated = await post(
    'updateSubjectSessionDetails',
    {
      ...by,
      ...payloadOf(next, complete),
      absentStudent,
      attendanceRemark: JSON.stringify(remarks),
    },
    files,
    watch?.(files),
  );
  if (!(updated.unanswered && (await haveArrived(files, load, fresh)))) {
    if (!updated.success) return updated;
    // Any other text says why it was not saved; the list of the class may be saved without a word.
    const { message } = updated.APIResult ?? {};
    const silent = fromList && !message;
    if (!silent && message !== 'Session updated successfully.') return refused(message);
  }
  showSaved(account, { ...next, attendance: absentStudent, remarks });
  if (!marked || !marking.taken) return { success: true, expired: false, APIResult: {} };

  const named = await post('addSesionWiseAttendanceStatus', {
    iid: account.instituteId,
    sessionId: fresh.sessionId,
    sessionDate: `${fresh.date} ${fresh.start}:00`,
    studentAttendanceObject,
    facultyId: account.userId,
    ...(fromList && { batchId: by.batchId }),
  });
  const success = named.success && named.APIResult?.status === 'success';
  const marks = marksBetween(storedMarking(fresh), storedMarking({ attendance: absentStudent, remarks }));
  // The files are there with the record, also when the word for each student went missing.
  return { ...named, success, APIResult: { ...named.APIResult, stored: files, marks } };
}
