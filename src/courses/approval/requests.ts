import { Problem, readNow } from '@/api';
import type { Account } from '@/storage';
import { type CourseUnit, plainState, readCourse } from '../content';
import { records, texts } from '../records';
import { askLms, lmsLoad, updateWords } from '../requests';
import { historyAction, isCommented } from '../unitHistory';

const reviewed = 'lms_getCourseDetailsForAdminToPreview';
const approvals = 'lms_getCourseApprovalHistoryDetailsList';

/** What a decision on units changes. */
export const reviewActions = [reviewed, historyAction, approvals];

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

/** Whether the user decides who approves whose courses: "true" or "false". */
export const getIsAdmin = (account: Account) =>
  lmsLoad(
    account,
    'lms_getCoursesCount',
    { institute_id: account.instituteId, faculty_id: account.userId },
    (reply) => texts(reply, 'isAdmin').isAdmin,
    { words: updateWords },
  );

/** A course for its approver. One that isn't there comes with the portal's reason. */
export const getReviewedCourse = (account: Account, courseId: string) =>
  lmsLoad(
    account,
    reviewed,
    { institute_id: account.instituteId, course_id: courseId, user_id: account.userId },
    ({ data, message }) => ({ ...readCourse(data), ...texts({ message }, 'message') }),
  );

/** What a unit holds. Addresses may be other ones each time; the names of the files stand beside them. */
const contentsOf = (unit: CourseUnit) =>
  JSON.stringify(unit, (name, value) => (name.endsWith('File') ? undefined : value));

/** Whether a unit is still as it was seen. */
export const isUnchanged = (seen: CourseUnit, units: CourseUnit[]) =>
  units.some((unit) => unit.unitId === seen.unitId && contentsOf(unit) === contentsOf(seen));

/** Nobody decides on what they haven't seen: an author may go on writing while the unit waits. */
export async function refuseChanged(account: Account, courseId: string, seen: CourseUnit[]) {
  const { units } = await readNow(getReviewedCourse(account, courseId));
  const changed = seen.filter((unit) => !isUnchanged(unit, units)).map(({ unitName }) => unitName);
  if (changed.length > 0) throw new Problem('refused', { changed: changed.join(', ') });
}

export interface UnitDecision {
  action: Exclude<ApprovalStatus, 'requested-for-approval'>;
  /** As they were seen. */
  units: CourseUnit[];
  comment: string;
}

const idsOf = (units: CourseUnit[]) => units.map(({ unitId }) => unitId).join(',');

/** One decision for all these units, with one comment. */
export const decideUnits = (account: Account, courseId: string, { action, units, comment }: UnitDecision) =>
  askLms(account, 'lms_updateCourseApprovalRequest', {
    institute_id: account.instituteId,
    course_id: courseId,
    user_id: account.userId,
    action,
    comment,
    unit_ids: idsOf(units),
  });

/** After a lost answer: whether all these units have the state that was decided, with the comment. */
export async function haveMoved(account: Account, courseId: string, decision: UnitDecision) {
  const { action, units: seen } = decision;
  const { units } = await readNow(getReviewedCourse(account, courseId));
  const moved = seen.every((one) => {
    const now = units.find(({ unitId }) => unitId === one.unitId);
    return now && plainState(now.unitStatus) === plainState(action);
  });
  return moved && isCommented(account, courseId, seen[0]?.unitId ?? '', decision);
}
