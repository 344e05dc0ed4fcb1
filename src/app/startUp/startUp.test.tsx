import { act, fireEvent, render } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { createPortal } from '#portal/portal';
import { goBack } from '@/navigation';
import { device } from '@/platform/device';
import { links } from '@/platform/links';
import { network } from '@/platform/network';
import { push } from '@/platform/push';
import { type AccountKind, store } from '@/storage';
import { freshDevice, openApp, screen, setAppState } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { App } from '../App';

const setConnected = (connected: boolean) => act(async () => network.set({ connected, kind: 'wifi' }));
const eventLink = 'orvastineapp://event/21/345';

afterEach(() => {
  links.standIn.launchedBy = null;
  AppState.currentState = 'active';
  jest.restoreAllMocks();
});

test('without a sign-in the introduction leads to the sign-in screen, and the portal isn’t asked', async () => {
  const portal = await openApp();
  await pass(3000);
  expect(screen.queryByRole('button', { name: 'Skip' })).toBeNull();
  fireEvent.press(await screen.findByRole('button', { name: 'Skip' }));
  await screen.findByRole('button', { name: 'Login' });
  expect(portal.log).toEqual([]);
});

test('an iPhone that starts the application for a push message alone shows nothing of it', async () => {
  jest.replaceProperty(device, 'isIos', true);
  AppState.currentState = 'background';
  await freshDevice();
  render(<App />);
  await pass(5000);
  await pass(5000);
  expect(screen.queryByRole('button')).toBeNull();
  await setAppState('active');
  await pass(5000);
  await screen.findByRole('button', { name: 'Skip' });
});

test.each<[AccountKind, string | null, string]>([
  ['learner', null, 'Hi Asha !'],
  ['faculty', null, 'Hi Vikram !'],
  ['parent', null, 'Hi Sanjay !'],
  ['learner', eventLink, 'Event Details'],
  ['faculty', eventLink, 'Event Details'],
  ['parent', eventLink, 'Hi Sanjay !'],
])('a %s started by the link %s sees the institute, then "%s"', async (kind, link, end) => {
  links.standIn.launchedBy = link;
  await openApp({ as: kind, at: 'Root' });
  await screen.findByText(/^Sahyadri/);
  await pass(3600);
  await screen.findByText(end);
});

const feeCheck = 'checkStudentInstallmentWiseAccess';
const alert = 'Unpaid Fees Alert !';
const openMessage = (moduleName: string) =>
  act(async () => push.standIn.open({ data: { moduleName, uniqueId: '1' } }));

test('a learner barred for unpaid fees comes no further, neither by event links nor by messages', async () => {
  links.standIn.launchedBy = eventLink;
  const portal = createPortal();
  portal.switches.feesBlocked('learner');
  await openApp({ as: 'learner', at: 'Root', portal });
  await pass(5000);
  await screen.findByText(alert);
  await act(async () => links.standIn.receive(eventLink));
  await openMessage('Notice');
  await pass(1000);
  screen.getByText(alert);
  expect(goBack()).toBe(false);
});

test.each([
  ['the home opens without it', () => pass(3600), 'Hi Asha !'],
  ['a message has opened a screen', () => openMessage('Notice'), 'ALL'],
])('the fee check may take long: %s, and a late "yes" still counts', async (_, wait, meanwhile) => {
  const portal = createPortal();
  portal.switches.feesBlocked('learner');
  portal.switches.once(feeCheck, { slow: 8000 });
  await openApp({ as: 'learner', at: 'Root', portal });
  await wait();
  await screen.findByText(meanwhile);
  await pass(8000);
  await screen.findByText(alert);
  expect(goBack()).toBe(false);
});

test('a learner who starts offline goes on by himself once connected', async () => {
  await openApp({ as: 'learner', at: 'Root' });
  await setConnected(false);
  await pass(10_000);
  screen.getByText('No Internet Connection');
  await setConnected(true);
  await screen.findByText('Hi Asha !');
  expect(screen.queryByText('No Internet Connection')).toBeNull();
});

test.each(['renewed', 'kept when the portal fails'])(
  'a faculty member’s designation is %s',
  async (outcome) => {
    const portal = createPortal();
    const data = { 311: { employeeSalutation: 'Dr.', facultyDesignation: 'Dean' } };
    const answer = outcome === 'renewed' ? { reply: { success: 'true', data } } : 'fail';
    portal.switches.once('facultyProfile_getBasicDetails', answer);
    await openApp({ as: 'faculty', at: 'Root', portal });
    await pass(5000);
    await screen.findByText('Hi Vikram !');
    expect(store.now().facultyData?.designation).toBe(outcome === 'renewed' ? 'Dean' : 'Associate Professor');
  },
);

test('a device that lost its account’s record asks to sign in and keeps nothing', async () => {
  await openApp({ as: 'faculty', at: 'Root' });
  await act(async () => {
    await store.clear();
    await store.setAll({ loginDetails: 'true', accountType: 'faculty', acaYear: '12' });
  });
  await pass(4000);
  await screen.findByRole('button', { name: 'Login' });
  expect(store.now()).toEqual({});
});

test('an application that can’t be drawn at all can be tried again, and offers to sign out', async () => {
  await freshDevice({ as: 'learner' });
  jest.spyOn(console, 'error').mockReturnValue();
  const watch = jest.spyOn(network, 'watch').mockImplementation(() => {
    throw new Error('Something in the frame fails.');
  });
  render(<App />);
  await press('Retry');
  watch.mockRestore();
  await press('Sign Out');
  await pass(3600);
  await press('Skip');
  expect(store.now()).toEqual({});
});

test('a push message that launched the application is not overtaken by the start-up', async () => {
  links.standIn.launchedBy = eventLink;
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'Root', portal });
  await pass(1000);
  await act(async () => push.standIn.open({ data: { moduleName: 'Fees', uniqueId: '1' } }));
  await pass(5000);
  screen.getByRole('header', { name: 'Fees' });
});
