import { act, fireEvent } from '@testing-library/react-native';
import { ask, CommonServerLearnerAPI, makeApiCall, queryClient } from '@/api';
import { confirm } from '@/basics';
import { takeFlag } from '@/navigation';
import { push } from '@/platform/push';
import { type Account, type AccountKind, accountOf, drafts, kept, store } from '@/storage';
import { answerFrom, freshDevice, openApp, screen, sent, settled, signInAs } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { handleLogout } from './session';

const renewal = 'GenerateAccessToken';
const askFor = (kind: AccountKind) =>
  ask(() => makeApiCall[kind]('app/version.php', 'microsoftclearityconfiguration'));
const kinds = ['learner', 'faculty', 'parent'] as const;

test.each(kinds)('requests of a %s that meet an expired token share one renewal', async (kind) => {
  const portal = await freshDevice({ as: kind });
  portal.switches.expireTokens();
  const answers = await settled(Promise.all([askFor(kind), askFor(kind), askFor(kind)]));
  expect(answers).toHaveLength(3);
  expect(sent(portal, renewal)).toHaveLength(1);
  await settled(askFor(kind));
  expect(sent(portal, renewal)).toHaveLength(1);
});

test.each([
  ['learner', 'refuses the renewal'],
  ['parent', 'refuses the renewal'],
  ['faculty', 'refuses the renewed token as well'],
] as const)('a %s whose portal %s is asked to sign in again, and nothing is repeated', async (kind, how) => {
  const portal = await openApp({ as: kind });
  await screen.findByText(/^Hi /);
  if (how === 'refuses the renewal') {
    portal.switches.expireTokens();
    portal.switches.refuseRenewal();
  } else {
    const expired = { reply: { success: 'false', errorCode: '401' } };
    portal.switches.once('microsoftclearityconfiguration', expired);
    portal.switches.once('microsoftclearityconfiguration', expired);
  }
  await expect(settled(askFor(kind))).rejects.toMatchObject({ kind: 'ended' });
  await screen.findByText('Your session is Expired, Please login Again.');
  const sent = portal.log.length;
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(portal.log).toHaveLength(sent);

  fireEvent.press(screen.getByRole('button', { name: 'Ok' }));
  await screen.findByRole('button', { name: 'Login' });
  expect(store.now()).toEqual({});
});

test('a renewed token that was never used may expire like any other', async () => {
  const portal = await freshDevice({ as: 'learner' });
  CommonServerLearnerAPI.generateTokenAPICall();
  await pass(3_600_000);
  portal.switches.expireTokens();
  expect(await settled(askFor('learner'))).toMatchObject({ success: 'true' });
});

test('what the portal answers to an account that has left changes nothing for the next one', async () => {
  const portal = await openApp({ as: 'faculty' });
  const late = () => askFor('faculty').catch((problem) => problem.kind);
  await pass(1000);

  portal.switches.expireTokens();
  portal.switches.once(renewal, { slow: 5000 });
  const renewing = late();
  await pass(1000);
  await act(handleLogout);
  await pass(10_000);
  expect([await renewing, store.now()]).toEqual(['ended', {}]);

  await act(() => signInAs('faculty'));
  await pass(1000);
  portal.switches.revoke('faculty');
  answerFrom({
    async fetch(request) {
      const answer = await portal.fetch(request);
      const delay = request.headers.has('authorization') ? 3000 : 0;
      await new Promise((resolve) => setTimeout(resolve, delay));
      return answer;
    },
  });
  const refused = late();
  await settled(signInAs('faculty'));
  await pass(5000);
  expect(await refused).toBe('ended');
  expect(screen.queryByText('Session Expired')).toBeNull();
});

test('a request that waits for a renewal is never sent in the name of the next account', async () => {
  const portal = await freshDevice({ as: 'learner' });
  portal.switches.expireTokens();
  portal.switches.once(renewal, { slow: 5000 });
  CommonServerLearnerAPI.generateTokenAPICall();
  await pass(100);
  const waiting = CommonServerLearnerAPI.makeApiCall('app/version.php', 'microsoftclearityconfiguration');
  await pass(100);
  await settled(store.clear());
  await settled(signInAs('learner'));
  await pass(10_000);
  expect(await waiting).toMatchObject({ success: false, ended: true });
  expect(sent(portal, 'microsoftclearityconfiguration')).toEqual([]);
});

test.each([
  ['SignOut', 'Sign Out', undefined],
  ['SessionExpired', 'Ok', 'half a notice'],
] as const)('after %s by "%s" the device holds of what was being written: %s', async (at, button, left) => {
  await openApp({ as: 'faculty', at });
  const account = accountOf(store.now()) as Account;
  await drafts.write(account, 'notice', 'half a notice');
  await kept.write(account, 'payment', 'not reported');
  await press(button);
  await screen.findByRole('button', { name: 'Login' });
  expect(await drafts.read(account, 'notice')).toBe(left);
  expect(await kept.read(account, 'payment')).toBe('not reported');
});

test('a sign-out leaves nothing for the next account', async () => {
  const portal = await openApp({ as: 'learner' });
  await screen.findByRole('button', { name: /Notifications, \d+ unread/ });
  let question: Promise<boolean> | undefined;
  await act(async () => {
    push.standIn.open({ data: { moduleName: 'Hostel Management' } });
    question = confirm({ message: 'Delete the notice?' });
  });
  await screen.findAllByText('Hostel');
  for (const notification of portal.world.notifications) notification.isRead = true;
  push.standIn.token = 'where the messages of this account go';

  await act(handleLogout);
  expect(await question).toBe(false);
  expect(takeFlag('openGatepassList')).toBeUndefined();
  expect(push.standIn.token).toBeUndefined();
  expect(
    queryClient
      .getQueryCache()
      .getAll()
      .filter(({ state }) => state.data),
  ).toEqual([]);

  await openApp({ as: 'parent', portal });
  await screen.findByText('Hi Sanjay !');
  await screen.findByRole('button', { name: 'Notifications' });
});
