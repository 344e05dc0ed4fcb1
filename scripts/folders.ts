// Keeps the folders of `src` in the order that ARCHITECTURE.md describes; part of `npm run check`.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** From the bottom up: each uses only those before it. */
const shared = [
  ...['images', 'platform', 'basics', 'storage', 'api', 'components', 'navigation'],
  ...['institute', 'account', 'notifications', 'rating', 'payments'],
];
// Every folder that isn't named is a feature: it stands here, and knows no other one.
const above = ['home', 'app'];

/** Everywhere else what this folder makes of the package is used. */
const wrapped: Record<string, string> = {
  'react-native-paper': 'components',
  'react-native-paper-dates': 'components',
  '@expo/vector-icons': 'components',
};

/** Folders without an `index.ts`, and the lists of screens, which name each one's file. */
const open = /^@\/(platform|images)\//;
const listsOfScreens = /^app\/(all|feature)Routes\.ts$/;

function placeOf(folder: string) {
  if (shared.includes(folder)) return shared.indexOf(folder);
  return shared.length + 1 + above.indexOf(folder);
}

function fault(file: string, used: string): string | undefined {
  const [own = ''] = file.split('/');
  const wrapper = Object.entries(wrapped).find(([name]) => used === name || used.startsWith(`${name}/`))?.[1];
  if (wrapper && wrapper !== own) return `is used through @/${wrapper}`;
  const path = used.startsWith('.') ? join(file, '..', used) : used.startsWith('@/') && used.slice(2);
  const [folder = ''] = path ? path.split('/') : [own];
  if (folder === own) return undefined;
  if (placeOf(folder) >= placeOf(own)) return `isn't for ${own}: ARCHITECTURE.md tells what to do`;
  if (used === `@/${folder}` || open.test(used) || listsOfScreens.test(file)) return undefined;
  return `is used through what @/${folder} exports`;
}

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
  (file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$|^testing\//.test(file),
);
const faults = files.flatMap((file) => {
  const code = readFileSync(join('src', file), 'utf8');
  return [...code.matchAll(/\b(?:from|import|import\()\s*'([^']+)'/g)].flatMap(([, used = '']) => {
    const found = fault(file, used);
    return found ? [`src/${file}: ${used} ${found}.`] : [];
  });
});
if (faults.length > 0) {
  console.error(faults.join('\n'));
  process.exitCode = 1;
}
