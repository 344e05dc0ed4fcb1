import { listIn } from './lists';
import { textIn } from './texts';

/** Links are kept as they were typed, with or without "https://"; nothing for what can't be an address. */
export function webAddress(link: unknown): string {
  const typed = textIn(link).trim();
  if (/^https?:\/\//i.test(typed)) return typed;
  return /^[^\s/:]+\.[^\s/]/.test(typed) ? `https://${typed}` : '';
}

/** The name of the file in its address: what follows a "?" may be a key, and is no part of it. */
export function nameInAddress(address: unknown): string {
  const name = textIn(address).split(/[?#]/)[0]?.split('/').pop() ?? '';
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
