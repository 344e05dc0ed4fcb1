import { act } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { go, goToTab } from '@/navigation';
import { recorder } from '@/platform/recorder';
import { openApp, settled, signInAs } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { parseBoolean } from './recording';
import { handleLogout } from './session';

const configuration = 'microsoftclearityconfiguration';

test('recording runs on the listed screens only, for whoever is signed in', async () => {
  const start = jest.spyOn(recorder, 'start');
  const setUserId = jest.spyOn(recorder, 'setUserId');
  const portal = createPortal();
  const reply = { microsoftclearitykey: 'key', enableOnIOS: 'FALSE', maximumDailyNetworkUsageInMB: '1024' };
  portal.switches.once(configuration, { reply });
  portal.switches.once(configuration, { reply });
  const visit = async (name: 'SignOut' | 'NotificationScreen') => {
    await act(() => go(name));
    await settled(new Promise((resolve) => setTimeout(resolve, 500)));
    return recorder.isPaused();
  };

  await openApp({ as: 'learner', portal });
  expect([await visit('NotificationScreen'), await visit('SignOut')]).toEqual([true, false]);
  expect(start).toHaveBeenCalledWith('key', {
    recordWebViews: true,
    recordOnIos: false,
    dailyMegabytes: 1024,
  });

  await act(handleLogout);
  expect(await visit('NotificationScreen')).toBe(true);
  await act(() => signInAs('faculty'));
  expect([await visit('SignOut'), await visit('NotificationScreen')]).toEqual([false, true]);
  expect(setUserId.mock.calls).toEqual([['4117'], ['311']]);
});

test('the home of a parent is recorded, the modules beside it are not', async () => {
  const portal = createPortal();
  portal.switches.once(configuration, { reply: { microsoftclearitykey: 'key' } });
  await openApp({ as: 'parent', portal });
  const paused = [];
  for (const tab of ['Modules', 'Home', 'Modules']) {
    await act(() => goToTab(tab));
    await pass(500);
    paused.push(await recorder.isPaused());
  }
  expect(paused).toEqual([true, false, true]);
});

test('a switch of the portal is off only when it says so', () => {
  expect([undefined, 'TRUE', 1, true, 'False', 'no', false].map(parseBoolean)).toEqual([
    true,
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
});
