import { fireEvent } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { routes } from '@/app/allRoutes';
import { navigationRef, takeFlag } from '@/navigation';
import type { AccountKind } from '@/storage';
import { openApp, screen } from '@/testing/openApp';
import { nameOf } from '@/testing/press';
import { moduleGroups } from './moduleTables';

const requests: Record<AccountKind, string> = {
  learner: 'GetHelpDeskModuleList',
  parent: 'GetHelpDeskModuleList',
  faculty: 'summary_getTotalModuleList',
};

/** Opens the tab; `data` is what the portal lists, its own modules unless given. */
async function openModules(as: AccountKind, data?: object) {
  const portal = createPortal();
  if (data) portal.switches.once(requests[as], { reply: { success: 'true', data } });
  await openApp({ as, portal });
  fireEvent.press(await screen.findByRole('button', { name: /^Modules, tab/ }));
  return portal;
}

const cards = async () => {
  await screen.findByRole('button', { name: 'Setting' });
  const names = screen.getAllByRole('button').map(nameOf);
  const last = names.findIndex((name) => name.startsWith('Setting'));
  return names.slice(0, last + 1).filter((name) => !name.startsWith('Notifications'));
};

const called = (...names: string[]) => names.map((name) => expect.stringMatching(`^${name}\\b`));

test('every module has a page', () => {
  const names = routes.map(({ name }) => name);
  const groups = Object.values(moduleGroups).flat();
  const opened = groups.flatMap(({ screens, always }) => [
    ...Object.values(screens),
    ...always.map((module) => module.screen),
  ]);
  expect(opened.filter((name) => !names.includes(name))).toEqual([]);
});

test.each<[AccountKind, string[]]>([
  ['learner', ['Hostel', 'Peer Learning', 'Setting']],
  ['parent', ['Event', 'Feedback', 'Hostel', 'Setting']],
  ['faculty', ['Peer Learning', 'Setting']],
])('an institution without modules leaves a %s the fixed ones', async (kind, fixed) => {
  await openModules(kind, []);
  expect(await cards()).toEqual(called(...fixed));
});

test('modules come in the order of their ids, spelled exactly, and those without a page are left out', async () => {
  await openModules('faculty', {
    x: { moduleName: 'Transport' },
    10: { moduleName: 'Help Desk' },
    2: { moduleName: 'Helpdesk' },
    3: { moduleName: 'transport' },
    4: { moduleName: 'Payroll' },
    5: { moduleName: 'constructor' },
    30: { moduleName: 'Academic Planning' },
  });
  const names = ['Academic Planning', 'Peer Learning', 'Helpdesk', 'Help Desk', 'Transport', 'Setting'];
  expect(await cards()).toEqual(called(...names));
});

test('a card counts what is new and opens its page with what the portal gave for it', async () => {
  const options = { tab: 'today' };
  await openModules('learner', { 7: { module_name: 'Events', unreadItems: '3', options } });
  fireEvent.press(await screen.findByRole('button', { name: '3 unread' }));
  await screen.findByText('Today’s events');
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'EventListLearner', params: options });
  expect(takeFlag('screen')).toBe('Lecture');
});

test('without an answer the tab says so and asks again when told', async () => {
  const portal = createPortal();
  portal.switches.once(requests.parent, 'refuse');
  await openApp({ as: 'parent', portal });
  fireEvent.press(await screen.findByRole('button', { name: /^Modules, tab/ }));
  await screen.findByText('Please check your internet connectivity and try again.');
  await screen.findByText('No modules available. Please refresh ...');
  fireEvent.press(screen.getByText('Retry'));
  expect(await cards()).toEqual(expect.arrayContaining(called('1 unread Notice Board')));
});

test('a locked learner finds the tab closed', async () => {
  const portal = await openApp({ as: 'learner' });
  portal.switches.accountLocked('learner');
  fireEvent.press(await screen.findByRole('button', { name: /^Modules, tab/ }));
  await screen.findByText('Access Locked');
});
