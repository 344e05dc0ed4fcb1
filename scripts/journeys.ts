// Walks the journeys of e2e/ in a real browser: npm run journeys [part of a file's name ...]
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { webBuild } from './webBuild';

const folder = path.join(__dirname, '..', 'e2e');

async function walk(wanted: string[]) {
  await webBuild();
  const files = readdirSync(folder)
    .filter((name) => name.endsWith('.test.ts'))
    .filter((name) => !wanted.length || wanted.some((part) => name.includes(part)))
    .map((name) => path.join(folder, name));
  if (!files.length) throw new Error('No journey has such a name.');
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', '--test', ...files], {
    stdio: 'inherit',
  });
  process.exitCode = status ?? 1;
}

walk(process.argv.slice(2)).catch((error) => {
  console.error(error);
  process.exitCode = 1;
});
