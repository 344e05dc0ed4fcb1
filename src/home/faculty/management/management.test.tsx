import { act, fireEvent } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { createPortal, type Portal } from '#portal/portal';
import { store } from '@/storage';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { consumedLeave, formatAmount, formatDay, leaveDay, leaveLength } from './formats';
import { figureGroups } from './records';
import { monthDays } from './requests';

const press = async (name: string | RegExp) => {
  fireEvent.press(await screen.findByRole('button', { name }));
  await pass(500);
};
const openTab = async (name: string) => {
  fireEvent.press(await screen.findByRole('tab', { name }));
  await pass(500);
};
const pullDown = async () => {
  act(() => screen.UNSAFE_getAllByType(RefreshControl).at(-1)?.props.onRefresh());
  await pass(500);
};

const students = 'getManagementDashboardStudentAnalysisData';
const open = (portal?: Portal) => openApp({ as: 'faculty', at: 'ManagementDashboard', portal });

test('only the grant opens the figures, and a failed answer is not a refusal', async () => {
  const portal = createPortal();
  portal.switches.once('GetManagementAccessDetails', { reply: {} });
  await open(portal);
  await press('Retry');
  await screen.findByText('Districts');
});

test('without the grant there is only a word about it', async () => {
  const portal = createPortal();
  for (const member of portal.world.faculty) member.grants = [];
  await open(portal);
  await screen.findByText(/access to the management dashboard is currently restricted/);
  expect(sent(portal, students)).toEqual([]);
});

test('the filter counts for every figure until a refresh brings the year of the settings back', async () => {
  const portal = await open();
  await screen.findByText('Districts');
  expect(sent(portal, students)).toEqual([{ iidArray: ['21', '34'], aca_yr: null }]);
  await press(/^Filter/);
  await press(/^Institute/);
  fireEvent.press(screen.getByLabelText('Vidya Sagar High School'));
  await pass(500);
  await press(/^Academic Year/);
  fireEvent.press(screen.getByLabelText('2025-26'));
  await pass(500);
  await press('Apply');
  expect(sent(portal, students).at(-1)).toEqual({ iidArray: ['34'], aca_yr: '11' });

  await act(() => store.set('acaYear', '12'));
  await pullDown();
  expect(sent(portal, students).at(-1)).toEqual({ iidArray: ['34'], aca_yr: '12' });
  await openTab('Leave Analysis');
  expect(sent(portal, 'getKeyPersonLeaveDetail')).toMatchObject([{ iidArr: ['34'], EndDate: '' }]);
  expect(sent(portal, 'getMonthlyDefaultersEmployeeList')).toMatchObject([{ iidArray: ['34'] }]);
  await press(/^Filter/);
  await press('Clear all');
  await openTab('Fees Analysis');
  expect(sent(portal, 'getInstituteWiseFeeCollection')).toEqual([
    { iidArray: ['21', '34'], academicYearId: '12' },
  ]);
});

test('an empty answer clears the rows before it; each visit of a tab asks again', async () => {
  const portal = await open();
  await openTab('Leave Analysis');
  await screen.findByText('Ramesh Kale');
  await openTab('Inventory');
  portal.switches.once('getMonthlyDefaultersEmployeeList', {
    reply: { success: 'true', data: [], shortedIdArray: [] },
  });
  await openTab('Leave Analysis');
  await screen.findByText('No records found');
  expect(screen.queryByText('Ramesh Kale')).toBeNull();
});

test.each([
  [formatAmount(250), '250'],
  [formatAmount('250000'), '2.50 Lakhs'],
  [formatAmount(9_999_999), '100.00 Lakhs'],
  [formatAmount(10_000_000), '1.00 Cr'],
  [
    [1, 2, 3, 4, 11, 12, 13, 21, 22, 23, 31].map(formatDay).join(),
    '1st,2nd,3rd,4th,11th,12th,13th,21st,22nd,23rd,31st',
  ],
  [leaveDay('Tue, 12th January, 2027'), '12th Jan'],
  [leaveLength('1 Days', 'Casual Leave'), '1 day of Casual Leave'],
  [leaveLength('4 Days', 'Casual Leave'), '4 Days of Casual Leave'],
  [consumedLeave('1'), '1 day of leave'],
  [consumedLeave(2), '2 days of leave.'],
  [monthDays(2, 2028), { StartDate: '2028-02-01', EndDate: '2028-02-29' }],
])('%j reads %j', (given, expected) => {
  expect(given).toEqual(expected);
});

test('counts with names that only the portal knows are shown under readable ones', () => {
  const answer = {
    21: { iid: 21, instituteName: 'Sahyadri', presentStudents: '58', fees_collected: 182000 },
    leaveTypes: { casual: 3 },
  };
  expect(figureGroups(answer)).toEqual([
    {
      title: 'Sahyadri',
      figures: [
        { label: 'Present students', value: '58' },
        { label: 'Fees collected', value: '1.82 Lakhs' },
      ],
    },
    { title: 'Leave types', figures: [{ label: 'Casual', value: '3' }] },
  ]);
});
