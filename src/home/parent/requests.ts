import { makeApiCall, type Reply, toLoad } from '@/api';
import { listIn, personName, sameId } from '@/basics';
import type { ChildRecord, Id, LinkedChild, ParentData } from '@/storage';

/** A linked child as the parent's profile shows it. */
export interface Kid extends LinkedChild {
  /** The id with which the child signs in. */
  userId: Id;
  firstName?: string;
  lastName?: string;
  dob?: string;
  mobile_number?: string;
  student_email?: string;
  /** Address of the photo. */
  profile?: string;
}

export const kidName = ({ firstName, lastName }: Kid) => personName(firstName, lastName);

export interface Institute {
  InstituteName?: string;
  Logo?: string;
}

export interface Counts {
  unreadNoticeCount?: Id;
  sessionCount?: Id;
  eventCount?: Id;
}

export const parentKidsProfile = ({ parentId, parentMailId }: ParentData) =>
  toLoad(
    makeApiCall.parent,
    'api-app/parent/parentdetails.php',
    'getParentKidsProfile',
    { parent_id: parentId, parent_email: parentMailId },
    ({ data }): Kid[] => listIn(data),
  );

export const instituteDetails = ({ iid }: ParentData) =>
  toLoad(
    makeApiCall.parent,
    'api-app/library/instructor.php',
    'getInstituteDetailsByIID',
    { iid },
    ({ data }): Institute => data ?? {},
  );

/** The chosen child's record among those of the parent's children; the first one while none is chosen. */
export function childRecord({ data }: Reply, studentId?: Id): ChildRecord {
  const records = Object.entries<ChildRecord>(data ?? {});
  const chosen = records.find(([id, record]) => sameId(record.studentId ?? id, studentId));
  return (studentId ? chosen : records[0])?.[1] ?? {};
}

export const studentDetails = ({ parentId, iid, studentId }: ParentData) =>
  toLoad(
    makeApiCall.parent,
    'api-app/parent/mobileApp.php',
    'getStudentDetailsBasedOnParentId',
    { parentUid: parentId, iid },
    (reply) => childRecord(reply, studentId),
  );

export const dashboardCounts = ({ iid, studentId, parentId }: ParentData) =>
  toLoad(
    makeApiCall.parent,
    'api-app/parent/mobileApp.php',
    'getParentAppDashboardCount',
    { iid, studentId, parentId },
    (reply): Counts => reply,
  );
