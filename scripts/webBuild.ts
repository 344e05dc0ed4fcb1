import { readdirSync, statSync } from 'node:fs';
import path from 'node:path';

const root = path.join(__dirname, '..');
const sources = ['src', 'index.html', 'index.web.ts', 'vite.config.ts', 'package-lock.json'];

const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;

function newest(file: string): number {
  if (!statSync(file).isDirectory()) return changed(file);
  return Math.max(changed(file), ...readdirSync(file).map((name) => newest(path.join(file, name))));
}

/** Builds the web application where that is missing or older than its sources, and answers with its folder. */
export async function webBuild(folder = 'dist/web'): Promise<string> {
  const outDir = path.join(root, folder);
  const builtAt = changed(path.join(outDir, 'index.html'));
  if (sources.some((source) => newest(path.join(root, source)) > builtAt)) {
    const { build } = await import('vite');
    await build({ root, logLevel: 'warn', build: { outDir } });
  }
  return outDir;
}
