import { listIn, textIn } from '@/basics';

/** JSON as what it says, anything else as it is. */
function opened(stored: unknown): unknown {
  if (typeof stored !== 'string') return stored;
  try {
    const read: unknown = JSON.parse(stored);
    return typeof read === 'object' || typeof read === 'string' ? read : stored;
  } catch {
    return stored;
  }
}

/**
 * What was put together or filled in as a record, such as the cells of a grid: stored as such, as its JSON, or as a list
 * where its keys are numbers. Whatever else it is counts as empty.
 */
// biome-ignore lint/suspicious/noExplicitAny: what an institute has put together may hold anything.
export function recordIn(stored: unknown): Record<string, any> {
  const read = opened(stored);
  return typeof read === 'object' && read !== null ? Object.fromEntries(Object.entries(read)) : {};
}

/** What is ticked: stored as a list, as its JSON, or as texts between commas. An option may hold commas itself. */
export function ticksIn(stored: unknown, options: readonly string[] = []): string[] {
  const read = opened(stored);
  if (typeof read === 'object') return listIn(read).map(textIn).filter(isWritten);
  const text = textIn(read);
  return (options.includes(text) ? [text] : text.split(/\s*,\s*/)).filter(isWritten);
}

const isWritten = (text: string) => text.trim() !== '';
