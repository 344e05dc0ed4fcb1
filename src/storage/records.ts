/** Ids come from the server as numbers or as texts. */
export type Id = string | number;

export interface LearnerRecord {
  studentId: Id;
  instituteId: Id;
  userRole: string;
  email: string;
  userToken: string;
  syncToken: string;
  /** Base64, like `lastName`, `collegeName` and `plStream`. */
  firstName: string;
  lastName: string;
  studentTextId: string;
  collegeName: string;
  plStream: string;
  academicYear: Id;
  acaYearText: string;
  streamId?: Id;
  groupId?: Id;
  mobileNumber: string;
  dateOfBirth: string;
  userDp: string;
  instituteLogo: string;
  instituteUrl: string;
  deviceId: string;
}

export interface AssignedStream {
  Id: Id;
  iid: Id;
  Name: string;
  instituteShortName: string;
  plStreamName: string;
}

export interface FacultyRecord {
  facultyUniqueId: Id;
  instituteId: Id;
  userRole: string;
  emailId: string;
  user_token: string;
  sync_token: string;
  Username: string;
  userName: string;
  firstName: string;
  lastName: string;
  dateOfBirth: string;
  salutation: string;
  designation: string;
  instituteName: string;
  instituteLogo: string;
  instituteUrl: string;
  userDp: string;
  acaYearId: Id;
  academicYear?: Id;
  streamName: string;
  plStream: string;
  streamList: AssignedStream[];
  facultyRoleType?: string;
  facultyTextId?: string;
  mobileNumber: string;
  deviceId: string;
}

export interface ParentData {
  /** Institute, parent id, learner id and year of the chosen child. */
  iid: Id;
  parentId: Id;
  studentId: Id;
  AcaYearId: Id;
  /** The parent's own user id, the same whichever child is chosen. */
  oldParentId: Id;
  parentMailId: string;
  parentLoginID: string;
  parentMobileNo: string;
  firstName?: string;
  fatherFullName: string;
  fatherFirstName: string;
}

export interface ParentRecord {
  parentData: ParentData;
  tokenDetails: { user_token: string; sync_token: string };
}

/** What payments name about the chosen child. */
export interface ChildRecord {
  studentId?: Id;
  /** The stream. */
  sid?: Id;
  streamName?: string;
  groupId?: Id;
  groupName?: string;
  studentFirstName?: string;
  studentLastName?: string;
  /** Base64 */
  studentEmail?: string;
}

export interface SignInStream {
  streamId?: Id;
  groupId?: Id;
  streamid?: Id;
  gid?: Id;
  streamname?: string;
  grpname?: string;
}

export interface FacultyStream {
  streamName: string;
  streamId: Id;
  plStream: string;
  instituteShortName: string;
  instituteId: Id;
}

/** Values held as JSON; every other key holds a plain text. */
export interface StoredRecords {
  studentData: LearnerRecord;
  facultyData: FacultyRecord;
  ParentDeatils: ParentRecord;
  streamDetails: SignInStream;
  facultyStreamDetails: FacultyStream;
  studentDetails: ChildRecord;
  linkedInstituteArray: unknown;
  /** Ids as a list, or keyed by their place in it. */
  InstructorAssignedInstituteList: Id[] | Record<string, Id>;
  CentralStoreInChargeAssignedInstituteList: unknown;
  facultyIidArray: unknown;
  libraryLinkedIidArray: unknown;
  courseListComplete: unknown;
  ScreenOperationAccess: unknown;
}

export type TextKey =
  | 'loginDetails'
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

const recordKeys: Record<keyof StoredRecords, true> = {
  studentData: true,
  facultyData: true,
  ParentDeatils: true,
  streamDetails: true,
  facultyStreamDetails: true,
  studentDetails: true,
  linkedInstituteArray: true,
  InstructorAssignedInstituteList: true,
  CentralStoreInChargeAssignedInstituteList: true,
  facultyIidArray: true,
  libraryLinkedIidArray: true,
  courseListComplete: true,
  ScreenOperationAccess: true,
};

export const isRecordKey = (key: string): key is keyof StoredRecords => key in recordKeys;
