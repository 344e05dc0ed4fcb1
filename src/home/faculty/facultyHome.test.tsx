import { act, fireEvent } from '@testing-library/react-native';
import { createPortal } from '#portal/portal';
import { goToTab, navigationRef } from '@/navigation';
import { store } from '@/storage';
import { openApp, screen } from '@/testing/openApp';
import { pass } from '@/testing/press';
import { ranking } from './requests';

test('each return to the home brings the assigned streams and changes nothing else of the record', async () => {
  const { world, switches } = await openApp({ as: 'faculty' });
  await screen.findByText('Dr. Vikram Joshi');
  await pass(100);
  const before = store.now().facultyData;
  const streams = () => store.now().facultyData?.streamList.map(({ Id }) => Id);
  const [first, ...others] = streams() ?? [];

  world.faculty[0]?.streamIds.splice(0, 1);
  switches.once('getFacultyAssignedStreamList', 'fail');
  const leaveAndReturn = async () => {
    await act(() => goToTab('Profile'));
    await act(() => goToTab('Home'));
    await pass(100);
  };
  await leaveAndReturn();
  expect(streams()).toEqual([first, ...others]);
  await leaveAndReturn();
  expect(streams()).toEqual(others);
  expect({ ...store.now().facultyData, streamList: [] }).toEqual({ ...before, streamList: [] });
});

test('the planner opens on its lectures', async () => {
  await openApp({ as: 'faculty' });
  const [card] = await screen.findAllByRole('button', { name: 'Academic Planning' });
  fireEvent.press(card as never);
  await pass(500);
  await screen.findByRole('header', { name: 'Academic Planning' });
  expect(navigationRef.getCurrentRoute()?.name).toBe('Lectures');
});

test('a newer version is offered in the words for staff until it is put off', async () => {
  const portal = createPortal();
  portal.switches.build({ android: 999, ios: 999, instructormessage: 'For staff', updateds: ['A point'] });
  await openApp({ as: 'faculty', portal });
  await screen.findByText(/For staff/);
  screen.getByText(/A point/);
  fireEvent.press(screen.getByRole('button', { name: 'Remind Me Later' }));
  await pass(500);
  expect(Date.now() - Number(store.now().lastUpdate)).toBeLessThan(1000);
});

test.each([
  [
    ['a', 'b'],
    ['a', 'b'],
  ],
  [
    ['first', 'a', 'b'],
    ['a', 'b'],
  ],
  [
    ['a', 'b', 'c', 'd'],
    ['a', 'b', 'c', 'd'],
  ],
  [undefined, []],
])('of the rankers %j the home shows %j', (data, shown) => {
  expect(ranking({ data, rank: 2 })).toEqual({ rankers: shown, rank: 2 });
  // Who has no credits yet isn't ranked.
  expect(ranking({ data, rank: 0 }).rank).toBeUndefined();
});
