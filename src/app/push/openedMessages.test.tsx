import { act } from '@testing-library/react-native';
import { goBack, navigationRef } from '@/navigation';
import * as given from '@/navigation/flags';
import { links } from '@/platform/links';
import { type PushMessage, push } from '@/platform/push';
import type { AccountKind } from '@/storage';
import { openApp, screen, settled } from '@/testing/openApp';

const opened = () => {
  const { routes = [] } = navigationRef.getRootState() ?? {};
  return routes.map(({ name, params }) => (params ? [name, params] : [name]));
};
const about = (moduleName: string, uniqueId?: string): PushMessage => ({
  data: { moduleName, ...(uniqueId && { uniqueId }) },
});
const older = { data: { message: JSON.stringify({ body: { moduleName: 'Notice', uniqueId: '7' } }) } };
const issued = (title: string) => ({ ...about('Inventory'), notification: { title } });

test.each<[AccountKind, PushMessage, string, object | undefined, Partial<given.Flags>]>([
  [
    'learner',
    about('Event', '123_45'),
    'EventDetailsLearnersScreen',
    { eventId: '123', instituteId: '45' },
    {},
  ],
  ['learner', about('Event', '12a_45'), 'EventDetailsLearnersScreen', { eventId: '12a_45' }, {}],
  [
    'learner',
    about('Academic Planning', '9'),
    'StudentAcademicPlanning',
    { item: '9' },
    { leaveNotificationClick: true, leaveUid: '9' },
  ],
  ['learner', older, 'NoticeDashboardLearnerScreen', { item: '7' }, {}],
  ['faculty', about('My leave', '9'), 'LeaveViewScreen', { leaveDetails: { Uniqueid: '9' } }, {}],
  [
    'faculty',
    about('Academic planning session transfer approval'),
    'AcademicPlanning',
    undefined,
    { screen: '', transferTab: 'received' },
  ],
  [
    'faculty',
    issued('New Indent Raised'),
    'FacultyInventoryNewBottomTabs',
    undefined,
    { isIssueIndent: true },
  ],
  ['faculty', issued('Indent approved'), 'FacultyInventoryNewBottomTabs', undefined, {}],
  ['parent', about('Notice', '7'), 'NoticeDetails', { noticeId: '7' }, {}],
  ['parent', about('Biometric Logs'), 'ParentHostelBottomTabs', undefined, { openBiometricLogs: true }],
])('a %s who opens %j comes to %s, with the home behind it', async (kind, message, route, params, flags) => {
  const setFlags = jest.spyOn(given, 'setFlags');
  await openApp({ as: kind, at: 'NotificationScreen' });
  await act(async () => push.standIn.open(message));
  expect(opened()).toEqual([[expect.stringContaining('Home')], params ? [route, params] : [route]]);
  expect(setFlags).toHaveBeenCalledWith(flags);
  await act(async () => goBack());
  await screen.findByText(/^Hi /);
});

test.each<[AccountKind | undefined, PushMessage]>([
  ['learner', about('notice', '7')],
  ['learner', about('Event')],
  ['learner', about('constructor')],
  ['learner', { data: { message: 'rubbish' } }],
  ['parent', about('Fees', '7')],
  [undefined, about('Notice', '7')],
])('%s: a message that leads nowhere changes nothing: %j', async (as, message) => {
  await openApp({ as });
  const before = opened();
  await act(async () => push.standIn.open(message));
  expect(opened()).toEqual(before);
});

test('once the session has ended, neither a message nor a link leads past the sign-in', async () => {
  await openApp({ as: 'learner', at: 'SessionExpired' });
  const before = opened();
  await act(async () => push.standIn.open(about('Notice', '7')));
  await act(async () => links.standIn.receive('orvastineapp://event/12/345'));
  await settled(Promise.resolve());
  expect(opened()).toEqual(before);
});

const event = { eventId: '345', facultyId: 0, instituteId: 12 };
test.each<[AccountKind | undefined, string, string | undefined]>([
  ['learner', 'orvastineapp://event/12/345', 'EventDetailsLearnersScreen'],
  ['faculty', 'orvastineapp://event/12/345', 'FacultyEventDetails'],
  ['parent', 'orvastineapp://event/12/345', undefined],
  [undefined, 'orvastineapp://event/12/345', undefined],
  ['learner', 'orvastineapp://event/12/345/', undefined],
  ['learner', 'orvastineapp://event/12/345?x=1', undefined],
  ['learner', 'orvastineapp://event/12/3a5', undefined],
])('%s follows the link %s to %s', async (as, link, route) => {
  await openApp({ as });
  const before = opened();
  await act(async () => links.standIn.receive(link));
  await settled(Promise.resolve());
  expect(opened()).toEqual(route ? [...before, [route, event]] : before);
});
