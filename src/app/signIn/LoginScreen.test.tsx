import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { idTokenFor } from '#portal/features/app/core';
import { createPortal, type Portal } from '#portal/portal';
import { network } from '@/platform/network';
import { push } from '@/platform/push';
import { apple, google } from '@/platform/signInProviders';
import { store } from '@/storage';
import { openApp, screen, sent } from '@/testing/openApp';

async function openLogin(portal = createPortal()) {
  await openApp({ portal });
  fireEvent.press(await screen.findByRole('button', { name: 'Skip' }, { timeout: 5000 }));
  return screen.findByRole('button', { name: 'Login' });
}

const fill = (name: string, password: string) => {
  fireEvent.changeText(screen.getByLabelText('User Name/Email Id'), name);
  fireEvent.changeText(screen.getByLabelText('Password'), password);
};

const setConnected = (connected: boolean) => network.set({ connected, kind: 'wifi' });
const noAnswer = "The portal didn't answer as expected. Please try again.";

const nothing = () => {};

test.each<[string, string, string, string, (portal: Portal) => void]>([
  ['an unknown name', 'nobody', 'demo', 'No account has this user name or e-mail address.', nothing],
  ['a wrong password', 'learner', 'wrong', 'The password is not correct.', nothing],
  ['a missing password', 'learner', '', 'Please enter your password.', nothing],
  [
    'a locked account',
    'learner',
    'demo',
    'Your account has been locked by your institution.',
    ({ switches }) => switches.accountLocked('learner'),
  ],
  [
    'another refusal',
    'learner',
    'demo',
    'The portal refused this request.',
    ({ switches }) => switches.once('userLogin', 'refuse'),
  ],
  ['a failing portal', 'learner', 'demo', noAnswer, ({ switches }) => switches.once('userLogin', 'fail')],
  [
    'an answer without an account',
    'learner',
    'demo',
    noAnswer,
    ({ switches }) => switches.once('userLogin', { reply: { success: 'true', accountType: 'student' } }),
  ],
  ['no connection', 'learner', 'demo', 'Please check your Internet connection!', () => setConnected(false)],
])('%s is said, what was typed stays, and the next try works', async (_, name, password, said, prepare) => {
  const portal = createPortal();
  const login = await openLogin(portal);
  fill(name, password);
  await act(async () => prepare(portal));
  fireEvent.press(login);
  await screen.findByText(said);
  await act(async () => setConnected(true));
  expect(screen.getByLabelText('User Name/Email Id').props.value).toBe(name);
  expect(store.now()).toEqual({});

  portal.switches.accountLocked('learner', false);
  fill('learner', 'demo');
  expect(screen.queryAllByRole('alert')).toEqual([]);
  fireEvent.press(screen.getByRole('button', { name: 'Login' }));
  await screen.findByText('Hi Asha !');
});

test('two taps sign in once, and messages for the account go to this device', async () => {
  push.standIn.token = 'this device';
  const portal = createPortal();
  const login = await openLogin(portal);
  fill('ASHA.kulkarni@sahyadri.example ', 'demo');
  fireEvent.press(login);
  fireEvent.press(login);
  await screen.findByText('Hi Asha !');
  expect(sent(portal, 'userLogin')).toHaveLength(1);
  const feeCheck = portal.log.find(({ action }) => action === 'checkStudentInstallmentWiseAccess');
  expect(feeCheck?.payload.aca_yr).toBe(store.now().studentData?.academicYear);
  await waitFor(() => expect(portal.world.accountNamed('learner')?.pushToken).toBe('this device'));
});

test('an account of Google or Apple signs in; a refused one can be changed for another', async () => {
  await openLogin();
  const press = (provider: string) =>
    fireEvent.press(screen.getByRole('button', { name: `Sign in with ${provider}` }));
  press('Apple');
  await screen.findByText('Login with Apple is not supported on this device.');

  google.standIn.available = true;
  google.standIn.account = { email: 'stranger@example.org', idToken: 'token' };
  press('Google');
  await screen.findByText('No account is linked to this e-mail address.');
  expect(google.standIn.signedIn).toBe(false);

  const email = 'sanjay.kulkarni@sahyadri.example';
  apple.standIn.account = { email, identityToken: idTokenFor('apple', email), state: 'authorized' };
  press('Apple');
  await screen.findByText('Hi Sanjay !');
});
