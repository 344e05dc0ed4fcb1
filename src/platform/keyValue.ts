export interface KeyValue {
  readAll(): Promise<Record<string, string>>;
  write(key: string, text: string): Promise<void>;
  clear(): Promise<void>;
  /** Reports changes that another tab of the browser made, of secrets too. */
  watch(listener: () => void): () => void;
}

const prefix = 'orvastine.';

/** Holds what the browser does not let us store, until the page closes. */
const memory = new Map<string, string>();

function storedKeys(): string[] {
  try {
    return Object.keys(localStorage).filter((key) => key.startsWith(prefix));
  } catch {
    return [];
  }
}

export const keyValue: KeyValue = {
  async readAll() {
    const stored = storedKeys().map((key) => [key.slice(prefix.length), localStorage.getItem(key) ?? '']);
    return { ...Object.fromEntries(stored), ...Object.fromEntries(memory) };
  },

  async write(key, text) {
    try {
      localStorage.setItem(prefix + key, text);
      memory.delete(key);
    } catch {
      memory.set(key, text);
    }
  },

  async clear() {
    memory.clear();
    for (const key of storedKeys()) localStorage.removeItem(key);
  },

  watch(listener) {
    if (typeof document === 'undefined') return () => {};
    const changed = ({ key }: StorageEvent) => {
      // Another tab signed out or in: what this one shows belongs to an account that has left.
      if (key === `${prefix}loginDetails`) window.location.reload();
      else if (key === null || key.startsWith('orvastine')) listener();
    };
    window.addEventListener('storage', changed);
    return () => window.removeEventListener('storage', changed);
  },
};
