import assert from 'node:assert/strict';
import { test } from 'node:test';
import { deviations } from '#portal/contract';
import { teaching } from '#portal/institute/teachingSessions';
import { balance } from '#portal/institute/transactions';
import type { Portal } from '#portal/portal';
import { startPortal } from '#portal/server';
import { writeDay } from '@/basics/dates';
import { webBuild } from '../scripts/webBuild';
import { missing, type Safari, startSafari } from './safari';

/** A class that goes on all day and is held at the portal's own address. */
function classToday(portal: Portal, address: string) {
  const lecture = teaching(portal.world).sessions.find(({ onlineClass }) => onlineClass);
  if (!lecture?.onlineClass) throw new Error('There is no online class.');
  Object.assign(lecture, { date: writeDay(new Date()), start: '00:00:00', end: '23:59:59' });
  lecture.onlineClass.link = `${address}?class`;
}

async function walk(safari: Safari, address: string) {
  await safari.open(address);
  await safari.press('Skip');
  await safari.type('User Name/Email Id', 'learner');
  await safari.type('Password', 'demo');
  await safari.press('Login');
  await safari.see('Hi Asha !');
  await safari.reload();
  await safari.see('Hi Asha !');

  // A picker that may not open throws, and the picture would never be asked for.
  await safari.run(`
    const { showPicker } = HTMLInputElement.prototype;
    HTMLInputElement.prototype.showPicker = function () {
      showPicker.call(this);
      window.pickerOf = this.accept;
    };`);
  await safari.press('Profile');
  await safari.press('Change photo');
  await safari.until('window.pickerOf === "image/*"');

  await safari.reload();
  await safari.press('Modules');
  await safari.press('Academic Planning');
  await safari.press('Details');
  await safari.press('Click to Join');
  await safari.goBeside();
  await safari.until('location.search === "?class"');
  await safari.closeWindow();
  await safari.goHome();

  await safari.press('Close');
  await safari.press('Back');
  await safari.press('Home');
  await safari.press('Pay Now');
  await safari.press('Pay', '[role=tab]');
  await safari.press('Pay Installment 2');
  await safari.press('Pay (₹ 18000/-)');
  await safari.press('RazorPay');
  await safari.goBeside();
  await safari.press('Pay');
  await safari.goHome();
  await safari.see('Transaction Successful.');
  await safari.press('Go Back');
  await safari.see('Pay Installment 3');
  await safari.back();
  await safari.see('Fee Structures');
  // Nobody presses again within the few milliseconds that the browser needs.
  await safari.until('history.state === "spare"');
  await safari.back();
  await safari.see('Hi Asha !');
}

/** The engine itself has crashed once in 45 starts. */
const tries = 2;

test('Safari keeps the session, opens pictures and classes at the first press, and pays', {
  skip: missing,
}, async () => {
  for (let turn = 1; turn <= tries; turn++) {
    const { portal, address, stop } = await startPortal({ port: 0, staticFolder: await webBuild() });
    classToday(portal, address);
    const safari = await startSafari();
    try {
      await walk(safari, address);
      assert.deepEqual(balance(portal.world), { taken: 1_800_000, booked: 1_800_000 });
      break;
    } catch (problem) {
      if (turn === tries) throw problem;
      console.log(`Safari's engine gets another try: ${problem}`);
    } finally {
      await safari.stop();
      await stop();
    }
  }
  assert.deepEqual(deviations.splice(0), []);
});
