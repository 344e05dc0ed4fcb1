import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ContextType } from 'react';
import { givenRatings } from '#portal/features/rating/ratings';
import { createPortal, type Portal } from '#portal/portal';
import { keepAccount, loginWithPassword } from '@/app/signIn/requests';
import { appConfig, clearNotices, currentNotice } from '@/basics';
import { Button } from '@/components';
import { storeReview } from '@/platform/storeReview';
import { type AccountKind, store } from '@/storage';
import { answerFrom } from '@/testing/openApp';
import { FeedbackModal } from './FeedbackModal';
import { feedbackConfig } from './requests';
import { useRatingPrompt } from './useRatingPrompt';

const onNoPrompt = jest.fn();
const onClose = jest.fn();

function Paid() {
  const { askForRating, ratingPrompt } = useRatingPrompt({ onNoPrompt, onClose });
  return (
    <>
      <Button label="Pay" onPress={() => void askForRating()} />
      {ratingPrompt}
    </>
  );
}

let portal: Portal;
async function signIn(kind: AccountKind) {
  portal = createPortal();
  answerFrom(portal);
  await store.clear();
  await keepAccount(await loginWithPassword(kind, 'demo'));
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  jest.clearAllMocks();
  clearNotices();
});

test.each([
  ['learner', 'student'],
  ['faculty', 'faculty'],
  ['parent', 'parent'],
] as const)('the feedback of a %s survives a token renewal and is asked for once', async (kind, userRole) => {
  await signIn(kind);
  render(<FeedbackModal inAppRatingModal setInAppRatingModal={onClose} />);
  press('Not really?');
  const box = screen.getByPlaceholderText('Share your thoughts here...');

  fireEvent.changeText(box, '  ');
  press('Submit');
  screen.getByText('The Feedback box cannot be empty.');
  fireEvent.changeText(box, 'Slow lists');
  expect(screen.queryByText('The Feedback box cannot be empty.')).toBeNull();

  portal.switches.expireTokens();
  press('Submit');
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1), { timeout: 3000 });
  expect(currentNotice()?.text).toBe('Thank you for your valuable feedback.');
  expect(givenRatings(portal.world)).toEqual([expect.objectContaining({ feedback: 'Slow lists' })]);
  expect(portal.log.at(-1)?.payload).toMatchObject({
    userRole,
    ratings: 0,
    status: 'no',
    versionNumber: appConfig.appVersion,
    ERPId: expect.stringMatching(/./),
  });

  expect(await feedbackConfig()).toBe('answered');
});

test.each([
  ['the question is not answered', 'getUserRatingStatus', 'refuse', []],
  [
    'the prompt is switched off',
    'userFeedback',
    { reply: { success: 'true', userFeedback: 'false' } },
    ['off'],
  ],
  ['the switch is not answered', 'userFeedback', 'refuse', ['off']],
] as const)('the prompt when %s', async (_, action, mishap, noPrompt) => {
  await signIn('learner');
  portal.switches.once(action, mishap);
  render(<Paid />);
  press('Pay');
  await waitFor(() => {
    const asked = !!screen.queryByText('Happy with the App ?');
    expect(asked || onNoPrompt.mock.calls.length > 0).toBe(true);
  });
  expect(onNoPrompt.mock.calls.flat()).toEqual(noPrompt);
});

test.each([true, false])('a happy user is counted only if the store can ask: %s', async (available) => {
  await signIn('learner');
  jest.spyOn(storeReview, 'available').mockResolvedValue(available);
  render(<Paid />);
  press('Pay');
  await screen.findByText('Happy with the App ?');
  press('Yes, rate it now!');
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(givenRatings(portal.world)).toEqual(
    available ? [expect.objectContaining({ status: 'yes', feedback: '' })] : [],
  );
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('the prompt waits until its screen is in view again', async () => {
  await signIn('learner');
  let inView = false;
  let comeBack = () => {};
  const away = {
    isFocused: () => inView,
    addListener: (_: string, listener: () => void) => {
      comeBack = listener;
      return () => {};
    },
  } as unknown as ContextType<typeof NavigationContext>;
  render(
    <NavigationContext value={away}>
      <Paid />
    </NavigationContext>,
  );
  press('Pay');
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.queryByText('Happy with the App ?')).toBeNull();
  inView = true;
  act(() => comeBack());
  screen.getByText('Happy with the App ?');
});
