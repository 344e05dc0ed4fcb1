import { readNow } from '@/api';
import type { Account } from '@/storage';
import { type CourseUnit, readCourse } from '../content';
import { records, texts } from '../records';
import { askLms, lmsLoad } from '../requests';

const reviewed = 'lms_getCourseDetailsForAdminToPreview';
const history = 'lms_getCourseApprovalHistory';
const approvals = 'lms_getCourseApprovalHistoryDetailsList';

/** What a decision on units changes. */
export const reviewActions = [reviewed, history, approvals];

export type ApprovalStatus = 'approved' | 'requested-for-change' | 'requested-for-approval';

/** The courses that the user approves and that have units in this state. */
export const getApprovals = (account: Account, status: ApprovalStatus) =>
  lmsLoad(
    account,
    approvals,
    { institute_idArray: [account.instituteId], status, faculty_id: account.userId },
    ({ data }) =>
      records(data).map(([, course]) => ({
        ...texts(course, 'courseId', 'courseTitle', 'courseCreatedBy'),
        ApprovedUnitsCount: Number(course.ApprovedUnitsCount) || 0,
        requestedForChangeUnitsCount: Number(course.requestedForChangeUnitsCount) || 0,
        requestedForApprovalUnitsCount: Number(course.requestedForApprovalUnitsCount) || 0,
      })),
  );

export type ApprovedCourse = ReturnType<ReturnType<typeof getApprovals>['read']>[number];

/** A course for its approver. One that isn't there comes with the portal's reason. */
export const getReviewedCourse = (account: Account, courseId: string) =>
  lmsLoad(
    account,
    reviewed,
    { institute_id: account.instituteId, course_id: courseId, user_id: account.userId },
    ({ data, message }) => ({ ...readCourse(data), ...texts({ message }, 'message') }),
  );

export interface UnitDecision {
  action: Exclude<ApprovalStatus, 'requested-for-approval'>;
  unitIds: string[];
  comment: string;
  /** The units as they were shown. */
  shown: CourseUnit[];
}

/** One decision for all these units, with one comment. */
export const decideUnits = (account: Account, courseId: string, { action, unitIds, comment }: UnitDecision) =>
  askLms(account, 'lms_updateCourseApprovalRequest', {
    institute_id: account.instituteId,
    course_id: courseId,
    user_id: account.userId,
    action,
    comment,
    unit_ids: unitIds.join(','),
  });

/** After a lost answer: whether the state of all these units has changed since they were shown. */
export async function haveMoved(account: Account, courseId: string, { unitIds, shown }: UnitDecision) {
  const { units } = await readNow(getReviewedCourse(account, courseId));
  const statusIn = (some: CourseUnit[], id: string) => some.find(({ unitId }) => unitId === id)?.unitStatus;
  return unitIds.every((id) => statusIn(units, id) !== statusIn(shown, id));
}

/** The steps of a unit on its way to the learners. */
export const getApprovalHistory = (account: Account, courseId: string, unitId: string) =>
  lmsLoad(
    account,
    history,
    { institute_id: account.instituteId, course_id: courseId, unit_id: unitId },
    ({ data }) =>
      records(data).map(([, step]) =>
        texts(step, 'action', 'actionTimestamp', 'userFirstName', 'userLastName', 'comment'),
      ),
  );
