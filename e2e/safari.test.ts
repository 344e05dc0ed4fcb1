import assert from 'node:assert/strict';
import { test } from 'node:test';
import { deviations } from '#portal/contract';
import { admissionForms } from '#portal/features/admission/admissionData';
import { library } from '#portal/features/library/libraryData';
import { teaching } from '#portal/institute/teachingSessions';
import { balance } from '#portal/institute/transactions';
import { byId } from '#portal/lists';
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

async function signIn(safari: Safari, address: string) {
  await safari.open(address);
  await safari.press('Skip');
  await safari.type('User Name/Email Id', 'learner');
  await safari.type('Password', 'demo');
  await safari.press('Login');
  await safari.see('Hi Asha !');
}

async function walk(safari: Safari, address: string) {
  await signIn(safari, address);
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
  await safari.see('Happy with the App ?');
  await safari.press('Close');
  await safari.back();
  await safari.see('Fee Structures');
  // Nobody presses again within the few milliseconds that the browser needs.
  await safari.until('history.state === "spare"');
  await safari.back();
  await safari.see('Hi Asha !');
}

const backspace = '\uE003';

async function apply(safari: Safari, address: string) {
  await safari.goNarrow();
  await signIn(safari, address);
  await safari.press('Modules');
  await safari.press('Training and Placement');
  await safari.press('Opening');
  await safari.press('Junior Developer');
  await safari.type('Why this company?', 'I like what you build.');
  await safari.press('Free from, Select date');
  await safari.press('20');
  await safari.press('Apply');
  await safari.see('You have applied successfully.');
  await safari.see('Add Opening');
  await safari.press('Back');
  await safari.see('Hey, Asha !');
  await safari.press('Back');
  await safari.press('Admission');
  await safari.press('View Application');
  await safari.type('Mobile number', backspace.repeat(10));
  for (const page of [2, 3, 4]) {
    await safari.press('Next');
    await safari.see(`${page} of 4 Sections`);
  }
  await safari.press('Submit');
  await safari.see('Form Submitted Successfully');
}

async function read(safari: Safari, address: string) {
  await safari.goNarrow();
  await signIn(safari, address);
  await safari.press('Modules');
  await safari.press('Library (ILMS)');
  await safari.press('e-Resources');
  await safari.press('Operating Systems, Lecture 1');
  await safari.until('document.querySelector("canvas")?.width > 0');
}

/** The engine itself has crashed once in 45 starts. */
const tries = 2;

const journey = (name: string, way: typeof walk, check: (portal: Portal) => void) =>
  test(name, { skip: missing }, async () => {
    for (let turn = 1; turn <= tries; turn++) {
      const { portal, address, stop } = await startPortal({ port: 0, staticFolder: await webBuild() });
      classToday(portal, address);
      const safari = await startSafari();
      try {
        await way(safari, address);
        check(portal);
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

journey('Safari keeps the session, opens pictures and classes at the first press, and pays', walk, (portal) =>
  assert.deepEqual(balance(portal.world), { taken: 1_800_000, booked: 1_800_000 }),
);

journey(
  'on a small phone with Safari a learner applies for a job and hands in an admission form',
  apply,
  ({ world }) => {
    const form = byId(admissionForms(world), '63');
    assert.equal(form?.status, 'Submit');
    assert.ok(!form.answers?.[903]);
  },
);

journey(
  'on a small phone with Safari a learner reads a document whose address holds a key',
  read,
  ({ world }) => assert.deepEqual(library(world).eResources[0]?.viewers, ['4117']),
);
