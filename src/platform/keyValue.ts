export interface KeyValue {
  readAll(): Promise<Record<string, string>>;
  /** Answers "full" where the browser has no room left: the text is held until the page closes, the older one stays. */
  write(key: string, text: string): Promise<'kept' | 'full'>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

const isFull = (problem: unknown) => /quota/i.test((problem as Error).name);

/** Texts of the browser under one prefix; what it doesn't let us store is held until the page closes. */
function area(prefix: string, place = () => localStorage): KeyValue {
  const memory = new Map<string, string>();
  const storedKeys = () => {
    try {
      return Object.keys(place()).filter((key) => key.startsWith(prefix));
    } catch {
      return [];
    }
  };
  return {
    async readAll() {
      const stored = storedKeys().map((key) => [key.slice(prefix.length), place().getItem(key) ?? '']);
      return { ...Object.fromEntries(stored), ...Object.fromEntries(memory) };
    },
    async write(key, text) {
      try {
        place().setItem(prefix + key, text);
        memory.delete(key);
        return 'kept';
      } catch (problem) {
        memory.set(key, text);
        return isFull(problem) ? 'full' : 'kept';
      }
    },
    async remove(key) {
      memory.delete(key);
      if (storedKeys().includes(prefix + key)) place().removeItem(prefix + key);
    },
    async clear() {
      memory.clear();
      for (const key of storedKeys()) place().removeItem(key);
    },
  };
}

/** What belongs to the signed-in account: a sign-out clears it. */
export const keyValue = area('orvastine.');

/** What stays beyond a sign-out. */
export const lastingValues = area('orvastine-kept.');

/** What belongs to this tab of the browser, until it is closed. */
export const tabValues = area('orvastine-tab.', () => sessionStorage);

/** Reports changes that another tab of the browser made, of secrets too. */
export function watchOtherTabs(listener: () => void): () => void {
  if (typeof document === 'undefined') return () => {};
  const changed = ({ key }: StorageEvent) => {
    // Another tab signed out or in: what this one shows belongs to an account that has left.
    if (key === 'orvastine.loginDetails') window.location.reload();
    else if (key === null || /^orvastine(-secret)?\./.test(key)) listener();
  };
  window.addEventListener('storage', changed);
  return () => window.removeEventListener('storage', changed);
}
