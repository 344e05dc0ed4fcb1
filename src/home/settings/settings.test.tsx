/*
 * Drives the settings screen inside the whole app against a simulated portal, for learners,
 * parents and staff, and checks what is shown or said as well as what the store holds afterwards.
 * The portal's switches delay, refuse or replace an answer, or let tokens expire. Where the very
 * first answer has to go wrong, the portal is created and switched before the app opens. In the
 * test data the year 2025-26 has the id 11 and 2026-27 the id 12.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { clearNotices } from '@/basics';
import { go, goBack } from '@/navigation';
import { store } from '@/storage';
import { openApp, screen } from '@/testing/openApp';
import { choose, said } from '@/testing/press';

const semesters = 'GetLearnerGroupBatchDetails';
const update = 'UpdateStreamAndGroupAsDefaultForStudent';

/**
 * A choice is a button named after its label and current value, so finding this name also means
 * that the loading is over.
 */
const shown = (name: string) => screen.findByRole('button', { name });

test("a learner's year brings its semester; another one is chosen at the portal too", async () => {
  await openApp({ as: 'learner', at: 'StudentSettings' });
  await choose('Academic Year, 2026-27', '2025-26');
  await shown('Semester/Group, Computer Engineering - Semester 4');
  // Nobody has picked a semester yet: 51 and 502 come from the default that the portal lists for
  // 2025-26, and must stand both at the top level and in the learner's record.
  expect(store.now()).toMatchObject({
    acaYear: '11',
    academicYearText: '2025-26',
    stream_name: 'Computer Engineering',
    group_name: 'Semester 4',
    stream__id: '51',
    group__id: '502',
    studentData: { streamId: '51', groupId: '502' },
  });

  await choose(/^Semester/, 'Computer Engineering - Semester 3');
  await said('Stream Updated successfully!');
  expect(store.now()).toMatchObject({ group__id: '501', studentData: { groupId: '501' } });
  // Leaves the screen and opens it again with the notices cleared. The portal's default now equals
  // what the store holds, so keepDefault finds no news and the toast about the year must not
  // appear.
  act(() => void goBack());
  act(clearNotices);
  await act(() => go('StudentSettings'));
  await shown('Semester/Group, Computer Engineering - Semester 3');
  expect(screen.queryByText('Academic Year Updated successfully!')).toBeNull();
});

test('of two quick changes of the year the last one wins', async () => {
  const portal = await openApp({ as: 'learner', at: 'StudentSettings' });
  await shown('Semester/Group, Computer Engineering - Semester 5');
  // Slows just the next list, the one for 2025-26, so that it arrives after the list for 2026-27
  // has been asked for.
  portal.switches.once(semesters, { slow: 3000 });
  await choose(/^Academic Year/, '2025-26');
  await choose(/^Academic Year/, '2026-27');
  // Moves the clock past the delay of 3000 ms, so the late list has had its chance to do harm
  // before the checks.
  await act(async () => void (await jest.advanceTimersByTimeAsync(5000)));
  await shown('Semester/Group, Computer Engineering - Semester 5');
  // Choosing the year that is already in force must leave its semester in place.
  await choose(/^Academic Year/, '2026-27');
  expect(store.now()).toMatchObject({ acaYear: '12', group_name: 'Semester 5', group__id: '503' });
});

// The last column is the group id expected in the learner's record: a refusal leaves it at 503,
// Semester 5, while expired tokens don't keep the update from reaching 504, Semester 6.
test.each([
  ['refused', 'An error occurred while updating the stream.', '503'],
  ['expired', 'Stream Updated successfully!', '504'],
] as const)('an update that is %s ends in "%s"', async (outcome, text, recorded) => {
  const portal = await openApp({ as: 'learner', at: 'StudentSettings' });
  await shown('Semester/Group, Computer Engineering - Semester 5');
  if (outcome === 'expired') portal.switches.expireTokens();
  else portal.switches.once(update, 'refuse');
  await choose(/^Semester/, 'Computer Engineering - Semester 6');
  await said(text);
  // Looks at the record and not at `group__id`, which keepPicked has already changed before the
  // portal answers.
  expect(store.now().studentData?.groupId).toBe(recorded);
});

test('a year without semesters leaves none of the year before', async () => {
  const portal = createPortal();
  // An empty array is a valid answer: `Object.values([])` gives an empty list, in which no default
  // is found.
  portal.switches.once(semesters, { reply: { success: 'true', groupDetailsArray: [] } });
  await openApp({ as: 'learner', at: 'StudentSettings', portal });
  await screen.findByText('No Streams & Group Assigned.');
  const { stream_name, group_name, stream__id, group__id, studentData } = store.now();
  expect([stream_name, group_name, stream__id, group__id]).toEqual(['not assigned', 'not assigned', '', '']);
  expect(studentData).toMatchObject({ streamId: '', groupId: '' });
});

// In the second case `groupDetailsArray` is absent and `Object.values` throws on undefined. That
// failure has no `success` to show, which selects the general text instead of the one for a
// refusal.
test.each([
  ['is refused', 'refuse', 'Failed to update academic year, please try again.'],
  ["can't be read", { reply: { success: 'true' } }, 'An error occurred. Please try again.'],
] as const)('a list of semesters that %s can be asked for again', async (_, mishap, text) => {
  const portal = createPortal();
  portal.switches.once(semesters, mishap);
  await openApp({ as: 'learner', at: 'StudentSettings', portal });
  await said(text);
  // A failed list must not pass for an empty one.
  expect(screen.queryByText('No Streams & Group Assigned.')).toBeNull();
  fireEvent.press(await screen.findByText('Retry'));
  await shown('Semester/Group, Computer Engineering - Semester 5');
});

test("a parent's year holds for every screen, and the child gets the semester", async () => {
  const portal = await openApp({ as: 'parent', at: 'ParentSettings' });
  await choose('Academic Year, 2026-27', '2025-26');
  await choose('Semester/Group, Computer Engineering - Semester 4', 'Computer Engineering - Semester 3');
  await said('Stream Updated successfully!');
  expect(store.now()).toMatchObject({
    acaYear: '11',
    group__id: '501',
    ParentDeatils: { parentData: { AcaYearId: '11' } },
  });
  // Looks into the simulated portal itself, since the store alone would not prove that the pick
  // reached the child's record.
  expect(portal.world.learners[0]?.years[0]?.defaultGroupId).toBe('501');
});

/** Streams of the same name at two institutes; the first is not the one chosen. */
const streamList = [
  { Id: 7, iid: 34, Name: 'Sports', instituteShortName: 'VSHS', plStreamName: 'School' },
  { Id: 8, iid: 21, Name: 'Sports', instituteShortName: 'SIT', plStreamName: 'B.P.Ed' },
  { Id: 9, iid: 'NA', Name: 'Yoga', instituteShortName: 'null', plStreamName: 'Club' },
];

test("a staff member's stream is found by its id, brings its institute and spares newer tokens", async () => {
  await openApp({ as: 'faculty', at: 'Settings' });
  await act(() => store.update('facultyData', (record) => ({ ...record, streamList })));
  // No stored stream matches the list yet, so the choice shows its placeholder. Both streams are
  // called Sports, and only the id tells 8 from 7.
  await choose('Stream, Select Stream', 'Sports | SIT');
  await shown('Stream, Sports | SIT');
  // Renews a token between two choices; the second one rebuilds `facultyData` and must carry the
  // new token along.
  await act(() => store.update('facultyData', (record) => ({ ...record, sync_token: 'renewed' })));
  await choose('Stream, Sports | SIT', 'Sports | VSHS');
  await said('Stream Updated Successfully');
  expect(store.now()).toMatchObject({
    facultyStreamDetails: { streamId: 7, streamName: 'Sports', plStream: 'School', instituteId: 34 },
    facultyData: { sync_token: 'renewed', instituteId: 34, plStream: 'School', streamName: 'Sports' },
  });
  // An `iid` of "NA" doesn't count as filled, so the stream moves to 9 while the institute stays
  // at 34. The short name "null" is left out of the label for the same reason.
  await choose('Stream, Sports | VSHS', 'Yoga');
  expect(store.now()).toMatchObject({
    facultyStreamDetails: { streamId: 9 },
    facultyData: { instituteId: 34 },
  });
});

test("a staff member's year is one of the public list", async () => {
  await openApp({ as: 'faculty', at: 'Settings' });
  await choose('Academic Year, 2026-27', '2025-26');
  await said('Academic Year Updated Successfully');
  // Staff keep the year's label in `acaYearLabel`, where learners have `academicYearText`.
  expect(store.now()).toMatchObject({ acaYear: '11', acaYearLabel: '2025-26' });
});
