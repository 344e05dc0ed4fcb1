/*
 * Checks that the app tells a person's own saved work from that of others, even when replies get
 * lost or the portal has nothing to tell. The answers of a learner are described as a scenario for
 * addsOnce, while two tests on marks start from openMarks, which opens one file graded as a whole.
 * In those tests the portal's entry is altered or read directly.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { type AssignmentSet, allAssignments, type Work } from '#portal/features/assignments/assignmentSets';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import { addsOnce, when } from '@/testing/besideOthers';
import { openApp, sent } from '@/testing/openApp';
import { pass, press, pressOneOf, said } from '@/testing/press';

const setOf = (portal: Portal, id = '1201') => byId(allAssignments(portal.world), id) as AssignmentSet;
/**
 * Shared by the whole file, so openMarks copies it before a grade is written into it.
 */
const work = { id: '9', marks: '7', comment: '', evaluation: '', performance: '{}' };

addsOnce([
  {
    name: 'the answers to an assignment',
    as: 'learner',
    at: 'StudentAssignments',
    save: 'Submit',
    action: 'submitQueBasedAssignment',
    fill: async () => {
      await press(/^Normal forms/);
      await press('First', 'radio');
      await press('Next');
      await press('True', 'radio');
      await press(/^2 of 4/);
      await press('Question 2, not answered');
    },
    // Leaves the set and opens it again, then changes the first answer from First to Second, so
    // the corrected work differs from what fill entered.
    correct: async () => {
      await press('Back');
      await press(/^Normal forms/);
      await press('Second', 'radio');
      await press(/^1 of 4/);
      await press('Question 2, not answered');
    },
    // Work is kept by learner id, so a learner who hands in twice still has one record, and
    // another learner adds a key of their own.
    records: (portal) => Object.keys(setOf(portal).work),
    another: (portal) => Object.assign(setOf(portal).work, { 4118: work }),
  },
]);

/** One learner's file that is graded as a whole. */
async function openMarks() {
  const portal = createPortal();
  const [first] = allAssignments(portal.world) as [AssignmentSet];
  // Handed to the portal as this very object, so the tests can read the stored marks from it after
  // a save.
  const own: Work = { ...work };
  Object.assign(first, { pattern: 'upload', marks: 10, work: { 4117: own } });
  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  await pressOneOf('Set 1', 0);
  await press('Marks', 'tab');
  return { portal, own, field: await screen.findByDisplayValue('7') };
}

test('marks whose answer was lost are no colleague’s when they are corrected', async () => {
  const { portal, own, field } = await openMarks();
  fireEvent.changeText(field, '8');
  // The portal stores the 8, but the reply is lost and the connection goes down with it, so the
  // app cannot look up what happened.
  portal.switches.once('gradeStudentForAssignment', 'lose');
  when(portal, 'gradeStudentForAssignment', () => portal.switches.offline());
  await press('Save');
  await pass(60_000);
  portal.switches.offline(false);
  expect(own.marks).toBe('8');
  // The portal now holds 8 where the page had loaded 7. That difference is the teacher's own
  // doing, so a single Save must store the 9 without a warning about a change.
  fireEvent.changeText(await screen.findByDisplayValue('8'), '9');
  await press('Save');
  await waitFor(() => expect(own.marks).toBe('9'));
});

test('marks that are typed stay where the portal tells nothing of the learner', async () => {
  const { portal, field } = await openMarks();
  fireEvent.changeText(field, '8');
  // The request succeeds but names no learner. The typed 8 must survive this, and no grade may be
  // sent, as there is nothing to compare it with.
  portal.switches.once('getAssignmentPerformance', { reply: { success: 'true', data: '' } });
  await press('Save');
  await said(/^The answer or its marks have changed/);
  await pass(3000);
  screen.getByDisplayValue('8');
  expect(sent(portal, 'gradeStudentForAssignment')).toEqual([]);
});
