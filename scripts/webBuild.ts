import { readdirSync, statSync } from 'node:fs';
import path from 'node:path';

const root = path.join(__dirname, '..');
const sources = ['src', 'index.html', 'index.web.ts', 'vite.config.ts', 'package-lock.json'];

const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;

function newest(file: string): number {
  if (!statSync(file).isDirectory()) return changed(file);
  return Math.max(changed(file), ...readdirSync(file).map((name) => newest(path.join(file, name))));
}

/** Whether what was built is missing or older than one of its sources. */
export const isOutdated = (built: string, from: string[]) =>
  from.some((source) => newest(path.join(root, source)) > changed(built));

export const isBuilt = (folder = 'dist/web') => !isOutdated(path.join(root, folder, 'index.html'), sources);

/** Builds the web application where that is missing or older than its sources, and answers with its folder. */
export async function webBuild(folder = 'dist/web'): Promise<string> {
  const outDir = path.join(root, folder);
  if (!isBuilt(folder)) {
    const { build } = await import('vite');
    await build({ root, logLevel: 'warn', build: { outDir } });
  }
  return outDir;
}
