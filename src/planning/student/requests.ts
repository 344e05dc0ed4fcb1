/*
 * Builds the planning requests of learners and parents: lectures, syllabus, semesters, subjects
 * and attendance. Reading requests are wrapped by `toLoad` with a function that turns the reply
 * into what the screens use; the ones that change something return the call itself. `account.kind`
 * selects the caller and in places the script, so each function serves both kinds of account
 * unless it says otherwise. Where a subject or semester may not be chosen yet, `when` makes the
 * request depend on it.
 */
import { makeApiCall, postApiWithoutEncrypt, type Reply, send, snackbarWords, toLoad } from '@/api';
import { encodeToBase64, snackbar, textIn } from '@/basics';
import { defaultSemester, getLearnerSemestersOfYear, type LearnerSemester } from '@/institute';
import type { Account, Id } from '@/storage';
import { sessionsInOrder } from '../shared/sessionsInOrder';
import { readSyllabus } from '../shared/syllabus';
import { type LearnerSession, type LearnerSessionRecord, learnerSession } from './sessions';
import {
  allSubjects,
  batchIdOf,
  type LearnerSubject,
  type SemesterSubjects,
  semesterIdOf,
  subjectsOf,
} from './subjects/subjects';
import { viewers } from './viewers';

const words = snackbarWords;

/** The older planning scripts, which take plain fields or plain JSON. They know a learner by the token alone. */
const callOlder =
  ({ kind }: Account, body: 'fields' | 'json' = 'fields') =>
  (path: string, action: string, payload?: object) =>
    send({
      account: kind,
      path,
      action,
      payload,
      body,
      identity: kind === 'parent',
      endsSession: true,
      quiet: true,
    });

/**
 * Shared by the lectures of a day and those of a subject, so both come in the same order and
 * shape.
 */
const readSessions = (reply: Reply) => sessionsInOrder<LearnerSessionRecord>(reply).map(learnerSession);

/** The list needn't repeat the day that was asked for. */
export const getSessionsOfDay = ({ kind, learnerId, instituteId }: Account, day: string) =>
  toLoad(
    makeApiCall[kind],
    'api-app/academicPlanning/session.php',
    'getLearnerAssignedDateWiseSessionDetails',
    { institute_id: instituteId, studentid: learnerId, fromDate: day, toDate: day },
    (reply) => readSessions(reply).map((session) => ({ ...session, date: day })),
    { words },
  );

/**
 * An entry, or any part of it, may be absent, so a reader has to allow for a semester without a
 * rule.
 */
type Rules = Record<string, { session_learner_display_access?: { status?: string } } | undefined>;

/** By semester. */
export const getPlanningRules = (account: Account, streamId?: Id) =>
  toLoad(
    callOlder(account, 'json'),
    'api-app/instructor/academicPlaning.php',
    'getPlanningConfigurationRules',
    { iid: account.instituteId, acayr: account.yearId, sid: streamId, facultyId: account.learnerId },
    ({ data }): Rules => data ?? {},
  );

export const getSyllabusOfSession = (account: Account, session?: LearnerSession) =>
  toLoad(
    callOlder(account),
    // The learner's own script doesn't serve parents.
    account.kind === 'learner' ? 'api-app/instructor/subject.php' : 'api-app/learner/subject_api.php',
    'getSubjectSyllabus',
    {
      sid: session?.streamId,
      acayr: account.yearId,
      gid: session?.semesterId,
      subjectid: session?.subjectId,
      ...(account.kind === 'learner' && { batch_id: session?.batchId }),
    },
    readSyllabus,
  );

/**
 * Differs from `getSyllabusOfSession` in that both kinds of account use one script, and no batch
 * is sent.
 */
export const getSyllabus = (account: Account, subject: LearnerSubject) =>
  toLoad(
    postApiWithoutEncrypt[account.kind],
    'api-app/learner/subject_api.php',
    'getSubjectSyllabus',
    {
      acayr: account.yearId,
      sid: subject.streamid,
      gid: semesterIdOf(subject),
      subjectid: subject.subjectid,
    },
    readSyllabus,
  );

/** Records that the learner attends the online class behind the link. */
export const markStudentAttendance = (account: Account, session: LearnerSession, link: string) =>
  callOlder(account)('api-app/learner/academicplanning.php', 'MarkStudentAttendance', {
    sessionId: session.sessionId,
    institute_id: account.instituteId,
    studentId: account.learnerId,
    url: encodeToBase64(link),
    facultyid: session.teacherId,
  });

/** The semesters of a parent's child, of which one must be the default one. */
export function getSemestersOfChild(account: Account) {
  // Everything but `accept` and `words` is taken over from the general request for semesters.
  const semesters = getLearnerSemestersOfYear(account);
  // Only the text 'true' counts as success, not the boolean.
  const isDone = ({ success }: Reply) => success === 'true';
  return {
    ...semesters,
    // Uses the request's own `read`, so an accepted reply is sure to give a default semester to
    // whoever reads it later.
    accept: (reply: Reply) => isDone(reply) && defaultSemester(semesters.read(reply)) !== undefined,
    words: {
      ...words,
      failed: (message: string | undefined, reply: Reply) => {
        // A reply can fail here although the portal reports success, namely when it has no default
        // semester; the viewer's own words then explain it. Otherwise the portal's message is
        // shown, and the general words if it sent none.
        const said = isDone(reply) ? viewers.parent.noSemester : message;
        return said ? snackbar(said, 'long') : words.failed;
      },
    },
  };
}

/** Whether the institute shows attendance in the list of subjects. */
export const getModuleAccess = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/accessRequest/accessRequest.php',
    'getManagementModuleWiseAccessList',
    { iid: instituteId, moduleNameArray: ['academic_planning'] },
    // Despite its name the switch hides the attendance when it is on, and any text counts as that.
    ({ data }) => {
      const hides = data?.academic_planning?.display_student_attendance;
      // The result says whether to show: `true` gives false, 0 and '' give true, and the text
      // 'false' gives false because it isn't empty.
      return hides !== true && (hides === 0 || textIn(hides) === '');
    },
    { words },
  );

/**
 * The script takes lists, so stream 51 and semester 503 are sent as '["51"]' and '["503"]'.
 * Without a semester each would become '[null]', which is why both callers tie `when` to it.
 */
const ofSemester = (account: Account, semester?: LearnerSemester) => ({
  learnerid: account.learnerId,
  acayr: account.yearId,
  sidArray: JSON.stringify([semester?.streamid]),
  groupIdArray: JSON.stringify([semester?.groupid]),
});

export const getSubjects = (account: Account, semester?: LearnerSemester) =>
  toLoad(
    postApiWithoutEncrypt[account.kind],
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectList',
    ofSemester(account, semester),
    // Some belong to another semester's subjects and are taught in this one.
    allSubjects,
    { when: semester !== undefined },
  );

/**
 * Unlike `getSubjects`, this reads the reply for the given semester, which `subjectsOf` needs
 * besides the reply.
 */
export const getSubjectsWithAttendance = (account: Account, semester?: LearnerSemester) =>
  toLoad(
    postApiWithoutEncrypt[account.kind],
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectListWithAttendance',
    { iid: account.instituteId, ...ofSemester(account, semester) },
    (reply) => subjectsOf(reply, semester),
    { when: semester !== undefined },
  );

/**
 * `askForResync` spreads these fields into the payload as they are, so renaming one changes the
 * request.
 */
interface Resync {
  sid: Id;
  groupId: Id;
  /** The learner's batch in each subject. */
  subjectWiseBatchIdObject: Record<string, Id | undefined>;
}

export const askForResync = ({ kind, learnerId, instituteId, yearId }: Account, resync: Resync) =>
  makeApiCall[kind](
    'api-app/learner/resyncStudentAttendance.php',
    'AcademicPlanning_resyncStudentAttendance',
    { iid: instituteId, acaYear: yearId, studentId: learnerId, ...resync, removeExtAtt: 'false' },
  );

/**
 * The payload is built even without a subject, hence the guards: the ids are then undefined and
 * the batch is 0, as it also is for a subject that has none.
 */
export const getSessionsOfSubject = (account: Account, subject?: LearnerSubject) =>
  toLoad(
    callOlder(account),
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectSessionList',
    {
      iid: account.instituteId,
      studentId: account.learnerId,
      acayr: account.yearId,
      sid: subject?.streamid,
      groupid: subject && semesterIdOf(subject),
      subjectid: subject?.subjectid,
      batchid: (subject && batchIdOf(subject)) ?? 0,
    },
    readSessions,
    { when: subject !== undefined },
  );

interface SubjectAttendance {
  presentSessionsCount: Id;
  totalsessions: Id;
  percentage: Id;
}

/**
 * Asks for all subjects of a semester at once. The average is the portal's own figure and isn't
 * worked out from the subjects. `JSON.stringify` leaves out `batchId` where a subject has no
 * `uniqueBatchId`, and a reply without data gives an empty `bySubject`, so a lookup there may find
 * nothing.
 */
export const getAverageAttendance = (
  { kind, learnerId, instituteId, yearId }: Account,
  { streamId, groupId, subjectList }: SemesterSubjects,
) =>
  toLoad(
    makeApiCall[kind],
    'api-app/learner/subject_api.php',
    'planning_GetStudentSubjectwiseAttendance',
    {
      iid: instituteId,
      fromDate: '',
      toDate: '',
      filterType: '',
      acayr: yearId,
      studentId: learnerId,
      groupid: groupId,
      sid: streamId,
      subjectData: JSON.stringify(
        subjectList.map(({ subjectid, subject_type, uniqueBatchId }) => ({
          subject_id: subjectid,
          subjectType: subject_type,
          batchId: uniqueBatchId,
        })),
      ),
    },
    ({ averageAttendance, data }) => ({
      average: averageAttendance as Id,
      bySubject: (data ?? {}) as Record<string, SubjectAttendance | undefined>,
    }),
    { words },
  );
