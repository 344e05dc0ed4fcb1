/*
 * Runs the assignment screens of learners and teachers against a simulated portal, from answering
 * and uploading to grading and reading the result. The tests open the app with openApp, act on it
 * as a user would, and check what the screen shows or what portal.world holds. Handing the same
 * portal to a second openApp carries work from the learner's side to the teacher's and back.
 * Failures and events on other devices are armed on the portal before the press that sends the
 * request, so the order of those lines matters.
 */
import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allAssignments } from '#portal/features/assignments/assignmentSets';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import * as questionParts from '@/components/questions/QuestionView';
import { go } from '@/navigation';
import { files } from '@/platform/files';
import { when } from '@/testing/besideOthers';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';

/**
 * Looks the set up again at each call, so that a waitFor around it sees the present state. Gives
 * undefined both when the set is missing and when learner 4117 has no entry in it, which is how a
 * removed file is recognised.
 */
const workOf = (portal: Portal, set: string) => byId(allAssignments(portal.world), set)?.work['4117'];
/**
 * Waits for the list and rejects when no button matches, so the cast never hides an undefined.
 * Tests that alter the first of allAssignments rely on its card being listed first.
 */
const openFirstSet = async () => {
  const [set] = await screen.findAllByRole('button', { name: 'Set 1' });
  fireEvent.press(set as never);
};

test('questions are answered, kept, handed in once, graded and read with the right total', async () => {
  const portal = createPortal();
  for (const member of portal.world.faculty) member.picture = '';
  Object.assign(byId(allAssignments(portal.world), '1202') as object, { pattern: 'exam' });
  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  await press(/^Scheduling of processes/);
  await press('Next');
  // This choice is never submitted. It is looked for again after the other set has been handed in,
  // which shows that submitting one set leaves the kept answers of another alone.
  await press('Priority', 'radio');
  await press('Back');
  await press(/^Normal forms/);
  await press('Second', 'radio');
  await press('Next');
  await press('True', 'radio');
  await press('Back');

  // Nothing has been submitted yet, so the choice found on reopening can only come from what the
  // app kept when the learner went back.
  await press(/^Normal forms/);
  expect(await screen.findByRole('radio', { name: 'Second', checked: true })).toBeTruthy();
  await press(/^1 of 4/);
  await press('Question 2, not answered');
  // Second and True alone earn 3, as the test of answers that never arrived shows. The 4 expected
  // below therefore includes 1 for this answer, although the stored one is written Codd with a
  // capital.
  fireEvent.changeText(await screen.findByPlaceholderText('Enter your answer...'), 'codd');
  // The portal stores the answers but its reply gets lost. The app has to find out that they
  // arrived and show Submitted; sending them again would break the count of exactly one request.
  portal.switches.once('submitQueBasedAssignment', 'lose');
  await press('Submit');
  await waitFor(() => expect(workOf(portal, '1201')).toMatchObject({ marks: '4' }));
  await screen.findByText('Submitted', {}, { timeout: 6000 });
  expect(sent(portal, 'submitQueBasedAssignment')).toHaveLength(1);
  await act(() => go('StudentAssignments'));
  await press(/^Scheduling of processes/);
  await press('Next');
  await screen.findByRole('radio', { name: 'Priority', checked: true });

  // The same portal is passed on, so the teacher meets the work that was just handed in, with its
  // 4 marks.
  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  await openFirstSet();
  await screen.findByText('4 / 6');
  screen.getByText('Answer : Codd');
  screen.getByText('Submitted Answer: codd');
  const fields = await screen.findAllByLabelText('Obtained Marks');
  // The third field adds 1.5 to the 4 marks already given, which makes the 5.5 that is expected in
  // the portal and later on the learner's screen.
  fireEvent.changeText(fields[2] as never, '1.5');
  // Moving on with unsaved marks brings up a question. Stay must keep both the learner and the
  // typed 1.5, or the Save that follows would store 4.
  await press('Next');
  await press('Stay');
  await press('Save');
  await screen.findByText('Marks have been saved successfully.');
  expect(workOf(portal, '1201')).toMatchObject({ marks: '5.5' });

  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  await press('Completed', 'tab' as never);
  // The refusal is used up by the first request, so the page first offers Retry and then loads on
  // the second attempt.
  portal.switches.once('getAssignmentPerformance', 'refuse');
  await press(/^Normal forms/);
  await press('Retry');
  await screen.findByText('5.5 / 6');
  // Work that is handed in can be read but no longer changed: the choice is shown disabled and
  // there is no Submit.
  expect(await screen.findByRole('radio', { name: 'Second', checked: true, disabled: true })).toBeTruthy();
  expect(screen.queryByText('Submit')).toBeNull();
});

// The two cases differ in when the other device's answers reach the portal: before the set is
// opened, or while this device's own submission fails. Both must end with the same picture.
test.each([{ when: 'before' }, { when: 'while the own ones are lost' }])(
  'answers that were handed in on another device $when are shown, and never taken for others',
  async (other) => {
    const portal = await openApp({ as: 'learner', at: 'StudentAssignments' });
    await screen.findByText(/^Normal forms/);
    const set = byId(allAssignments(portal.world), '1201');
    const [question] = set?.paper.filter(({ type }) => type === 'question') ?? [];
    // Stored answers are JSON text keyed by question id, each with the aUID of the chosen option.
    // Index 1 is the option that the screen calls Second.
    const performance = JSON.stringify({
      [String(question?.questionid)]: { ans: question?.questionData?.answers[1]?.aUID },
    });
    // Changes the work object in place, so the portal serves the new entry from the moment this
    // runs.
    const handInElsewhere = () =>
      Object.assign(set?.work as object, {
        4117: { id: '9', marks: '2', comment: '', evaluation: '', performance },
      });
    if (other.when === 'before') handInElsewhere();
    await press(/^Normal forms/);
    if (other.when !== 'before') {
      await press('First', 'radio');
      await press('Next');
      await press('True', 'radio');
      await press(/^2 of 4/);
      await press('Question 2, not answered');
      // Both are armed before Submit: one ties the other device's work to the submit request, the
      // other makes that request fail. The learner chose First here, so finding Second checked at
      // the end proves that the portal's answers are shown and not the own ones.
      when(portal, 'submitQueBasedAssignment', handInElsewhere);
      portal.switches.once('submitQueBasedAssignment', 'fail');
      await press('Submit');
      await screen.findByText(/^This assignment was handed in before\./, {}, { timeout: 6000 });
    }
    await screen.findByRole('radio', { name: 'Second', checked: true, disabled: true });
  },
);

test('answers that never arrived are sent again, though the portal tells nothing about them', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentAssignments' });
  // With the lookup of stored work refused, the app cannot learn whether the first submission
  // arrived. It has to say so and leave Submit usable.
  portal.switches.once('getAssignmentPerformance', 'refuse', 10);
  await press(/^Normal forms/);
  await press('Second', 'radio');
  await press('Next');
  await press('True', 'radio');
  await press(/^2 of 4/);
  await press('Question 2, not answered');
  // Unlike a lost reply, this failure leaves nothing in the portal, so only the second Submit can
  // bring the answers there.
  portal.switches.once('submitQueBasedAssignment', 'fail');
  await press('Submit');
  await screen.findByText(/^No answer came/);
  await press('Submit');
  // Question 2 was left empty, so only Second and True count, which gives 3.
  await waitFor(() => expect(workOf(portal, '1201')).toMatchObject({ marks: '3' }));
});

test('a file is handed in within the hours of the institute, also after a refusal, and taken back', async () => {
  // 10:30 at +05:30 is 05:00 in UTC. The set is open from 10:00 to 11:00, so the upload can only
  // pass when these hours are read in the institute's time zone.
  const portal = createPortal({ time: new Date('2027-03-05T10:30:00+05:30') });
  const hours = { opens: '10:00:00', closes: '11:00:00' };
  Object.assign(byId(allAssignments(portal.world), '1206') as object, hours);
  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  await press(/^A poster on databases/);
  // 26,214,400 is 25 × 1024 × 1024, exactly 25 MB, and is already turned down: the limit itself is
  // not an allowed size.
  files.standIn.picked = [{ ...files.standIn.make('Poster.PDF', 'application/pdf', 'x'), size: 26_214_400 }];
  await press('Browse File');
  await screen.findByText(/^File size should not be greater than 25 MB/);
  await press('OK');
  files.standIn.picked = [files.standIn.make('Poster.PDF', 'application/pdf', 'x')];
  await press('Browse File');
  // The reply says success but carries the status fail. The app must go by the status, show the
  // message and keep the picked file, since the next Upload is pressed without browsing again.
  portal.switches.once('uploadAssignmentAttachment', {
    reply: { success: 'true', status: 'fail', message: 'Not today.' },
  });
  await press('Upload');
  await screen.findByText('Not today.');
  await press('Upload');
  await waitFor(() => expect(workOf(portal, '1206')?.file).toMatch(/Poster/));
  // The file is called Poster.PDF, yet the extension is sent in lower case. The last request is
  // taken because a refused one went before it.
  expect(sent(portal, 'uploadAssignmentAttachment').at(-1)).toMatchObject({ file_extension: 'pdf' });

  await act(() => go('StudentAssignments'));
  await press('Completed', 'tab' as never);
  await press(/^A poster on databases/);
  // The portal removes the file but its reply is lost. The screen must still find out that the
  // file is gone and offer the upload again.
  portal.switches.once('removeStudentAttachment', 'lose');
  await press('Remove');
  await press('Yes');
  await waitFor(() => expect(workOf(portal, '1206')).toBeUndefined());
  await screen.findByText('Upload your file (max 25 MB).');
});

test('a file that has arrived though it was called off is shown as handed in', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentAssignments' });
  await press(/^A poster on databases/);
  files.standIn.picked = [files.standIn.make('Poster.pdf', 'application/pdf', 'x')];
  await press('Browse File');
  // The slow reply keeps the upload running long enough for Cancel to be pressed, while the file
  // itself reaches the portal. Once the picked file is removed, the screen has to show what the
  // portal holds, hence Uploaded.
  portal.switches.once('uploadAssignmentAttachment', { slow: 60_000 });
  await press('Upload');
  await press('Cancel');
  await press('Remove Poster.pdf');
  await screen.findByText('Uploaded');
});

test('a refused file does not pass for the one that another device has handed in', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  await press(/^A poster on databases/);
  files.standIn.picked = [files.standIn.make('Poster.pdf', 'application/pdf', 'x')];
  await press('Browse File');
  const set = byId(allAssignments(portal.world), '1206');
  // Entered only after the screen has loaded, so the app does not know of it. When the upload is
  // refused, finding other.pdf in the portal must not be taken as proof that Poster.pdf arrived.
  if (set) set.work['4117'] = { id: '1', file: 'other.pdf', marks: '', comment: '', evaluation: '' };
  portal.switches.once('uploadAssignmentAttachment', 'refuse');
  await press('Upload');
  // Gives the app time for whatever it does after the refusal, so that the picked file is judged
  // in its settled state.
  await pass(1000);
  await press('Remove Poster.pdf');
  await screen.findByText('Upload your file (max 25 MB).');
});

test('marks are entered over those that the portal has now, not over those of an earlier visit', async () => {
  const portal = createPortal();
  const [first] = allAssignments(portal.world);
  // This one object is both what the portal serves and what the test reads and alters. That works
  // because the portal writes a grade into the existing entry instead of replacing it.
  const work = { ...(workOf(portal, '1203') as object), marks: '7' };
  Object.assign(first as object, { pattern: 'upload', marks: 10, work: { 4117: work } });
  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  // For a set that is not an exam the answer sheet is the first tab, so the marks have to be
  // opened on each visit.
  const open = async () => {
    await openFirstSet();
    await press('Marks', 'tab' as never);
  };
  await open();
  await screen.findByDisplayValue('7');
  await press('Back');
  // Changed between two visits. The second visit must show 9; a 7 would come from what was loaded
  // earlier.
  Object.assign(work, { marks: '9' });
  await open();
  const field = await screen.findByDisplayValue('9');
  // The set allows 10 marks, so 11 brings up the warning and 8.5 is a value that can be saved.
  fireEvent.changeText(field, '11');
  await screen.findByText('Entered marks is exceeding than the total score of 10');
  fireEvent.changeText(field, '8.5');
  // Another change arrives while 8.5 is typed but not saved. The first Save must only warn and
  // leave the 6 in place; the second, made with knowledge of the change, stores 8.5 and keeps the
  // comment that came in meanwhile.
  Object.assign(work, { comment: 'Late.', marks: '6' });
  await press('Save');
  await said(/^The answer or its marks have changed/);
  expect(work).toMatchObject({ marks: '6' });
  await press('Save');
  await waitFor(() =>
    expect(work).toMatchObject({
      marks: '8.5',
      comment: 'Late.',
      evaluation: 'graded',
    }),
  );
  // The learner has taken the answer back and handed it in again.
  Object.assign(work, { id: '77' });
  fireEvent.changeText(await screen.findByDisplayValue('8.5'), '9');
  await press('Save');
  // Lets everything that the first Save sets off come to rest before Save is pressed again.
  await pass(5000);
  await press('Save');
  await waitFor(() => expect(work).toMatchObject({ marks: '9' }));
});

test('marks and a comment that a colleague gives meanwhile are seen, and stay beside those typed here', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  const set = byId(allAssignments(portal.world), '1201') as ReturnType<typeof allAssignments>[number];
  // Only entries with questionData can be given marks; the rest of the paper is left out, so that
  // the ids line up with the fields for marks.
  const ids = set.paper.flatMap(({ questionid, questionData }) => (questionData ? [String(questionid)] : []));
  // Marks are given by position and missing ones become empty text: evaluationOf('1', '1') gives 1
  // to the first two questions and '' to the others. The result is later compared as a string, so
  // the order of the ids counts too.
  const evaluationOf = (...marks: string[]) =>
    JSON.stringify(Object.fromEntries(ids.map((id, at) => [id, { marks: marks[at] ?? '' }])));
  const work = { id: '9', marks: '2', comment: '', evaluation: evaluationOf('1', '1'), performance: '{}' };
  set.work = { 4117: work };
  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  await openFirstSet();
  const fields = await screen.findAllByLabelText('Obtained Marks');
  // The stored marks are 1 and 1; the 1 typed into the third field makes the 3 of 6.
  fireEvent.changeText(fields[2] as never, '1');
  await screen.findByText('3 / 6');
  // The sum stays 2 while its parts change from 1 and 1 to 0 and 2, so comparing totals would not
  // reveal the change. After the warning, the second Save must join both sides: 0 and 2 from the
  // colleague, 1 typed here, 3 in all.
  Object.assign(work, { comment: 'Well drawn.', marks: '2', evaluation: evaluationOf('0', '2') });
  await press('Save');
  await said(/^The answer or its marks have changed/);
  await screen.findByDisplayValue('Well drawn.');
  await press('Save');
  await waitFor(() =>
    expect(work).toMatchObject({
      marks: '3',
      comment: 'Well drawn.',
      evaluation: evaluationOf('0', '2', '1'),
    }),
  );
});

test('a letter among the marks of a long paper redraws only its question', async () => {
  const portal = createPortal();
  const [first] = allAssignments(portal.world);
  const [question] = first?.paper.filter(({ questionData }) => questionData) ?? [];
  // Thirty copies of one question, each with its own id so that marks and answers stay apart.
  const paper = Array.from({ length: 30 }, (_, at) => ({
    ...question,
    unique_id: `${at}`,
    questionid: `q${at}`,
    parentid: '',
  }));
  const [option] = question?.questionData?.answers ?? [];
  const performance = JSON.stringify(
    Object.fromEntries(paper.map(({ questionid }) => [questionid, { ans: option?.aUID }])),
  );
  Object.assign(first as object, { paper, work: { 4117: { id: '9', marks: '0', performance } } });
  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  await openFirstSet();
  const fields = await screen.findAllByLabelText('Obtained Marks');
  expect(fields).toHaveLength(30);
  // Set up only after the page is drawn, so the first thirty drawings are not counted. The module
  // is imported as a whole because spyOn replaces a member of that object.
  const drawn = jest.spyOn(questionParts, 'QuestionView');
  fireEvent.changeText(fields[3] as never, '1');
  await screen.findByText('1 / 6');
  // Waiting for the new total first makes sure that the change has been drawn. At most one call
  // may then have been made; redrawing the whole paper would make thirty.
  expect(drawn.mock.calls.length).toBeLessThan(2);
});
