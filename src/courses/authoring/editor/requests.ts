import { Problem, type Reply, readNow, type Words } from '@/api';
import { listIn, toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { type CourseUnit, readCourse } from '../../content';
import { texts } from '../../records';
import { askLms, courseWords, lmsLoad } from '../../requests';

const contentsAction = 'lms_getCourseContentsList';

/** What shows a course that is being written. */
export const contentsChanges = [contentsAction];

export const inCourse = ({ instituteId }: Account, courseId: Id) => ({
  institute_id: instituteId,
  course_id: courseId,
});

const readWrittenCourse = ({ data, approverName, LMSAdmin }: Reply) => ({
  ...readCourse(data),
  ...texts({ approverName }, 'approverName'),
  administrators: listIn<Reply>(LMSAdmin).flatMap(({ name }) => name ?? []) as string[],
});

export type WrittenCourse = ReturnType<typeof readWrittenCourse>;

/** A course with all its units, as its author works on it. */
export const getWrittenCourse = (account: Account, courseId: Id) =>
  lmsLoad(
    account,
    contentsAction,
    { ...inCourse(account, courseId), faculty_id: account.userId },
    readWrittenCourse,
  );

/** After a lost answer: whether the course holds by now what was sent. */
export const findInCourse = async (
  account: Account,
  courseId: Id,
  isThere: (course: WrittenCourse) => boolean,
): Promise<Reply | undefined> => {
  const course = await readNow(getWrittenCourse(account, courseId));
  return course.exists && isThere(course) ? {} : undefined;
};

/** Nobody deletes a unit with something in it that they haven't seen. */
export async function refuseFilled(account: Account, courseId: Id, { unitId, subUnits: seen }: CourseUnit) {
  const { units } = await readNow(getWrittenCourse(account, courseId));
  const held = units.find((unit) => unit.unitId === unitId)?.subUnits ?? [];
  if (held.every(({ subUnitId }) => seen.some((one) => one.subUnitId === subUnitId))) return;
  const message = 'Something has been added to this unit. Please look at it again before you delete it.';
  throw new Problem('refused', { success: 'true', message });
}

/** The portal says itself why it doesn't take a change that it has understood. */
export const changeWords = (failed = 'Something went wrong, please try again later'): Words => ({
  ...courseWords,
  failed: (message, { success }) => toast((success === 'true' && message) || failed, 'long'),
});

export interface UnitTexts {
  title: string;
  description: string;
}

/** A unit without an id is a new one. */
export const saveUnit = (account: Account, courseId: Id, unitId: string | undefined, unit: UnitTexts) => {
  const { title, description } = unit;
  const texts = { ...inCourse(account, courseId), title, description };
  return unitId
    ? askLms(account, 'lms_updateCourseUnitDetails', {
        ...texts,
        last_updated_by: account.userId,
        unit_id: unitId,
      })
    : askLms(account, 'lms_addUnitToCourse', { ...texts, added_by: account.userId });
};

export const deleteUnit = (account: Account, courseId: Id, unitId: string) =>
  askLms(account, 'lms_deleteCourseUnit', { ...inCourse(account, courseId), unit_id: unitId });

export const deleteSubUnit = (account: Account, courseId: Id, subUnitId: string, type: string) =>
  askLms(account, 'lms_deleteCourseSubUnit', {
    ...inCourse(account, courseId),
    subunit_id: subUnitId,
    subunit_type: type,
  });

/** What an author can make of a unit; the other states are the approver's. */
export type WantedStatus = 'in-progress' | 'requested-for-approval';

export interface StatusWish {
  status: WantedStatus;
  comment: string;
  unitIds: string[];
}

export const requestStatus = (account: Account, courseId: Id, { status, comment, unitIds }: StatusWish) =>
  askLms(account, 'lms_updateCourseApprovalRequest', {
    ...inCourse(account, courseId),
    user_id: account.userId,
    action: status,
    comment,
    unit_ids: unitIds.join(','),
  });
