import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

const texts = new Map<string, { file: string; text: string }[]>();

function readTexts(folder: string) {
  const root = path.join(__dirname, folder);
  return readdirSync(root, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map((file) => path.join(root, file))
    .map((file) => ({ file, text: readFileSync(file, 'utf8') }));
}

/**
 * What the files of a folder say about a script: each exports it under its own name. Only files that name the script are
 * run, so that a test doesn't wait for the features of others.
 */
export function foundFor<T>(folder: string, script: string): T[] {
  const files = texts.get(folder) ?? readTexts(folder);
  texts.set(folder, files);
  return files
    .filter(({ text }) => text.includes(`'${script}'`))
    .flatMap(({ file }) => require(file)[path.parse(file).name]?.[script] ?? []);
}
