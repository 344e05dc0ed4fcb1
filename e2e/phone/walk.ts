/*
 * Walks through the application on a simulated phone of one system, against a portal in the same
 * process. The bundle is built once before the tests and shared by them, while signing in makes a
 * new portal and a new phone, so that tests can run side by side. Afterwards the portal's list of
 * deviations is emptied and must have been empty.
 */
import assert from 'node:assert/strict';
import { afterEach, before, describe, test } from 'node:test';
import { deviations } from '#portal/contract';
import { createPortal } from '#portal/portal';
import { writeDay } from '@/basics/dates';
import { phoneBuild } from '../../scripts/phoneBuild';
import type { Memory, Server } from './nativeModules';
import type { System } from './screen';
import { takePhone } from './user';

/** The portal refused nothing that the application sent. */
afterEach(() => assert.deepEqual(deviations.splice(0), []));

let bundle = '';

/**
 * Leaves the phone at rest on the home of the account. The server is handed back so that a second
 * phone can reach the same portal.
 */
async function enter(system: System, account: string, memory?: Memory) {
  const portal = createPortal();
  const server: Server = (request) => portal.fetch(request);
  const phone = takePhone(system, { bundle, server, memory });
  await phone.press('Skip');
  await phone.type('User Name/Email Id', account);
  await phone.type('Password', 'demo');
  await phone.press('Login');
  await phone.see('Hi ');
  // The greeting may stand before the home is complete, and the buttons are read right after this.
  await phone.rest();
  return { phone, portal, server };
}

/** What somebody does on a phone of the system, and what only that system does. */
export const walkOn = (system: System) =>
  describe(system, { concurrency: true, timeout: 600_000 }, () => {
    before(async () => {
      bundle = await phoneBuild(system);
    });

    for (const account of ['learner', 'faculty', 'parent']) {
      test(`everything that the ${account}'s home leads to opens`, async () => {
        const { phone } = await enter(system, account);
        // Read once, before the first press changes the view. The set drops double names, since a
        // press finds its button by name alone.
        for (const button of new Set(phone.buttons())) {
          await phone.press(button);
          assert.deepEqual(phone.problems(), [], button);
          // Other areas have a tab "Home" too.
          while (!phone.buttons().includes('Modules')) await phone.goBack();
          await phone.press('Home');
        }
      });
    }

    test('a request is sent with its days and a file, and taken back', async () => {
      const { phone, portal } = await enter(system, 'learner');
      const press = async (...buttons: string[]) => {
        for (const button of buttons) await phone.press(button);
      };
      await press('Academic Planning', 'Leave Request', 'Raise Request');
      // The calendar also draws the months beside the one in view, the next one last.
      await press('From Date, Select date', '15', 'To Date, Select date', '16');
      await press('Leave Type, Select', 'Medical leave', 'Add Attachment', 'Raise Request');
      await phone.see('Leave request has been sent successfully.');
      const today = new Date();
      // The press on "15" takes the last one drawn, that of the next month. In December, month 12
      // rolls over into January of the next year.
      const day = (date: number) => writeDay(new Date(today.getFullYear(), today.getMonth() + 1, date));
      const { payload, files } = portal.log.findLast((entry) => entry.files.length > 0) ?? assert.fail();
      assert.deepEqual([payload.fromDate, payload.toDate], [day(15), day(16)]);
      assert.deepEqual(
        files.map(({ name, type }) => [name, type]),
        [['note.pdf', 'application/pdf']],
      );

      const request =
        phone.buttons().find((name) => name.startsWith('Medical leave Pending')) ?? assert.fail();
      await press(request, 'More', 'Delete');
      await phone.see('Do you want to delete this leave request?');
      // The first "Delete" only brings up the question; this one is inside its dialog.
      await press('Delete');
      await phone.see('Leave request has been deleted successfully.');
      assert.deepEqual(phone.problems(), []);
    });

    if (system === 'ios')
      test('a push message on a locked phone leaves its user signed in', async () => {
        const memory: Memory = { texts: new Map(), secrets: new Map() };
        // Signing in here fills the memory with which the second phone starts.
        const { server } = await enter('ios', 'learner', memory);
        const phone = takePhone('ios', { bundle, server, memory, locked: true });
        // Lets the application meet the locked secrets before the phone is opened. If it took
        // their refusal for a missing login, the greeting wouldn't come.
        await phone.rest();
        phone.open();
        await phone.see('Hi ');
      });
  });
