// Walks the journeys of e2e/: npm run journeys [part of a file's name ...]
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { startChromium } from './chromium';
import { webBuild } from './webBuild';

const folder = path.join(__dirname, '..', 'e2e');

async function walk(wanted: string[]) {
  const files = readdirSync(folder)
    .filter((name) => name.endsWith('.test.ts'))
    .filter((name) => !wanted.length || wanted.some((part) => name.includes(part)))
    .map((name) => path.join(folder, name));
  if (!files.length) throw new Error('No journey has such a name.');
  // The application is built and the browser unpacked before the files run side by side.
  await webBuild();
  await (await startChromium()).close();
  const options = ['--import', 'tsx', '--test', '--test-force-exit'];
  // Where the institutes are; the browser takes it from here as well.
  const env = { ...process.env, TZ: 'Asia/Kolkata' };
  const { status } = spawnSync(process.execPath, [...options, ...files], { stdio: 'inherit', env });
  process.exitCode = status ?? 1;
}

walk(process.argv.slice(2)).catch((error) => {
  console.error(error);
  process.exitCode = 1;
});
