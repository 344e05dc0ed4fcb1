import { listIn } from './lists';
import { textIn } from './texts';

/** Links are kept as they were typed, with or without "https://"; nothing for what can't be an address. */
export function webAddress(link: unknown): string {
  const typed = textIn(link).trim();
  if (/^https?:\/\//i.test(typed)) return typed;
  return /^[^\s/:]+\.\p{L}/u.test(typed) ? `https://${typed}` : '';
}

/** Where a file lies: what follows a "?" may be a key, and another one in each answer. */
export const withoutKey = (address: unknown) => textIn(address).replace(/\?.*/s, '');

/** A file that was chosen on this device; one of the portal's has another address. */
export const isOnDevice = (address: unknown) => /^(blob:|file:\/\/|content:\/\/)/.test(textIn(address));

/** The names of all that was chosen on this device among some values. */
export function chosenIn(part: unknown, called = ''): string[] {
  if (typeof part === 'string') return isOnDevice(part) ? [called] : [];
  if (typeof part !== 'object' || part === null) return [];
  const { name } = part as { name?: unknown };
  return Object.entries(part).flatMap(([key, one]) => chosenIn(one, textIn(name) || key));
}

/** The name of the file in its address. */
export function nameInAddress(address: unknown): string {
  const name = withoutKey(address).split('/').pop() ?? '';
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** The address of a file in a folder of the portal, by the name that somebody gave it, such as "Plan #2.pdf". */
export function fileAddress(folder: unknown, name: unknown): string {
  const file = textIn(name);
  if (!file || /^https?:/.test(file)) return file;
  const path = textIn(folder);
  const between = !path || path.endsWith('/') || file.startsWith('/') ? '' : '/';
  return path + between + file.split('/').map(encodeURIComponent).join('/');
}

/** The files of a folder by their names, as they are shown. */
export const filesIn = (folder: unknown, names: unknown): { name: string; uri: string }[] =>
  listIn(names).flatMap((name) => {
    const uri = fileAddress(folder, name);
    return uri ? [{ name: textIn(name), uri }] : [];
  });
