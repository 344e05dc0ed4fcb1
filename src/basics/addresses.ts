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
