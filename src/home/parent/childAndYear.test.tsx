import { act, waitFor } from '@testing-library/react-native';
import { createPortal, type Portal } from '#portal/portal';
import type { Mishap } from '#portal/switches';
import { go, goToTab } from '@/navigation';
import { keyValue } from '@/platform/keyValue';
import { store } from '@/storage';
import { openApp, screen } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { childRecord } from './requests';

async function openProfile() {
  const portal = await openApp({ as: 'parent' });
  await act(() => goToTab('Profile'));
  return portal;
}

async function choose(child: string) {
  await press('Asha Kulkarni');
  await press(child, 'radio');
}

/** What the last request for an action carried. */
const named = (portal: Portal, action: string) =>
  portal.log.findLast((one) => one.action === action)?.payload;

test('the second child and another year go with every request, and stay on the device', async () => {
  const portal = await openProfile();
  await choose('Nikhil Kulkarni');
  await screen.findByText('nikhil.kulkarni@sahyadri.example');
  await press(/^Academic Year/);
  await press('2025-26', 'option');
  await waitFor(() => expect(store.now().studentDetails).toMatchObject({ studentFirstName: 'Nikhil' }));

  await act(() => go('ResultAnalysisForParent'));
  await press(/Foundation Course/);
  await press(/Workshop Practice/);
  await screen.findByText('17/20');
  await act(() => go('FeedbackForParent'));
  await screen.findByText('The year as a whole');
  const nikhil = { studentId: '4302', iid: '21' };
  expect(named(portal, 'getLearnerYearStreamGroupList')).toEqual({ ...nikhil, yearId: '11' });
  expect(named(portal, 'getResultAnalysisStudentAssignedExamDetails')).toMatchObject({
    studentId: '4302',
    acayear: '11',
  });
  expect(named(portal, 'getParentAssignedFeedbackList')).toMatchObject({
    parent_id: '8802',
    iid: '21',
    aca_yr: '11',
  });
  expect(named(portal, 'getParentAppDashboardCount')).toEqual({ ...nikhil, parentId: '8802' });

  const device = await keyValue.readAll();
  expect(JSON.parse(device.ParentDeatils ?? '').parentData).toMatchObject({ ...nikhil, AcaYearId: '11' });
  expect(device).toMatchObject({ acaYear: '11', academicYearText: '2025-26' });
});

test.each<Mishap>(['refuse', { reply: { success: 'true', status: 'fail', data: {}, sortedIdArray: [] } }])(
  'a child at another institute comes with the year of the same name there, or not at all: %j',
  async (mishap) => {
    const portal = await openProfile();
    await waitFor(() => expect(store.now().acaYear).toBe('12'));
    portal.switches.once('GetAcademicYearListObject', mishap);
    await choose('Tara Kulkarni');
    await screen.findByText('Something went wrong. Please try again after some time.');
    expect(store.now()).toMatchObject({
      acaYear: '12',
      ParentDeatils: { parentData: { studentId: '4117', iid: '21' } },
    });

    await choose('Tara Kulkarni');
    await screen.findByText('tara.kulkarni@sahyadri.example');
    expect(store.now()).toMatchObject({
      acaYear: '32',
      ParentDeatils: { parentData: { studentId: '7045', parentId: '9310', iid: '34', AcaYearId: '32' } },
    });
    await act(() => goToTab('Home'));
    await screen.findByText('Vidya Sagar High School');
  },
);

test('the home names the child and the year from the first sign-in, and a put-off update stays away', async () => {
  const portal = createPortal();
  portal.switches.build({ android: 300, updateds: ['Results in one tap'] });
  await openApp({ as: 'parent', portal });
  await screen.findByText('Asha Kulkarni');
  await screen.findByText('2026-27');
  await screen.findByText('Change Child');
  await screen.findByText(/Results in one tap/);
  await press('Remind Me Later');
  expect(Number(store.now().lastUpdate)).toBeCloseTo(Date.now(), -4);
});

test('payments never carry the name of the child before, and get that of the new one as soon as it can be had', async () => {
  const portal = await openProfile();
  await waitFor(() => expect(store.now().studentDetails).toMatchObject({ studentFirstName: 'Asha' }));
  portal.switches.once('getStudentDetailsBasedOnParentId', 'refuse');
  await choose('Nikhil Kulkarni');
  await pass(1000);
  expect(Object.values(store.now().studentDetails ?? {}).join('')).toBe('');
  await act(() => goToTab('Home'));
  await waitFor(() => expect(store.now().studentDetails).toMatchObject({ studentFirstName: 'Nikhil' }));
});

test.each([
  { chosen: 95, name: 'second' },
  { chosen: '812', name: 'first' },
  { chosen: undefined, name: 'second' },
  { chosen: 7, name: undefined },
])('among the records of two children, $chosen is $name', ({ chosen, name }) => {
  const reply = { data: { 812: { studentFirstName: 'first' }, 95: { studentFirstName: 'second' } } };
  expect(childRecord(reply, chosen).studentFirstName).toBe(name);
});
