/*
 * Reads who approves whose courses and sends changes to it. getApprovers replaces the usual single
 * request with askForAll, which gathers the pages into one answer, and then turns each record into
 * an instructor. instructorsOf adds the staff who have no record, in the same shape, so the page
 * can treat both alike.
 */
import type { ApiCallResult, Reply } from '@/api';
import { listIn, momentText, personName, textIn } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { records } from '../records';
import { askLms, lmsLoad } from '../requests';

/**
 * Names the request and also what a change of approver makes out of date, so both uses have to
 * share this value.
 */
export const approversAction = 'lms_getInstructorApproverList';

/** Page after page until one brings nobody new, as one answer: by instructor, as each page may count its own. */
async function askForAll(account: Account, page = 1, known: Reply = {}): Promise<ApiCallResult> {
  const result = await askLms(account, approversAction, {
    institute_id: account.instituteId,
    page_index: page,
    limitPerPage: 25,
  });
  // One failed page fails the whole answer; the pages gathered so far are dropped, so a partial
  // list isn't taken for a full one.
  if (!result.success) return result;
  // The prefix keeps the order. An object sorts keys that look like whole numbers ahead of others
  // and by size, whereas 'of 312' stays where it was added. A repeated instructor overwrites the
  // earlier record in place.
  const found = listIn<Reply>(result.APIResult.data).map((record) => [`of ${record.instructorId}`, record]);
  const data = { ...known, ...Object.fromEntries(found) };
  // The end is found by the number of keys not growing. With 32 instructors in pages of 25, the
  // counts go 25, 32, 32, so the third request ends it. An empty or repeated page ends it too.
  const isLast = Object.keys(data).length === Object.keys(known).length;
  return isLast ? { ...result, APIResult: { data } } : askForAll(account, page + 1, data);
}

/**
 * How the portal writes that there was no update; readInstructor turns it into an empty text,
 * which the page leaves out.
 */
const never = '0000-00-00 00:00:00';

const readInstructor = (record: Reply) => ({
  id: record.instructorId as Id,
  name: personName(record.instructorFirstName, record.instructorLastName),
  approver: personName(record.approverFirstName, record.approverLastName),
  updatedBy: personName(record.lastUpdatedByFirstName, record.lastUpdatedByLastName),
  updatedOn: record.lastUpdatedOn === never ? '' : momentText(String(record.lastUpdatedOn ?? '')),
});

type Instructor = ReturnType<typeof readInstructor>;

/** Whose courses have an approver, and whom. */
export const getApprovers = (account: Account) =>
  lmsLoad(
    account,
    approversAction,
    { institute_id: account.instituteId },
    ({ data }) =>
      records(data).flatMap(([, record]) => (textIn(record.instructorId) ? [readInstructor(record)] : [])),
    { ask: () => askForAll(account) },
  );

/** Those who have an approver, then everybody else at the institute. */
export function instructorsOf(assigned: Instructor[], staff: Option<Id>[]): Instructor[] {
  // Strings on both sides, so 312 and '312' count as the same person and nobody is listed twice.
  const known = new Set(assigned.map(({ id }) => String(id)));
  const others = staff.filter(({ value }) => !known.has(String(value)));
  return [
    ...assigned,
    ...others.map(({ value, label }) => ({
      id: value,
      name: label,
      approver: '',
      updatedBy: '',
      updatedOn: '',
    })),
  ];
}

/**
 * Several ids travel as one text, such as '729,312', so a single request covers them all.
 */
export const changeApprover = (account: Account, instructorIds: Id[], approverId: Id) =>
  askLms(account, 'lms_updateCourseApprover', {
    institute_id: account.instituteId,
    instructor_ids: instructorIds.join(','),
    approver_id: approverId,
    updated_by: account.userId,
    course_approver_request_id: 0,
  });
