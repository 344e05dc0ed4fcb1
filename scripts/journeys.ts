// Walks the journeys of e2e/: npm run journeys [part of a file's name ...]
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';
import { startChromium } from './chromium';
import { phoneBuild } from './phoneBuild';
import { webBuild } from './webBuild';

// Where the institutes are; the browser takes it from here as well.
process.env.TZ = 'Asia/Kolkata';

const folder = path.join(__dirname, '..', 'e2e');

/** These take longest: started last, all others would have to wait for them. */
const longest = ['safari', 'phoneAndroid', 'phoneIos', 'payments', 'access'].map((name) => `${name}.test.ts`);

async function walk(wanted: string[]) {
  const names = readdirSync(folder)
    .filter((name) => name.endsWith('.test.ts'))
    .filter((name) => !wanted.length || wanted.some((part) => name.includes(part)));
  if (!names.length) throw new Error('No journey has such a name.');
  const inOrder = [
    ...longest.filter((name) => names.includes(name)),
    ...names.filter((name) => !longest.includes(name)),
  ];
  // The files run side by side once all that they share is there.
  await Promise.all([
    webBuild(),
    names.includes('phoneAndroid.test.ts') && phoneBuild('android'),
    names.includes('phoneIos.test.ts') && phoneBuild('ios'),
    startChromium().then((browser) => browser.close()),
  ]);
  run({ files: inOrder.map((name) => path.join(folder, name)), concurrency: true, forceExit: true })
    .on('test:fail', () => {
      process.exitCode = 1;
    })
    .compose(new spec())
    .pipe(process.stdout);
}

walk(process.argv.slice(2)).catch((error) => {
  console.error(error);
  process.exitCode = 1;
});
