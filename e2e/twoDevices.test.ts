import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { trips } from '#portal/features/transport/transportData';
import { teaching } from '#portal/institute/teachingSessions';
import { day } from '#portal/text';
import { enter, journey } from './journey';

const tap = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click();
const flip = (page: Page, name: string) => page.getByRole('switch', { name, exact: true }).click();

async function openModule(page: Page, user: string, module: RegExp) {
  await enter(page, user);
  await page.getByRole('tab', { name: 'Modules' }).click();
  await tap(page, module);
}

journey('two teachers save one class at the same moment, and the marks of both stay', async (walk) => {
  const { page: first, portal } = walk;
  const lecture = teaching(portal.world).sessions.find(({ onlineClass }) => onlineClass);
  assert(lecture);
  Object.assign(lecture, { date: day(portal.world.now()), start: '00:00:00', end: '23:59:00' });
  const second = await walk.takeAnotherPhone();
  for (const page of [first, second]) {
    await openModule(page, 'faculty', /^Academic Planning/);
    await tap(page, /^More, Database Management Systems/);
    await page.getByRole('menuitem', { name: 'Update Attendance' }).click();
  }
  await flip(first, 'Asha Kulkarni');
  await flip(second, 'Rohan Deshmukh');

  // The second has read the class before the first saves it, and writes after that.
  let isSaved = () => {};
  const saved = new Promise<void>((resolve) => {
    isSaved = resolve;
  });
  let isRead = () => {};
  const read = new Promise<void>((resolve) => {
    isRead = resolve;
  });
  await second.route('**/sessions/sessions.php', async (route) => {
    const response = await route.fetch();
    isRead();
    await saved;
    await route.fulfill({ response });
  });
  await tap(second, 'Update Attendance');
  await read;
  await tap(first, 'Update Attendance');
  await first.getByText('Attendance Updated Successfully!').waitFor();
  assert(lecture.absentIds?.includes('4117'));
  isSaved();
  await second.getByText('Attendance Updated Successfully!').waitFor();
  assert(!lecture.absentIds?.includes('4117'));

  await first.clock.fastForward(10_000);
  await first.getByText(/Asha Kulkarni: absent/).waitFor();
  const done = first.getByText('Attendance Updated Successfully!');
  await done.waitFor({ state: 'hidden' });
  await tap(first, 'Save Again');
  await done.waitFor();
  for (const id of ['4117', '4118']) assert(lecture.absentIds?.includes(id));
});

journey('driver and assistant mark one trip, and the missing child stays missing', async (walk) => {
  const { page: assistant, portal } = walk;
  const trip = trips(portal.world).find((one) => one.day === day(portal.world.now()));
  const driver = await walk.takeAnotherPhone();
  for (const [page, user] of [
    [assistant, 'faculty'],
    [driver, 'prakash'],
  ] as const) {
    await openModule(page, user, /^Transport/);
    await page.getByRole('tab', { name: 'Driver Trips' }).click();
    await tap(page, /Kothrud - Campus/);
    await flip(page, 'All on board');
  }
  await flip(assistant, 'Rohan Deshmukh on board');
  await tap(driver, 'Save');
  await driver.getByText('Passenger attendance updated successfully.').waitFor();
  assert.deepEqual(trip?.absent, ['All Passenger Present']);
  await tap(assistant, 'Save');
  await assistant.getByText('Passenger attendance updated successfully.').waitFor();
  assert.deepEqual(trip?.absent, ['4118']);
});
