import { act, fireEvent } from '@testing-library/react-native';
import { openApp, screen } from '@/testing/openApp';
import { go, goToTab } from '.';

const selected = () => screen.findByRole('button', { name: /tab/, selected: true });

test('a tab is opened by its name from anywhere, as often as wanted', async () => {
  await openApp({ as: 'learner' });
  for (const _ of ['once', 'again']) {
    await act(() => go('NotificationScreen'));
    await screen.findByText('Notifications');
    await act(() => goToTab('Modules'));
    expect((await selected()).props.accessibilityLabel).toContain('Modules');
    fireEvent.press(screen.getByRole('button', { name: /^Home/ }));
    expect((await selected()).props.accessibilityLabel).toContain('Home');
  }
});

test('an open screen is returned to instead of opened twice', async () => {
  await openApp({ as: 'learner' });
  await act(() => go('NotificationScreen'));
  await act(() => go('SignOut'));
  await act(() => go('NotificationScreen'));
  await screen.findByText('Notifications');
  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await screen.findByText('Hi Asha !');
});
