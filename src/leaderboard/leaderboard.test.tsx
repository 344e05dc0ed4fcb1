import { act, screen, waitFor } from '@testing-library/react-native';
import { credits } from '#portal/features/leaderboard/creditBook';
import { createPortal } from '#portal/portal';
import { writeDay } from '@/basics';
import { goToTab } from '@/navigation';
import { selectAgain, store } from '@/storage';
import { openApp, scrollToEnd, sent } from '@/testing/openApp';
import { press, said, type } from '@/testing/press';
import { ahead, byPoints } from './ranking/rankers';
import { lastDayOf, monthFrom } from './staff/months';

test("a learner's rank follows from the credits, also after they are counted anew", async () => {
  const portal = await openApp({ as: 'learner', at: 'LeaderBoardDashBoard' });
  // Rohan leads with 415, Meera has 362.
  await screen.findByLabelText('Ranks 3 and 1');
  await screen.findAllByText('340');
  // After another year was chosen among the fees.
  await act(() => store.setAll({ stream_name: selectAgain, group_name: selectAgain }));
  expect(screen.queryByText(selectAgain)).toBeNull();
  portal.switches.once('reevaluateCredits', 'refuse');
  await press('Re-evaluate');
  await said('Re-evaluation Failed. Please try again after some time.');
  await press('Re-evaluate');
  await said('Re-evaluation Successful.');
  await screen.findByLabelText('Ranks 2 and 3');

  portal.switches.once('getAllUsersMonthlyRankingForLeaderboard', 'refuse');
  await press('Institute wise', 'radio');
  await screen.findByText('Retry');
  // What was known stays.
  screen.getByText('370');
  await press('Retry');
  await screen.findByText('Nikhil Kulkarni');
});

test('staff have the credits of a module counted anew, in the year that they see', async () => {
  const portal = await openApp({ as: 'faculty', at: 'FacultyLeaderBaordDashboard' });
  await screen.findByText('Top Modules');
  await press('Previous month');
  const month = monthFrom(writeDay(new Date()), -1);
  await waitFor(() =>
    expect(sent(portal, 'getLeaderboardMonthlyCreditPoint').at(-1)).toMatchObject({
      startDate: month,
      endDate: lastDayOf(month),
    }),
  );
  await act(async () => void goToTab('MyCredit'));
  await type('Search by Module Name', 'fee');
  await waitFor(() => expect(screen.queryByText('LMS')).toBeNull());
  await type('Search by Module Name', 'e');
  await screen.findByText('Assignment');

  portal.switches.once('recalculateLeaderBoardCreditPoint', {
    reply: { success: 'true', status: 'failed', message: 'Counted a minute ago.' },
  });
  await press('Re-evaluate Fees');
  await press('YES');
  await said('Counted a minute ago.');
  // The new total is missing.
  portal.switches.once('recalculateLeaderBoardCreditPoint', { reply: { success: 'true' } });
  await press('YES');
  await screen.findByText('Re-evaluation Successful.');
  await press('Close');
  await press('Re-evaluate Fees');
  await press('YES');
  await screen.findByText('Your Credits for Fees is 40 now !!');
  const [list] = sent(portal, 'getLeaderboardModuleWisePoints');
  expect(sent(portal, 'recalculateLeaderBoardCreditPoint').at(-1)).toMatchObject({
    academicYear: list?.academicYear,
    moduleId: '25',
  });
  await act(async () => void goToTab('MyCreditHistory'));
  await screen.findAllByText(/^Sunita Rao/);
});

test('each credit earned or taken away is listed once, to the last page, also what a new count found', async () => {
  const portal = createPortal();
  await openApp({ as: 'learner', at: 'LeaderBoardDashBoard', portal });
  await screen.findAllByText('340');
  await act(async () => void goToTab('MyCredit'));
  await press('Re-evaluate Assignment');
  await press('YES');
  await screen.findByText('Your Credits for Assignment is 110 now !!');
  await act(async () => void goToTab('MyCreditHistory'));
  await screen.findAllByText(/^Rohan Deshmukh/);
  await press('My Credits', 'tab');
  await screen.findAllByText('5(Static)');
  const mine = credits(portal.world).filter(({ userId, missed }) => userId === '4117' && !missed);
  const pages = () => sent(portal, 'getStudentLeaderboardCreditHistory').map(({ pageIndex }) => pageIndex);
  for (let page = 2; page <= Math.ceil(mine.length / 10) + 1; page++) {
    await scrollToEnd();
    await waitFor(() => expect(pages()).toContain(page));
  }
  expect(await screen.findAllByLabelText('Taken away')).toHaveLength(1);
  screen.getByText('Submitted an assignment on the last day');
});

test.each([
  [2, 5, 'me'],
  ['10', '9', 'other'],
  [4, 4, undefined],
  // Who isn't ranked beats nobody.
  [0, 3, undefined],
  [undefined, 3, undefined],
])('of the ranks %s and %s the better one is of: %s', (mine, theirs, better) => {
  expect(ahead({ rank: mine }, { rank: theirs })).toBe(better);
});

test('points in texts are compared as numbers, and equals keep their order', () => {
  const rankers = ['99', '100', 99].map((Points, userId) => ({ userId, Points }));
  expect(byPoints(rankers).map(({ userId }) => userId)).toEqual([1, 0, 2]);
});

test('months go on over the new year', () => {
  expect([monthFrom('2027-01-15', -1), monthFrom('2026-12-01', 1)]).toEqual(['2026-12-01', '2027-01-01']);
  expect([lastDayOf('2028-02-01'), lastDayOf('2026-12-01')]).toEqual(['2028-02-29', '2026-12-31']);
});
