/*
 * Serves the learner's side of assignments: counting, listing, uploading, taking back and
 * submitting answers. Lists run from setsOf through wanted and pageOf to row. Changes first pass
 * openSet and then write to set.work under the learner's id. No separate status is kept: an entry
 * in work is what makes an assignment completed, and an evaluation on it blocks a new upload or a
 * removal.
 */
import { failed, type Handlers, ok, own, type Payload, refused } from '#portal/handlers';
import { byId, pageOf, sameId } from '#portal/lists';
import { clockTime, day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import { type AssignmentSet, allAssignments, setsOf, subjectOf, type Work } from './assignmentSets';

/**
 * Indexed by the last digit of the day; 4 to 9 lie beyond the array and fall back to "th".
 */
const endings = ['th', 'st', 'nd', 'rd'];
/** "5th Mar,2024" */
function ordinalDay(date: Date) {
  // Relies on readableDay giving day, month and year with spaces between them. Number then drops a
  // leading zero, so "05" becomes 5.
  const [dd = '', month, year] = readableDay(date).split(' ');
  const number = Number(dd);
  // 11, 12 and 13 are caught first, or they would become 11st, 12nd and 13rd. Day 22 has the
  // remainder 2 and gets "nd".
  const ending = number > 10 && number < 14 ? 'th' : (endings[number % 10] ?? 'th');
  return `${number}${ending} ${month},${year}`;
}

/**
 * Marks without an evaluation are not shown; a dash takes their place.
 */
const marksOf = (work?: Work) => (work?.evaluation && work.marks !== '' ? work.marks : '-');

function row(world: World, set: AssignmentSet, learnerId: string) {
  const subject = subjectOf(world, set);
  // Undefined until the learner hands in something, which is why the fields below have fallbacks.
  const work = set.work[learnerId];
  return {
    subAssignmentId: set.id,
    parentAssignmentId: set.parentId,
    sid: '51',
    subAssignmentTitle: set.title,
    subAssignmentPattern: set.pattern,
    subjectName: subject?.name,
    subjectType: subject?.type.toLowerCase(),
    subjectChoice: subject?.choice,
    displayStartDate: ordinalDay(set.from),
    displayEndDate: ordinalDay(set.to),
    displayStartTime: clockTime(set.opens).toLowerCase(),
    displayEndTime: clockTime(set.closes).toLowerCase(),
    performanceData: work ? [work.id] : '',
    learner_attachment_path: work?.file ? world.url(work.file) : '',
    marks: `${set.marks}.00`,
    obtainedMarks: marksOf(work),
    evaluation: work?.evaluation ?? '',
  };
}

/**
 * The first test compares two booleans: "Completed" asks for sets with work, and any other type
 * for those without. The dates test for overlap, so a set from the 10th to the 20th still matches
 * a fromDate of the 15th. A filter left empty lets everything through.
 */
function wanted(set: AssignmentSet, { stuId, subjectId, fromDate, toDate, type }: Payload) {
  return (
    (type === 'Completed') === Boolean(set.work[stuId]) &&
    (!subjectId || sameId(set.subjectId, subjectId)) &&
    (!fromDate || day(set.to) >= fromDate) &&
    (!toDate || day(set.from) <= toDate)
  );
}

const closed = 'The assignment is not open.';

/** The set, as long as the learner may hand in something. */
function openSet(world: World, id: unknown): AssignmentSet | undefined {
  const set = byId(allAssignments(world), id);
  // 86,400,000 milliseconds are one day, added so that the last day still counts. The end itself
  // is excluded.
  const [now, end] = [world.now(), set && new Date(set.to.getTime() + 86_400_000)];
  return set && end && set.from <= now && now < end ? set : undefined;
}

/**
 * The id depends on the learner alone, as "4117" gives "94117", so it is the same in each set. It
 * tells learners apart within a set, not sets. grading.ts uses the same blank record for learners
 * who have handed in nothing.
 */
export const newWork = (learnerId: string): Work => ({
  id: `9${learnerId}`,
  marks: '',
  comment: '',
  evaluation: '',
});

/** A learner's assignments. */
export const assignments: Handlers = {
  'api-app/learner/assignments.php': {
    getAssignmentCountOfStudent: own('stuId', ({ payload, world }) => {
      const mine = setsOf(world, byId(world.learners, payload.stuId), payload.acayr);
      return ok({
        data: {
          totalAssignmentsCount: mine.length,
          pendingAssignmentsCount: mine.filter(({ work }) => !work[payload.stuId]).length,
        },
      });
    }),
    getAssignmentAssignedToStudent: own('stuId', ({ payload, world }) => {
      const found = setsOf(world, byId(world.learners, payload.stuId), payload.acayr).filter((set) =>
        wanted(set, payload),
      );
      // Paging comes after filtering, so a page is filled with matching sets.
      const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
      return ok({ data: page.map((set) => row(world, set, String(payload.stuId))) });
    }),
    uploadAssignmentAttachment: own('learner_id', ({ payload, files, world }) => {
      const set = openSet(world, payload.sub_assignment_id);
      const learnerId = String(payload.learner_id);
      // Work that has not been evaluated may be replaced by a new upload.
      if (!set || set.work[learnerId]?.evaluation) return failed(closed);
      const [file] = files;
      if (!file) return failed('The file did not arrive.');
      // Replaces the whole record, so nothing of an earlier upload remains in it.
      set.work[learnerId] = { ...newWork(learnerId), file: world.keepFile(file) };
      return ok({ status: 'success', message: 'Assignment uploaded successfully.' });
    }),
    removeStudentAttachment: own('stuId', ({ payload, world }) => {
      const set = openSet(world, payload.said);
      if (!set || set.work[payload.stuId]?.evaluation) return refused(closed);
      // The key itself has to go, since the pending count and wanted look at whether an entry
      // exists.
      delete set.work[payload.stuId];
      return ok({ message: 'Attachment removed successfully.' });
    }),
    submitQueBasedAssignment: own('stuId', ({ payload, world }) => {
      const set = openSet(world, payload.said);
      if (!set) return failed(closed);
      // Stricter than the upload: answers go in once, even if nobody has evaluated them.
      if (set.work[payload.stuId]) return failed('The assignment has been submitted already.');
      const { performance, evaluation, marks } = payload;
      set.work[payload.stuId] = { ...newWork(payload.stuId), performance, evaluation, marks };
      return ok({ status: 'success', message: 'Assignment submitted successfully.' });
    }),
  },
};
