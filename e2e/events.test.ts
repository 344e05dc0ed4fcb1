/*
 * Joins two people over one ticket: a learner registers with an answer, pays at the gateway and
 * gets the ticket, then a faculty member scans it on another phone. The code for the scan is made
 * from the portal's own data, so the registration must have been stored before the door is opened.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { allEvents, participantOf } from '#portal/features/events/eventData';
import { ticketCode } from '#portal/features/events/events';
import { byId } from '#portal/lists';
import { enter, journey, openGateway, until } from './journey';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

async function openEvent(page: Page, title: string) {
  await page.getByRole('tab', { name: 'Modules' }).click();
  await button(page, /^Events/).click();
  await page.getByText(title).first().click();
}

journey('a learner registers and pays, and is let in once', async ({ page, portal, takeAnotherPhone }) => {
  await enter(page, 'learner');
  await openEvent(page, 'Photography Walk');
  await button(page, 'Register').click();
  await page.getByPlaceholder('Camera').fill('My phone');
  await button(page, 'Proceed to pay').click();
  await button(await openGateway(page, 'Easebuzz, tuition | Easebuzz', '19.99'), 'Pay').click();
  await until(page, 'Show Ticket');

  const event = byId(allEvents(portal.world), '905');
  const participant = event && participantOf(event, '4117');
  // Answers are kept under the id of their question, here 82.
  assert.deepEqual(participant?.answers, { 82: 'My phone' });

  // Besides failing early, this narrows the type, as the lookup may find nothing.
  assert(event);
  const door = await takeAnotherPhone();
  await enter(door, 'faculty');
  await openEvent(door, 'Photography Walk');
  await button(door, 'More').click();
  // Time stands still: what is typed before the menu has gone arrives as well.
  await door.clock.pauseAt(await door.evaluate('Date.now() + 1000'));
  await door.getByRole('menuitem', { name: 'Mark Attendance' }).click();
  const scan = async (code: string, answer: string) => {
    await door.getByPlaceholder('Type the code').fill(code);
    await door.keyboard.press('Enter');
    await door.getByText(answer).waitFor();
  };
  await scan(ticketCode(event, participant), 'Asha Kulkarni');
  // A code with the right event but invented other parts, such as `x-905-1-1`, must be refused.
  await scan(`x-${event.id}-1-1`, 'Invalid Ticket!');
  // This is the code that was let in two scans before.
  await scan(ticketCode(event, participant), 'This ticket has been used already.');
});
