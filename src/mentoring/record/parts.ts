/*
 * Describes the parts of a learner's record as data: which script and action to call, how to build
 * the request, and which reader turns the answer into tables. `getPart` makes a load out of such
 * an entry, a mentee and perhaps a semester, so that the page needs no code of its own for a part.
 * `getBatches` loads the semesters of a year for the picker, whose choice comes back to `getPart`
 * as a Batch.
 */
import { makeApiCall, type Reply, toLoad } from '@/api';
import { toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { mentorWords, script } from '../asMentor';
import type { Mentee } from '../mentees/records';
import * as tables from './tables';

/** A semester to which a report is narrowed. */
export interface Batch {
  groupId: Id;
  streamId: Id;
  /**
   * The id of an option in `recordYears`, not a calendar year.
   */
  yearId: number;
}

/**
 * What the `fields` functions choose from. The scripts name the same learner differently, as
 * `studentid`, `student_id` or `mentee_id`, so each entry does its own naming.
 */
interface Asked {
  studentId: Id;
  iid?: Id;
  /**
   * The year of the mentor's account, apart from the one inside `batch`, which the picker sets.
   */
  yearId?: Id;
  batch?: Batch;
}

/** One part of a learner's record: what is asked of whom, and how the answer reads. */
export interface RecordPart {
  /**
   * Label of the tab and also the key by which the page finds the part, so it must be unique and
   * differ from the profile's tab.
   */
  name: string;
  title: string;
  path: string;
  action: string;
  fields: (asked: Asked) => object;
  /**
   * An empty list makes the page say that there is no data; a table without rows brings its own
   * text.
   */
  read: (reply: Reply) => tables.Table[];
  /** Can be narrowed to a semester. */
  byBatch?: true;
}

const ofLearner = ({ studentId, iid }: Asked) => ({ studentid: studentId, institute_id: iid });

/**
 * Spread into an entry, it sets the flag and the matching `fields` together, so the picker doesn't
 * show for a report that ignores it. `as const` keeps the flag a literal `true`, as RecordPart
 * demands; otherwise it would widen to boolean.
 */
const byBatch = {
  byBatch: true,
  // Without a semester the three keys are still sent, as empty strings. `??` rather than `||` lets
  // an id of 0 through.
  fields: ({ batch, ...asked }: Asked) => ({
    ...ofLearner(asked),
    selectedGid: batch?.groupId ?? '',
    selectedStreamId: batch?.streamId ?? '',
    selectedAcaYear: batch?.yearId ?? '',
  }),
} as const;

/**
 * Adding an entry adds a tab, in this order, after the profile.
 */
export const recordParts: RecordPart[] = [
  {
    name: 'Interview Details',
    title: 'Interview Details',
    path: 'api-app/tnp/trainingAndPlacement.php',
    action: 'tnp_getCandidateProfile',
    // This one follows the account's year and has no picker. A missing year is sent as an empty
    // string, not as "undefined".
    fields: ({ studentId, iid, yearId }) => ({
      student_id: studentId,
      institute_id: iid,
      aca_yr: String(yearId ?? ''),
    }),
    read: tables.readInterviews,
  },
  {
    name: 'Mentoring',
    title: 'Mentoring Details',
    path: script,
    action: 'MenteeMeetingList',
    // One request from the start of the list, with a limit of 225 meetings.
    fields: ({ studentId, iid }) => ({ mentee_id: studentId, institute_id: iid, offset: 0, limit: 225 }),
    read: tables.readMeetings,
  },
  {
    name: 'Attendance',
    title: 'Attendance Details',
    path: 'api-app/academicPlanning/session.php',
    action: 'getlearnerattendance',
    read: tables.readAttendance,
    ...byBatch,
  },
  {
    name: 'Exam',
    title: 'Exam Details',
    path: 'api-app/instructor/onlineExam.php',
    action: 'getLearnerExamDetails',
    read: tables.readOnlineExams,
    ...byBatch,
  },
  {
    name: 'Result Analysis',
    title: 'Result Analysis Details',
    path: 'api-app/instructor/offlineExam.php',
    action: 'getLearnerOfflineExamDetails',
    read: tables.readOfflineExams,
    ...byBatch,
  },
  {
    name: 'Assignment',
    title: 'Assignment Details',
    path: 'api-app/assignment/assignmentDetails.php',
    action: 'getLearnerAssignedAssignmentDetails',
    read: tables.readAssignments,
    ...byBatch,
  },
  {
    name: 'Library',
    title: 'Library Details',
    path: 'api-app/library/instructor.php',
    action: 'getLearnerIssuedResources',
    fields: (asked) => ({ ...ofLearner(asked), limitPerPage: 25 }),
    read: tables.readLoans,
  },
  {
    name: 'Learning Management System',
    title: 'LMS Details',
    path: 'api-app/lms/lmsReports.php',
    action: 'getLearnerLMSDetails',
    fields: ofLearner,
    read: tables.readCourses,
  },
  {
    name: 'Institute Event',
    title: 'Institute Events (Attended Event)',
    path: 'api-app/instructor/events.php',
    action: 'getLearnerEvents',
    fields: ofLearner,
    read: tables.readEvents,
  },
  {
    name: 'Feedback',
    title: 'Feedback Details',
    path: 'api-app/feedback/feedback.php',
    action: 'getLearnerAssignedFeedback',
    fields: ofLearner,
    read: tables.readFeedback,
  },
  {
    name: 'Fees',
    title: 'Fee Details',
    path: 'api-app/fees/fees.php',
    action: 'getIndividualStudentFeeSummaryReportDataForTNP',
    // This script takes `iid` where others take `institute_id`, so `ofLearner` doesn't fit. Year,
    // stream and group are left empty rather than taken from the account.
    fields: ({ studentId, iid }) => ({
      student_id: studentId,
      iid,
      aca_yr: '',
      stream_id: '',
      group_id: '',
    }),
    read: tables.readFees,
  },
];

/** The portal refuses the record to everybody but the mentor, and says so. */
export const recordWords = {
  offline: mentorWords.offline,
  // A message that comes with the failure goes to `toast`; the general wording serves only when
  // there is none.
  failed: (message?: string) => (message ? toast(message) : mentorWords.failed),
};

/**
 * Renames the mentee's `mentee_id` and `studentIid` to the common names that `fields` expects.
 * Every part is given the account's year and the semester, and those that have no use for them
 * leave them out of the request.
 */
export const getPart = (
  { yearId }: Account,
  { path, action, fields, read }: RecordPart,
  { mentee_id, studentIid }: Mentee,
  batch?: Batch,
) =>
  toLoad(
    makeApiCall.faculty,
    path,
    action,
    fields({ studentId: mentee_id, iid: studentIid, yearId, batch }),
    read,
    { name: `${action} of a mentee`, words: recordWords },
  );

/** A learner's semesters in a year. */
export const getBatches = ({ mentee_id }: Mentee, yearId?: number) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/learner/generic_api.php',
    'GetLearnerGroupBatchDetails',
    { userId: mentee_id, userRole: 'learner', AcademicYear: yearId },
    ({ groupDetailsArray }) =>
      Object.values<Record<'gid' | 'streamid' | 'streamname' | 'grpname', string> | undefined>(
        groupDetailsArray ?? {},
      ).flatMap((group) =>
        group?.gid
          ? [
              {
                value: String(group.gid),
                label: `${group.streamname ?? ''} | ${group.grpname ?? ''}`,
                streamId: group.streamid,
              },
            ]
          : [],
      ),
    { name: 'semesters of a mentee', when: yearId !== undefined, onReturn: false, words: mentorWords },
  );
