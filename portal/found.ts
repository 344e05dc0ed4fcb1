import { readdirSync } from 'node:fs';
import path from 'node:path';

/** What the files of a folder export under their own names; others hold data for their neighbours. */
export function exportsOf<T>(folder: string) {
  const root = path.join(__dirname, folder);
  return readdirSync(root, { recursive: true, encoding: 'utf8' }).flatMap((file) => {
    const name = path.parse(file).name;
    if (!file.endsWith('.ts') || name.includes('.')) return [];
    const value: T | undefined = require(path.join(root, file))[name];
    return value ? [{ name: file, value }] : [];
  });
}
