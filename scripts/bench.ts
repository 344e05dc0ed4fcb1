// Measures the start, long lists and the marking of a large class on a slow phone: npm run bench
import path from 'node:path';
import type { Browser, Locator } from 'playwright-core';
import { allCourses, newCourse } from '#portal/features/courses/courseData';
import { studentsOf } from '#portal/institute/roll';
import { teaching } from '#portal/institute/teachingSessions';
import { startPortal } from '#portal/server';
import { phone, startChromium } from './chromium';
import { webBuild } from './webBuild';

const root = path.join(__dirname, '..');
/**
 * An odd number, so the median is a time that was really measured: the fifth of nine.
 */
const runs = 9;
const slowdown = 4;

/**
 * Sorts the given array in place. An even count gives the upper of the two middle values, and an
 * empty array gives 0.
 */
const median = (values: number[]) => values.sort((one, other) => one - other)[values.length >> 1] ?? 0;

/** Builds a page of scripts/bench/ like the application itself. */
async function benchPage(name: string) {
  const outDir = path.join(root, 'dist', 'bench', name);
  const { build } = await import('vite');
  await build({
    root: path.join(root, 'scripts', 'bench', name),
    configFile: path.join(root, 'vite.config.ts'),
    logLevel: 'warn',
    build: { outDir, emptyOutDir: true },
  });
  // Port 0 lets the system choose a free one, so several portals can run side by side; callers
  // take the address from the result.
  return startPortal({ port: 0, staticFolder: outDir });
}

declare global {
  interface Window {
    /** When the page had drawn itself; the logo of `index.html` is there long before. */
    drawn: Promise<number>;
  }
}

/**
 * Runs inside the page before the page's own scripts, so it can use nothing from this module. The
 * promise keeps its first value: later changes of the document call `resolve` again without
 * effect.
 */
function followDrawing() {
  window.drawn = new Promise((resolve) => {
    new MutationObserver(() => {
      if (document.querySelector('#root > :not(#start)'))
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
    }).observe(document, { childList: true, subtree: true });
  });
}

async function openSlowly(browser: Browser, address: string) {
  // A fresh context has an empty cache, so each start fetches the code anew.
  const context = await browser.newContext(phone);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // The slowdown and the script must both be in place before `goto`, or the start would be
  // measured at full speed and without `window.drawn`.
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  await page.addInitScript(followDrawing);
  await page.goto(address);
  return { page, close: () => context.close() };
}

/** Milliseconds until something is seen and until the page has drawn itself; the bytes of code that came over the network. */
async function start(browser: Browser, address: string) {
  const { page, close } = await openSlowly(browser, address);
  const drawn = await page.evaluate(() => window.drawn);
  await page.waitForLoadState('networkidle');
  const seen = await page.evaluate(
    () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? Number.NaN,
  );
  // Counted after the network has fallen silent, so that scripts loaded late are included.
  // `encodedBodySize` is the size before unpacking, that is, as compressed.
  const code = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => name.endsWith('.js'))
      .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).encodedBodySize, 0),
  );
  await close();
  return { seen, drawn, code };
}

/** How many elements a list draws at its top, and after it was scrolled. */
async function elements(browser: Browser, address: string, rows: number) {
  const { page, close } = await openSlowly(browser, `${address}?rows=${rows}`);
  await page.getByText('Row 5', { exact: true }).waitFor();
  const count = () => page.locator('#root *').count();
  const atTop = await count();
  await page.mouse.move(100, 400);
  // Five turns of 600 make 3000 pixels, after which row 100 has to exist. It need only be
  // attached, since it may lie outside the visible part.
  for (let turn = 0; turn < 5; turn++) await page.mouse.wheel(0, 600);
  await page.getByText('Row 100', { exact: true }).waitFor({ state: 'attached' });
  const scrolled = await count();
  await close();
  return `${atTop}, scrolled ${scrolled}`;
}

/** Milliseconds from a tap on a student of a large class until the mark is drawn. */
async function marking(browser: Browser) {
  process.env.EXPO_PUBLIC_DEVELOPER = '1';
  const { address, portal } = await startPortal({ port: 0, staticFolder: await webBuild('dist/look') });
  const lecture = teaching(portal.world).sessions.find(({ id }) => id === '9009');
  const students = studentsOf(portal.world, '12', '503');
  const [example] = students;
  if (!lecture || !example) throw new Error('There is no class to mark.');
  // Fills the class up to 300 with copies of its first student. The id follows the growing length,
  // so the copies differ from each other: with 40 students the first copy gets 6040.
  while (students.length < 300) students.push({ ...example, id: String(6000 + students.length) });

  const { page, close } = await openSlowly(browser, address);
  await page.waitForFunction('window.developer');
  const course = {
    streamId: '12',
    semesterId: '503',
    subjectId: '7101',
    subjectChoice: 'regular',
    batchId: 0,
  };
  const item = { sessionId: lecture.id, date: lecture.date, selectedStudents: 'all', course };
  // The item is written into the script as JSON, which is also a valid JavaScript literal.
  await page.evaluate(`developer.open('faculty', 'UpdateAttendence', { item: ${JSON.stringify(item)} })`);
  await page.getByText(/^\d+ present/).waitFor();
  await page.getByText('Update Attendance').waitFor();
  const student = page.getByRole('switch').nth(3);
  const times: number[] = [];
  for (let run = 0; run < runs; run++) {
    // The clock is read inside the page, so the messages between this script and the browser don't
    // count. Each run clicks the same row.
    times.push(
      await student.evaluate(async (row: HTMLElement) => {
        const before = performance.now();
        row.click();
        await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
        return performance.now() - before;
      }),
    );
  }
  await close();
  return Math.round(median(times));
}

/** Milliseconds from each letter until it is drawn. */
const typing = (field: Locator, text: string) =>
  field.evaluate(async (input: HTMLInputElement, letters) => {
    // React puts its own `value` property on the input to remember what it last saw. Setting
    // through the prototype goes round that, so the event below counts as a change; a plain
    // assignment would be ignored.
    const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set;
    const times: number[] = [];
    for (let length = 1; length <= letters.length; length++) {
      const before = performance.now();
      // Sets a longer beginning each time, "C", "Co", "Cou", so there is one measurement for each
      // letter.
      setValue?.call(input, letters.slice(0, length));
      input.dispatchEvent(new Event('input', { bubbles: true }));
      await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
      times.push(performance.now() - before);
    }
    return times;
  }, text);

/** How smoothly the learners' catalogue scrolls once all its courses are there, and how fast it takes a search. */
async function catalogue(browser: Browser, count: number) {
  const { address, portal } = await startPortal({ port: 0, staticFolder: await webBuild('dist/look') });
  const courses = allCourses(portal.world);
  const [example] = courses;
  if (!example) throw new Error('There is no course.');
  while (courses.length < count) {
    const id = String(20_000 + courses.length);
    // Titles count on from the length, so the last one pushed is "Course 2000" when `count` is
    // 2000, and the scrolling below can wait for it. The copies get an empty list of enrolments of
    // their own instead of sharing the example's.
    courses.push(newCourse({ ...example, id, title: `Course ${courses.length + 1}`, enrolments: [] }));
  }
  const { page, close } = await openSlowly(browser, address);
  await page.waitForFunction('window.developer');
  await page.evaluate(`developer.open('learner', 'DashboardLearnerScreen')`);
  const search = page.getByPlaceholder('Search by course name');
  await search.waitFor();
  await page.mouse.move(100, 400);
  const last = page.getByText(`Course ${count}`, { exact: true });
  // Scrolls on until the last course is drawn, so that loading more courses doesn't disturb the
  // measurement that follows.
  while ((await last.count()) === 0) await page.mouse.wheel(0, 1000);

  // As fast as a finger throws it, for three seconds.
  const frames = await page.evaluate(async () => {
    // The list is recognised by its position: after the scrolling above it stands more than 5000
    // pixels down.
    const list = [...document.querySelectorAll('*')].find(({ scrollTop }) => scrollTop > 5000);
    const times: number[] = [];
    let before = await new Promise<number>(requestAnimationFrame);
    const end = before + 3000;
    while (before < end) {
      const now = await new Promise<number>(requestAnimationFrame);
      times.push(now - before);
      // Three pixels upwards for each millisecond passed: 48 after a frame of 16 ms, 96 after one
      // of 32. Late frames thus don't slow the movement.
      list?.scrollBy(0, -3 * (now - before));
      before = now;
    }
    list?.scrollTo(0, 0);
    return times.sort((one, other) => one - other);
  });
  await search.waitFor();
  const letters = await typing(search, 'Course 1500');
  await page.getByText('Course 1500', { exact: true }).waitFor();
  await close();
  // The times came back sorted, so this is the 95th percentile: of 180 frames, the one at index
  // 171.
  const most = frames[Math.floor(frames.length * 0.95)] ?? 0;
  return `95% of the frames within ${Math.round(most)} ms, a letter typed ${Math.round(median(letters))} ms`;
}

async function bench() {
  const app = await startPortal({ port: 0, staticFolder: await webBuild() });
  const bare = await benchPage('bare');
  const list = await benchPage('list');
  const browser = await startChromium();

  const times: Record<'logo' | 'app' | 'bare', number[]> = { logo: [], app: [], bare: [] };
  let code = 0;
  for (let run = 0; run < runs; run++) {
    // The bare page and the application take turns, so a machine that grows slower or faster
    // during the runs affects both alike.
    times.bare.push((await start(browser, bare.address)).drawn);
    const started = await start(browser, app.address);
    times.logo.push(started.seen);
    times.app.push(started.drawn);
    code = started.code;
  }
  const [appTime, bareTime] = [median(times.app), median(times.bare)];
  console.log(`Processor slowed ${slowdown} times, medians of ${runs} runs`);
  console.log(`logo drawn              ${Math.round(median(times.logo))} ms`);
  console.log(`first screen drawn      ${Math.round(appTime)} ms`);
  console.log(
    `bare React Native page  ${Math.round(bareTime)} ms, so ${(appTime / bareTime).toFixed(2)} times`,
  );
  console.log(`code of the start-up    ${Math.round(code / 1024)} KB compressed`);
  for (const rows of [500, 5000])
    console.log(
      `elements of ${String(rows).padStart(4)} rows   ${await elements(browser, list.address, rows)}`,
    );

  console.log(`mark one of 300         ${await marking(browser)} ms`);
  console.log(`scroll 2000 courses     ${await catalogue(browser, 2000)}`);

  await browser.close();
  // Nothing here closes the portals, and their open servers would keep the process alive.
  process.exit();
}

bench().catch((error) => {
  console.error(error);
  process.exit(1);
});
