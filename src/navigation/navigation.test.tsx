import { NavigationContainer } from '@react-navigation/native';
import { act, cleanup, fireEvent, render } from '@testing-library/react-native';
import { Text } from '@/components';
import { openApp, screen } from '@/testing/openApp';
import { press } from '@/testing/press';
import { go, goToTab, MainStack, navigationRef, onNavigationReady, type Route } from '.';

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

test('a tab that no route names is found out in development', () => {
  expect(() => goToTab('Nowhere')).toThrow('"Nowhere"');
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

test('a screen that is returned to is told anew what it shows, or stays as it was', async () => {
  await openApp({ as: 'faculty' });
  const told = () => navigationRef.getCurrentRoute()?.params;
  await act(() => go('CourseListScreen', { type: 'approved' }));
  await act(() => go('CourseListScreen', { level: 'global' }));
  expect(told()).toEqual({ level: 'global' });
  await act(() => go('NotificationScreen'));
  await act(() => go('CourseListScreen'));
  expect(told()).toEqual({ level: 'global' });
});

const record = { broken: true };
function Fragile() {
  if (record.broken) throw new Error('The record lacks what this draws.');
  return <Text>Mended</Text>;
}

test('a screen that can’t be drawn leaves the others alone, and can be tried again or left', async () => {
  const routes: Route[] = [
    { name: 'Root', screen: () => <Text>Below</Text> },
    { name: 'NotificationScreen', title: 'Fragile', load: async () => ({ default: Fragile }) },
  ];
  jest.spyOn(console, 'error').mockReturnValue();
  cleanup();
  render(
    <NavigationContainer ref={navigationRef} onReady={onNavigationReady}>
      <MainStack routes={routes} />
    </NavigationContainer>,
  );
  await act(() => go('NotificationScreen'));
  await press('Back');
  await screen.findByText('Below');
  await act(() => go('NotificationScreen'));
  record.broken = false;
  await press('Retry');
  await screen.findByText('Mended');
});

test('a home that was opened beneath another screen leads nowhere back', async () => {
  await openApp({ as: 'faculty', at: 'NotificationScreen' });
  await press('Back');
  await screen.findByRole('button', { name: /^Home/ });
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
});
