import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { allNotices } from '#portal/features/notices/noticeData';
import { createPortal, type Portal } from '#portal/portal';
import { feeSummary } from '@/fees';
import { go, goBack, goToTab, navigationRef } from '@/navigation';
import { pressBack } from '@/platform/backButton';
import { device } from '@/platform/device';
import { store } from '@/storage';
import { openApp, screen } from '@/testing/openApp';
import { nameOf, pass } from '@/testing/press';

const chain = [
  'lms_getInstructorCourseCountsForDashboard',
  'GetFeesConfiguration',
  'getLearnerFeesDashboardCountDetails',
  'GetAssignedMentorDetails',
  'getEventDashboardList',
  'getNoticeList',
];
const asked = ({ log }: Portal) => log.map(({ action }) => action).filter((action) => chain.includes(action));

async function openHome(life?: Parameters<Portal['switches']['learnerHome']>[0]) {
  const portal = createPortal();
  if (life) portal.switches.learnerHome(life);
  await openApp({ as: 'learner', portal });
  await waitFor(() => expect(asked(portal)).toContain('getNoticeList'));
  return portal;
}

test('everything is there, asked one after another, and stays while it is asked again', async () => {
  const portal = await openHome();
  for (const text of ['Asha Kulkarni', '2026-27', 'Computer Engineering', '₹ 22000', '₹ 4000', '₹ 18000'])
    await screen.findAllByText(text);
  for (const text of ['2 : 3', '340', 'Vikram Joshi', 'Coding Marathon', 'Timetable of the internal tests'])
    await screen.findAllByText(text);
  expect(screen.getAllByRole('button').map(nameOf)).toContain('4 Pending\nAssignments');
  expect(asked(portal)).toEqual(chain);
  expect(store.now()).toMatchObject({ requestForChangeOpeningCount: '1' });

  portal.switches.once('GetAssignedMentorDetails', { slow: 3000 });
  await act(() => go('StudentSettings'));
  await act(async () => void goBack());
  await waitFor(() => expect(asked(portal)).toHaveLength(chain.length + 4));
  await pass(2000);
  expect(asked(portal)).toHaveLength(chain.length + 4);
  expect(screen.getByText('₹ 18000')).toBeTruthy();
  expect(screen.getByText('Coding Marathon')).toBeTruthy();
  await waitFor(() => expect(asked(portal)).toEqual([...chain, ...chain]), { timeout: 5000 });
});

test.each([
  ['empty', ['₹ 0', 'Yet to pay', 'You have no new notifications', 'Mentor not assigned.']],
  ['feesOff', ['Fee Structure', 'Yet to pay']],
  ['withoutInstallment', ['Fee Structure', '₹ 92000', '₹ 50000', '₹ 42000']],
  [
    'longNames',
    [
      "Smt. Savitribai Phule Shikshan Prasarak Mandal's College of Engineering & Research",
      '₹ 1250000.50',
      '₹ 625000.25',
    ],
  ],
] as const)('a home that is %s', async (life, texts) => {
  const portal = await openHome(life);
  for (const text of texts) await screen.findAllByText(text);
  if (life === 'empty') {
    for (const heading of ['Events', 'Notices'])
      await waitFor(() => expect(screen.queryByRole('heading', { name: heading })).toBeNull());
    expect(screen.queryByText('Boost your green credit score')).toBeNull();
  }
  if (life === 'feesOff') expect(asked(portal)).not.toContain('getLearnerFeesDashboardCountDetails');
});

test('fees that could not be had are never shown as nothing to pay, and hold up nothing', async () => {
  const portal = createPortal();
  portal.switches.once('getLearnerFeesDashboardCountDetails', 'refuse');
  await openApp({ as: 'learner', portal });
  expect(await screen.findAllByText('–')).toHaveLength(3);
  expect(screen.queryByText('₹ 0')).toBeNull();
  expect(await screen.findByText('Coding Marathon')).toBeTruthy();
});

test('a learner without a semester is led to the settings each time, until one is chosen', async () => {
  await openHome('withoutSemester');
  fireEvent.press(await screen.findByText('Select'));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('StudentSettings'));
  expect(screen.queryByText('Select')).toBeNull();
  await act(async () => void goBack());
  fireEvent.press(await screen.findByText('Select'));
  fireEvent.press(await screen.findByText('Select Stream'));
  const semester = await screen.findByText('Computer Engineering - Semester 5');
  await act(async () => fireEvent.press(semester));
  await act(async () => void goBack());
  expect(await screen.findByText('Semester 5')).toBeTruthy();
  expect(screen.queryByText('Select')).toBeNull();
});

test('a notice shows once it is approved, with its title as it was typed', async () => {
  const portal = createPortal();
  const [waiting, approved] = allNotices(portal.world);
  Object.assign(waiting as object, { approved: false });
  Object.assign(approved as object, { title: 'Rules &amp; dates' });
  await openApp({ as: 'learner', portal });
  await screen.findByText('Rules & dates');
  expect(screen.queryByText('Timetable of the internal tests')).toBeNull();
});

test('what is opened learns what it is about', async () => {
  await openHome();
  fireEvent.press(await screen.findByText('Coding Marathon'));
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()).toMatchObject({
      name: 'EventDetailsLearnersScreen',
      params: { eventId: '901', postedByName: 'Sunita Rao' },
    }),
  );
  await act(async () => void goBack());
  fireEvent.press(await screen.findByText('Library open until nine'));
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()).toMatchObject({
      name: 'viewnotice',
      params: { noticeId: '728', admin: false, notice: { title: 'Library open until nine' } },
    }),
  );
});

test("a phone's back button leads to the home tab, and asks before it leaves from there", async () => {
  device.isAndroid = true;
  await openHome();
  await act(() => goToTab('Profile'));
  act(() => void pressBack(goBack));
  expect(screen.queryByText('Exit App')).toBeNull();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Home');
  act(() => void pressBack(goBack));
  await screen.findByText('Exit App');
  device.isAndroid = false;
});

test('a learner whose record is missing signs in again', async () => {
  await openHome();
  await act(async () => void (await store.clear()));
  expect(await screen.findByText('Login')).toBeTruthy();
});

test.each([
  [{ installment: { Balance: '3000.10', Paid: 2000.2 } }, [500_030, 200_020, 300_010]],
  [{ installment: [], AssignedFees: { totalAmount: '1500.00', balance: 0.5 } }, [150_000, 149_950, 50]],
  [{ installment: {}, AssignedFees: { totalAmount: 0.3, balance: 0.1 } }, [30, 20, 10]],
  [{ AssignedFees: { totalAmount: null, balance: 'n/a' } }, [undefined, undefined, undefined]],
  [undefined, [undefined, undefined, undefined]],
])('fees %j', (reply, amounts) => {
  const { total, paid, balance } = feeSummary(reply);
  expect([total, paid, balance]).toEqual(amounts);
});
