import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { go, goBack, goToTab } from '@/navigation';
import { pressBack } from '@/platform/backButton';
import { store } from '@/storage';
import { openApp, screen } from '@/testing/openApp';

test('a locked learner is left with nothing but "Sign Out"', async () => {
  const { switches } = await openApp({ as: 'learner' });
  await screen.findByText('Hi Asha !');
  await act(() => go('StudentSettings'));
  switches.accountLocked('learner');
  await act(async () => void goBack());

  await screen.findByText('Access Locked');
  await waitFor(() => expect(store.now()).toEqual({}));
  switches.accountLocked('learner', false);
  const leave = jest.fn(() => true);
  act(() => void pressBack(leave));
  await act(() => goToTab('Profile'));
  await act(async () => void jest.advanceTimersByTime(5000));
  expect(leave).not.toHaveBeenCalled();
  expect(screen.getByText('Access Locked')).toBeTruthy();
  expect(screen.queryByText('Modules', { includeHiddenElements: true })).toBeNull();

  fireEvent.press(screen.getByText('Sign Out'));
  await screen.findByText('Login');
  expect(screen.queryByText('Access Locked')).toBeNull();
});

test('a lock that is reported behind another screen leads back to the dialog', async () => {
  const portal = await openApp({ as: 'learner' });
  await screen.findByText('Hi Asha !');
  await act(() => go('StudentSettings'));
  portal.switches.accountLocked('learner');
  portal.switches.once('getUserAccesibility', { slow: 500 });
  await act(async () => void goBack());
  await act(() => go('StudentSettings'));
  await screen.findByText('Access Locked');
  expect(screen.queryByText('Setting')).toBeNull();
});
