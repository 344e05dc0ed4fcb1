/*
 * Plays a learner's way through the polls of a lecture: entering, leaving, coming back, submitting
 * and running out of time. `openPolls` sends every `fetch` to the test portal and ends with the
 * first poll on the screen, so the tests start from there. They compare the screen with what the
 * portal has stored.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { type SessionPoll, sessionPolls } from '#portal/institute/sessionPolls';
import { createPortal } from '#portal/portal';
import { resetTo } from '@/navigation';
import { pressBack } from '@/platform/backButton';
import { openApp, reopenApp } from '@/testing/openApp';

const press = async (role: 'button' | 'radio' | 'checkbox', name: string) => {
  const [pressed] = await screen.findAllByRole(role, { name });
  await act(async () => void (pressed && fireEvent.press(pressed)));
};

async function openPolls(portal = createPortal()) {
  jest.spyOn(globalThis, 'fetch').mockImplementation((...asked) => portal.fetch(new Request(...asked)));
  await openApp({ as: 'learner', at: 'StudentAcademicPlanning', portal });
  await press('button', 'Polls');
  await screen.findByText('How fast was it?');
  return { portal, poll: sessionPolls(portal.world)[0] as SessionPoll };
}

test('answers are sent once and come back as they were given, commas included', async () => {
  const { portal, poll } = await openPolls();
  const typed = 'The third form, why it matters, and when to stop.';
  // The second radio replaces the first, whereas the checkboxes add up in the order of the
  // presses: hence ['2'] and ['9', '4'] below.
  await press('radio', 'Too slow');
  await press('radio', 'Just right');
  for (const choice of ['None of them', 'Orders with their items']) await press('checkbox', choice);
  fireEvent.changeText(screen.getByLabelText('Enter your answer here'), typed);

  // Nothing has been sent yet, so the typed text can only come back from the drafts that were kept
  // on the device.
  await reopenApp();
  await act(() => resetTo({ name: 'StudentAcademicPlanning' }));
  await press('button', 'Polls');
  await screen.findByDisplayValue(typed);
  await act(async () => void pressBack(() => false));
  await press('button', 'Stay');
  await press('button', 'Next poll');
  await screen.findByText('No questions have been added to this poll yet.');
  await press('button', 'Previous poll');
  portal.switches.once('academicPlanning_submitSessionPoll', 'refuse');
  await press('button', 'Submit');
  // After the plain refusal the drafts must still be there to send. Here the answers reach the
  // portal and only its reply is lost, so "Submitted" has to come from reading the polls again.
  portal.switches.once('academicPlanning_submitSessionPoll', 'lose');
  await press('button', 'Submit');
  await screen.findByText('Submitted');
  expect(poll.answers['4117']).toEqual({ 1: ['2'], 2: ['9', '4'], 3: [typed] });
  expect(screen.queryByRole('button', { name: 'Submit' })).toBeNull();
  screen.getByText(typed);
  expect(screen.getByRole('checkbox', { name: 'None of them' })).toBeChecked();
});

test('a poll that names no end can be answered', async () => {
  const portal = createPortal();
  // Without `pollValidTillFormatted`, `endOf` gives undefined, and no timer holds the poll back.
  const data = {
    1: {
      uniqueId: '1',
      questionAnswerObj: { 1: { questionId: '1', queText: 'How fast was it?', queType: 'descriptive' } },
    },
  };
  portal.switches.once('academicPlanning_getStudentPollDetails', { reply: { success: 'true', data } });
  await openPolls(portal);
  screen.getByRole('button', { name: 'Submit' });
});

test('a poll that is left open runs out on time, whatever the device takes for the time', async () => {
  // 86,400,000 ms put the portal's clock one day ahead of the device.
  const { portal, poll } = await openPolls(createPortal({ time: new Date(Date.now() + 86_400_000) }));
  const left = poll.until.getTime() - portal.world.now().getTime();
  // Five seconds before the end the poll is still open; the 7000 ms below lead two seconds past
  // it.
  await act(() => jest.advanceTimersByTimeAsync(left - 5000));
  await screen.findByRole('button', { name: 'Submit' });
  await act(() => jest.advanceTimersByTimeAsync(7000));
  screen.getByText('Validity Expired');
  expect(screen.queryByRole('button', { name: 'Submit' })).toBeNull();
});
