import type { Reply } from '@/api';
import { idsIn } from '@/basics';
import type { Id } from '@/storage';
import { records, texts } from './records';
import { readQuestions } from './testQuestions';

export type SubUnitType = 'AUDIO-FILE' | 'VIDEO-FILE' | 'FILE' | 'URL' | 'TEST';

export interface TestSettings {
  /** As they are stored, as numbers or as digits; empty when nothing was stored. */
  marks: Id;
  /** In minutes. */
  duration: Id;
}

/** A test's settings, as its `marksAndDuration` or that of an older test holds them. */
export function readTestSettings(json: string): TestSettings {
  let stored: Reply = {};
  try {
    stored = JSON.parse(json) ?? {};
  } catch {
    // Anything else says nothing.
  }
  const { marks = '', duration = '' } = stored;
  return { marks: stored.total_marks_to_give ?? marks, duration: stored.test_time ?? duration };
}

const readTest = (record: Reply, settings: string) => ({
  ...readTestSettings(settings),
  questions: readQuestions(record.testDetails),
  /** The marks that the learner has obtained. */
  ...texts(record, 'learnerTestResult', 'learnerTestResultAvailability'),
});

export type CourseTest = ReturnType<typeof readTest>;

const days = (given: unknown) => Number(given) || 0;

const readSubUnit = ([key, record]: [string, Reply]) => {
  const known = texts(record, 'Name', 'Description', 'SubUnitType', 'attachmentName', 'attachmentFile');
  const { approximateLearningTime: minutes } = texts(record, 'approximateLearningTime');
  return {
    subUnitId: texts(record, 'subUnitId').subUnitId || key,
    ...known,
    /** How many days after the item before it a learner gets it. */
    delay: days(record.delay),
    /** In minutes; files and links may have none. */
    approximateLearningTime: minutes === '' ? undefined : Number(minutes) || 0,
    test: known.SubUnitType === 'TEST' ? readTest(record, known.attachmentName) : undefined,
  };
};

export type CourseSubUnit = ReturnType<typeof readSubUnit>;

/** The one item that a unit of the older form carries itself. */
const readOwnItem = (record: Reply) => {
  const known = texts(record, 'unitMediatype', 'unitAttachmentName', 'unitAttachmentFile');
  return {
    ...known,
    unitDelay: days(record.unitDelay),
    test: known.unitMediatype === 'TEST' ? readTest(record, known.unitAttachmentName) : undefined,
  };
};

const readUnit = ([key, record]: [string, Reply]) => ({
  unitId: texts(record, 'unitId').unitId || key,
  /** `unitStatus` is the portal's own wording, to be shown as it is. */
  ...texts(record, 'unitName', 'unitDescription', 'unitStatus'),
  subUnits: records(record.subUnitDetails).map(readSubUnit),
  ownItem: record.unitContent === 'old' ? readOwnItem(record) : undefined,
});

export type CourseUnit = ReturnType<typeof readUnit>;

/** The portal writes "Requested for approval" and takes "requested-for-approval". */
export const plainState = (status: string) => status.toLowerCase().replaceAll('-', ' ');

const isIn =
  (state: string) =>
  ({ unitStatus }: CourseUnit) =>
    plainState(unitStatus) === state;

/** Whether a unit waits for its approver, or has been approved. */
export const isWaiting = isIn('requested for approval');
export const isApproved = isIn('approved');

/** A course with its units, and with the learner's standing in it where a learner asks. */
export const readCourse = (data: Reply | undefined) => ({
  /** False when the portal has no such course. */
  exists: Object.keys(data ?? {}).length > 0,
  ...texts(data, 'courseTitle', 'courseDescription', 'courseStatus', 'courseThumbnail', 'courseURLNew'),
  ...texts(data, 'courseRequirement', 'userLearning', 'instituteBannerImage'),
  /** HTML, like `certificate`. */
  ...texts(data, 'instituteName'),
  ...texts(data, 'certificateJson', 'certificate'),
  units: records(data?.contentsDetails).map(readUnit),
  /** Ids of the items that the learner has completed. */
  learnerProgress: idsIn(data?.learnerProgress),
  /** `learnerUid` is the learner's enrolment in the course. */
  ...texts(data, 'learnerUid', 'learnerAddedOnDate', 'learnerStatus', 'isReattemptFreeOrPaid'),
  /** Of five; 0 when none was given. */
  userRating: Number(data?.userRating) || 0,
  instructorDetails: texts(
    data?.instructorDetails,
    'instructorFirstName',
    'instructorLastName',
    'instructorInstituteName',
    'instructorProfile',
    'instructorsAverageRating',
    'instructorsEnrolledStudents',
    'instructorsTotalCourses',
  ),
});

export type CourseContents = ReturnType<typeof readCourse>;

export const isEnrolled = ({ learnerUid }: CourseContents) => Number(learnerUid) > 0;
