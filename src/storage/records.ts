import { listIn, textIn as text } from '@/basics';

/** Ids come from the server as numbers or as texts. */
export type Id = string | number;

// How each member of a record is held, whatever the portal or an older version of the application left there. What is
// missing or null becomes an empty text, so no screen has to ask whether it came.
const id = (given: unknown): Id => (typeof given === 'number' ? given : text(given));
const asGiven = (given: unknown): unknown => given;

type Members = Record<string, (given: unknown) => unknown>;
type Held<Shape extends Members> = { [Name in keyof Shape]: ReturnType<Shape[Name]> };

/** Members that aren't named here stay as they came. */
const record =
  <Shape extends Members>(members: Shape) =>
  (given: unknown): Held<Shape> => {
    const known = (typeof given === 'object' ? given : {}) as Record<string, unknown> | null;
    const held = Object.entries(members).map(([name, read]) => [name, read(known?.[name])]);
    return { ...known, ...Object.fromEntries(held) };
  };

const listOf =
  <T>(read: (given: unknown) => T) =>
  (given: unknown): T[] =>
    listIn(given).map(read);

const learner = record({
  studentId: id,
  instituteId: id,
  userRole: text,
  email: text,
  userToken: text,
  syncToken: text,
  /** Base64, like `lastName`, `collegeName` and `plStream`. */
  firstName: text,
  lastName: text,
  studentTextId: text,
  collegeName: text,
  plStream: text,
  academicYear: id,
  acaYearText: text,
  streamId: id,
  groupId: id,
  mobileNumber: text,
  dateOfBirth: text,
  userDp: text,
  instituteLogo: text,
  instituteUrl: text,
  deviceId: text,
});

const assignedStream = record({
  Id: id,
  iid: id,
  Name: text,
  instituteShortName: text,
  plStreamName: text,
});

const facultyMember = record({
  facultyUniqueId: id,
  instituteId: id,
  userRole: text,
  emailId: text,
  user_token: text,
  sync_token: text,
  Username: text,
  userName: text,
  firstName: text,
  lastName: text,
  dateOfBirth: text,
  salutation: text,
  designation: text,
  instituteName: text,
  instituteLogo: text,
  instituteUrl: text,
  userDp: text,
  acaYearId: id,
  academicYear: id,
  streamName: text,
  plStream: text,
  streamList: listOf(assignedStream),
  facultyRoleType: text,
  facultyTextId: text,
  mobileNumber: text,
  deviceId: text,
});

const parent = record({
  /** Institute, parent id, learner id and year of the chosen child. */
  iid: id,
  parentId: id,
  studentId: id,
  AcaYearId: id,
  /** The chosen child's name, kept with the choice. */
  childName: text,
  /** The parent's own user id, the same whichever child is chosen. */
  oldParentId: id,
  parentMailId: text,
  parentLoginID: text,
  parentMobileNo: text,
  firstName: text,
  fatherFullName: text,
  fatherFirstName: text,
});

/** What payments name about the chosen child. */
const child = record({
  studentId: id,
  /** The stream. */
  sid: id,
  streamName: text,
  groupId: id,
  groupName: text,
  studentFirstName: text,
  studentLastName: text,
  /** Base64 */
  studentEmail: text,
});

const signInStream = record({
  streamId: id,
  groupId: id,
  streamid: id,
  gid: id,
  streamname: text,
  grpname: text,
});

const facultyStream = record({
  streamName: text,
  streamId: id,
  plStream: text,
  instituteShortName: text,
  instituteId: id,
});

const parentAccount = record({
  parentData: (given): ParentData => parent(given),
  tokenDetails: record({ user_token: text, sync_token: text }),
});

export interface LearnerRecord extends ReturnType<typeof learner> {}
export interface AssignedStream extends ReturnType<typeof assignedStream> {}
export interface FacultyRecord extends ReturnType<typeof facultyMember> {}
export interface FacultyStream extends ReturnType<typeof facultyStream> {}
export interface ParentData extends ReturnType<typeof parent> {}
export interface ParentRecord extends ReturnType<typeof parentAccount> {}
// These two are made from what the portal lists, where any member may be missing.
export interface SignInStream extends Partial<ReturnType<typeof signInStream>> {}
export interface ChildRecord extends Partial<ReturnType<typeof child>> {}

/** Values held as JSON; every other key holds a plain text. */
export interface StoredRecords {
  studentData: LearnerRecord;
  facultyData: FacultyRecord;
  ParentDeatils: ParentRecord;
  streamDetails: SignInStream;
  facultyStreamDetails: FacultyStream;
  studentDetails: ChildRecord;
  linkedInstituteArray: unknown;
  InstructorAssignedInstituteList: Id[];
  CentralStoreInChargeAssignedInstituteList: unknown;
  facultyIidArray: unknown;
  libraryLinkedIidArray: unknown;
  courseListComplete: unknown;
  ScreenOperationAccess: unknown;
}

export type TextKey =
  | 'loginDetails'
  /** Tells one sign-in from the next. */
  | 'signInTime'
  | 'accountType'
  | 'userToken'
  | 'syncToken'
  | 'InstituteName'
  | 'InstituteDp'
  | 'acaYear'
  | 'academicYearText'
  | 'acaYearLabel'
  | 'stream_name'
  | 'group_name'
  | 'stream__id'
  | 'group__id'
  | 'lastUpdate'
  | 'updatedDP'
  | 'requestForChangeOpeningCount'
  | 'requestForChangeTrainingCount'
  | 'IsHostelAdmin'
  | 'latestPostIdGlobal'
  | 'localdate'
  | 'quePostedCount'
  | 'libraryLinkedInstitute'
  | 'semesterId'
  | 'semesterName';

export type StoredValues = StoredRecords & Record<TextKey, string>;
export type StoredKey = keyof StoredValues;
export type Stored = Partial<StoredValues>;

const records: { [Key in keyof StoredRecords]: (given: unknown) => StoredRecords[Key] } = {
  studentData: learner,
  facultyData: facultyMember,
  ParentDeatils: parentAccount,
  streamDetails: signInStream,
  facultyStreamDetails: facultyStream,
  studentDetails: child,
  linkedInstituteArray: asGiven,
  InstructorAssignedInstituteList: listOf(id),
  CentralStoreInChargeAssignedInstituteList: asGiven,
  facultyIidArray: asGiven,
  libraryLinkedIidArray: asGiven,
  courseListComplete: asGiven,
  ScreenOperationAccess: asGiven,
};

export const isRecordKey = (key: string): key is keyof StoredRecords => key in records;

/** What says for whom, in which year and semester one works. Each tab of a browser keeps its own until the next sign-in. */
export const choiceKeys: readonly string[] = [
  'signInTime',
  'studentData',
  'facultyData',
  'ParentDeatils',
  'streamDetails',
  'facultyStreamDetails',
  'studentDetails',
  'InstituteName',
  'InstituteDp',
  'acaYear',
  'academicYearText',
  'acaYearLabel',
  'stream_name',
  'group_name',
  'stream__id',
  'group__id',
] satisfies StoredKey[];

/** Values as the device holds them, out of what a sign-in, a screen or an older version gives; empty ones are left out. */
export function storedValues(given: Record<string, unknown>): Stored {
  const held = Object.entries(given)
    .filter(([, value]) => value != null)
    .map(([key, value]) => [key, isRecordKey(key) ? records[key](value) : text(value)]);
  return Object.fromEntries(held);
}
