import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { appConfig } from '@/basics';
import { go, goBack, MainStack, navigationRef } from '@/navigation';
import { store } from '@/storage';
import { freshDevice, openApp, screen, setAppState } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { UpdatePrompt } from './UpdatePrompt';
import { mayPrompt } from './version';

const newer = appConfig.currentAppVersion + 1;

const Home = () => <UpdatePrompt audience="learnermessage" />;

test('a newer version is offered on the home, and once put off not for 36 hours', async () => {
  const portal = await freshDevice({ as: 'learner' });
  render(
    <NavigationContainer ref={navigationRef}>
      <MainStack
        routes={[
          { name: 'Root', screen: Home },
          { name: 'SignOut', screen: () => null },
        ]}
      />
    </NavigationContainer>,
  );
  const comeBack = async () => {
    await setAppState('background');
    await act(() => go('SignOut'));
    await act(async () => goBack());
    await pass(500);
  };
  await comeBack();
  expect(screen.queryByText('Update your App')).toBeNull();

  portal.switches.build({ android: newer, learnermessage: 'Clearer fees' });
  await comeBack();
  screen.getByText(/Clearer fees/);
  fireEvent.press(screen.getByRole('button', { name: 'Remind Me Later' }));
  await comeBack();
  expect(screen.queryByText('Update your App')).toBeNull();

  const hours36 = 129_600_000;
  const closed = Number(store.now().lastUpdate);
  expect([hours36, hours36 + 1].map((later) => mayPrompt(store.now(), closed + later))).toEqual([
    false,
    true,
  ]);
});

test('the update screen gives way once the user comes back with the new version', async () => {
  const portal = createPortal();
  portal.switches.build({ android: newer });
  const params = { updateMessage: 'Please update.', isForcefulUpdate: false };
  await openApp({ as: 'parent', at: 'AppUpdateScreen', params, portal });
  await screen.findByText('Please update.');
  const comeBack = async () => {
    await setAppState('background');
    await setAppState('active');
    await pass(500);
  };
  await comeBack();
  screen.getByText('Please update.');
  portal.switches.build({ android: appConfig.currentAppVersion });
  await comeBack();
  await pass(4000);
  screen.getByText('Hi Sanjay !');
});
