import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allAssignments } from '#portal/features/assignments/assignmentSets';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import { go } from '@/navigation';
import { files } from '@/platform/files';
import { openApp, screen, sent } from '@/testing/openApp';
import { press } from '@/testing/press';

const workOf = (portal: Portal, set: string) => byId(allAssignments(portal.world), set)?.work['4117'];
const openFirstSet = async () => {
  const [set] = await screen.findAllByRole('button', { name: 'Set 1' });
  fireEvent.press(set as never);
};

test('questions are answered, kept, handed in once, graded and read with the right total', async () => {
  const portal = createPortal();
  for (const member of portal.world.faculty) member.picture = '';
  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  await press(/^Normal forms/);
  await press('Second', 'radio');
  await press('Next');
  await press('True', 'radio');
  await press('Back');

  await press(/^Normal forms/);
  expect(await screen.findByRole('radio', { name: 'Second', checked: true })).toBeTruthy();
  await press(/^1 of 4/);
  await press('Question 2, not answered');
  fireEvent.changeText(await screen.findByPlaceholderText('Enter your answer...'), 'codd');
  portal.switches.once('submitQueBasedAssignment', 'lose');
  portal.switches.once('getAssignmentPerformance', 'fail');
  await press('Submit');
  await screen.findByText(/^No answer came/);
  await press('Submit');
  await waitFor(() => expect(workOf(portal, '1201')).toMatchObject({ marks: '4' }));
  await screen.findByText('Submitted', {}, { timeout: 6000 });
  expect(sent(portal, 'submitQueBasedAssignment')).toHaveLength(1);

  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  await openFirstSet();
  await screen.findByText('4 / 6');
  screen.getByText('Answer : Codd');
  screen.getByText('Submitted Answer: codd');
  const fields = await screen.findAllByLabelText('Obtained Marks');
  fireEvent.changeText(fields[2] as never, '1.5');
  await press('Next');
  await press('Stay');
  await press('Save');
  await screen.findByText('Marks have been saved successfully.');
  expect(workOf(portal, '1201')).toMatchObject({ marks: '5.5' });

  await openApp({ as: 'learner', at: 'StudentAssignments', portal });
  await press('Completed', 'tab' as never);
  await press(/^Normal forms/);
  await screen.findByText('5.5 / 6');
  expect(await screen.findByRole('radio', { name: 'Second', checked: true, disabled: true })).toBeTruthy();
  expect(screen.queryByText('Submit')).toBeNull();
});

test('a file is handed in, also after a refusal, and taken back', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentAssignments' });
  await press(/^A poster on databases/);
  files.standIn.picked = [{ ...files.standIn.make('Poster.PDF', 'application/pdf', 'x'), size: 26_214_400 }];
  await press('Browse File');
  await screen.findByText(/^File size should not be greater than 25 MB/);
  await press('OK');
  files.standIn.picked = [files.standIn.make('Poster.PDF', 'application/pdf', 'x')];
  await press('Browse File');
  portal.switches.once('uploadAssignmentAttachment', {
    reply: { success: 'true', status: 'fail', message: 'Not today.' },
  });
  await press('Upload');
  await screen.findByText('Not today.');
  await press('Upload');
  await waitFor(() => expect(workOf(portal, '1206')?.file).toMatch(/Poster/));
  expect(sent(portal, 'uploadAssignmentAttachment').at(-1)).toMatchObject({ file_extension: 'pdf' });

  await act(() => go('StudentAssignments'));
  await press('Completed', 'tab' as never);
  await press(/^A poster on databases/);
  await press('Remove');
  await press('Yes');
  await waitFor(() => expect(workOf(portal, '1206')).toBeUndefined());
  await screen.findByText('Upload your file (max 25 MB).');
});

test('marks are entered over those that the portal has now, not over those of an earlier visit', async () => {
  const portal = createPortal();
  const [first] = allAssignments(portal.world);
  const work = { ...(workOf(portal, '1203') as object), marks: '7' };
  Object.assign(first as object, { pattern: 'upload', marks: 10, work: { 4117: work } });
  await openApp({ as: 'faculty', at: 'FacultyAssignment', portal });
  const open = async () => {
    await openFirstSet();
    await press('Marks', 'tab' as never);
  };
  await open();
  await screen.findByDisplayValue('7');
  await press('Back');
  Object.assign(work, { marks: '9' });
  await open();
  const field = await screen.findByDisplayValue('9');
  fireEvent.changeText(field, '11');
  await screen.findByText('Entered marks is exceeding than the total score of 10');
  fireEvent.changeText(field, '8.5');
  fireEvent.changeText(await screen.findByLabelText('Comments'), 'Well drawn.');
  await press('Save');
  await waitFor(() =>
    expect(work).toMatchObject({ marks: '8.5', comment: 'Well drawn.', evaluation: 'graded' }),
  );
});
