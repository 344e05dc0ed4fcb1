import { act, screen } from '@testing-library/react-native';
import { library } from '#portal/features/library/libraryData';
import { createPortal } from '#portal/portal';
import { questions } from '@/basics';
import { go, goBack } from '@/navigation';
import { standInCamera } from '@/platform/codeCamera';
import { openApp, reopenApp, scrollToEnd, sent } from '@/testing/openApp';
import { choose, nameOf, pass, press, said } from '@/testing/press';

const action = 'addScannedResourceInStockVerification';
const see = (code: string) => act(async () => standInCamera.read([code]));
const back = () => act(async () => void goBack());

/** A count that goes on, with what a colleague has scanned into it. */
function countOfStock(...colleague: string[]) {
  const portal = createPortal();
  const { verifications } = library(portal.world);
  const count = {
    id: '72',
    instituteId: '21',
    name: 'Hall',
    startedBy: '340',
    started: portal.world.now(),
    lastVerifiedBy: '',
    inProcess: true,
    completed: false,
    scans: colleague.map((code) => ({
      code,
      by: '340',
      at: portal.world.now(),
      status: 'Verified' as const,
    })),
  };
  verifications.push(count);
  return { portal, count };
}

const openCount = () =>
  act(() => go('FacultyScannedResourceList', { uniqueId: '72', stockVerificationName: 'Hall' }));
const toScan = () =>
  screen.queryAllByRole('button', { name: /^Cross out/ }).map((button) => nameOf(button).slice(10));

const slow = { slow: 900 };

test('200 codes on a slow line: each counts once, and what has to be scanned again is exactly told', async () => {
  const codes = Array.from({ length: 200 }, (_, at) => String(10_001 + at));
  const { portal, count } = countOfStock('10010', '10150');
  const counted = () => count.scans.map(({ code }) => code).sort();
  const params = { uniqueId: '72', stockVerificationName: 'Hall' };
  await openApp({ as: 'faculty', at: 'FacultyScannedResourceList', params, portal });
  await press('Scan');
  await pass(100);
  for (const [mishap, times] of [
    [slow, 60],
    ['refuse', 3],
    ['lose', 5],
    [slow, 400],
  ] as const)
    portal.switches.once(action, mishap, times);
  for (const code of codes.slice(0, 120)) {
    await see(code);
    await pass(200);
    // The hand isn't steady, and labels lie side by side.
    await see(code);
  }
  await back();
  await press('Scan');
  await pass(100);
  // The last of before are still on their way.
  for (const code of codes.slice(118)) await see(code);
  await back();
  await screen.findByText(/^Checking/);
  portal.switches.offline();
  await said(/^10\d\d\d\. No answer came/);
  await pass(90_000);
  portal.switches.offline(false);
  const unanswered = ['10150'];
  expect(toScan()).toEqual(codes.filter((code) => !counted().includes(code) || unanswered.includes(code)));
  expect(toScan().length).toBeGreaterThan(50);

  await reopenApp();
  await openCount();
  await press('Send Again');
  await pass(30_000);
  expect(toScan()).toEqual([]);
  expect(counted()).toEqual(codes);
});

test('a count is completed once all answers are there, with what is missing in it by now', async () => {
  const { portal, count } = countOfStock();
  const params = { uniqueId: '72', stockVerificationName: 'Hall' };
  await openApp({ as: 'faculty', at: 'FacultyScannedResourceList', params, portal });
  await press('Scan');
  await pass(100);
  portal.switches.once(action, 'refuse', 2);
  portal.switches.once(action, slow);
  await see('another library');
  await see('10002');
  await screen.findByText('To scan again: another library, 10002');
  await see('10003');
  await back();
  await press('Complete');
  expect(questions.now()).toEqual([]);
  count.scans.push({ code: '10001', by: '340', at: portal.world.now(), status: 'Verified' });
  await screen.findByText(/Verified: 1, Newly Found: 1.* another library, 10002\./);
  await act(async () => questions.now()[0]?.answer(false));
  expect(count.completed).toBe(false);

  await press('Cross out another library');
  await press('Scan');
  await pass(100);
  await choose(/^Accssion Series/, 'SIT/BK');
  const reply = { success: 'true', status: 'failed', message: '10001 already scanned' };
  portal.switches.once(action, { reply });
  await see('10001');
  await screen.findByText(reply.message);
  await see('10002');
  await screen.findByText('10002 is verified.');
  await back();
  await screen.findByText('3 Entries');
  const withSeries = sent(portal, action).filter(({ selectedAccessionsKey }) => selectedAccessionsKey !== '');
  expect(withSeries.map(({ barcode_text }) => barcode_text)).toEqual(['10001', '10002']);
  expect(toScan()).toEqual([]);
});

test('while one scans, a long list is not read anew for each code', async () => {
  const { portal } = countOfStock(...Array.from({ length: 160 }, (_, at) => String(10_001 + at)));
  const params = { uniqueId: '72', stockVerificationName: 'Hall' };
  await openApp({ as: 'faculty', at: 'FacultyScannedResourceList', params, portal });
  // The keys of the old system's rows begin anew on each page.
  portal.switches.unkind();
  for (let page = 1; page < 9; page++) await scrollToEnd();
  await screen.findByText('Accession No: 10160');
  await screen.findByText('Accession No: 10001');
  await press('Scan');
  await pass(100);
  const before = portal.log.length;
  for (let at = 0; at < 20; at++) await see(String(10_170 + at));
  await back();
  await screen.findByText('180 Entries');
  await pass(5000);
  expect(portal.log.length - before).toBeLessThan(20 + 15);
});
