import { textsIn } from '@/basics';

/** A record of the portal in which the fields of `blank` are texts, whatever it has sent for them. */
export const withTexts = <T extends object>(record: T, blank: Record<string, string>): T => {
  const texts = textsIn(record as Record<string, unknown>);
  return { ...record, ...Object.fromEntries(Object.keys(blank).map((name) => [name, texts[name] ?? ''])) };
};
