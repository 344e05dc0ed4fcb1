import { lastingValues } from '@/platform/keyValue';
import type { Account } from './accounts';

const place = ({ kind, uid }: Account, name: string) => `${kind}.${uid}.${name}`;

/**
 * What stays on the device beyond a restart and a sign-out until its work is done: answers not yet handed in, a
 * payment not yet reported. Only its own account finds it again.
 */
export const kept = {
  async read<T>(account: Account, name: string): Promise<T | undefined> {
    return (await kept.all<T>(account, name))[name];
  },

  /** Everything whose name begins so, by name. */
  async all<T>(account: Account, beginning = ''): Promise<Record<string, T>> {
    const own = place(account, '');
    const found: Record<string, T> = {};
    for (const [key, text] of Object.entries(await lastingValues.readAll())) {
      if (!key.startsWith(own + beginning)) continue;
      try {
        found[key.slice(own.length)] = JSON.parse(text);
      } catch {
        // Cut off while it was written: as good as not there.
      }
    }
    return found;
  },

  write: (account: Account, name: string, value: unknown): Promise<void> =>
    lastingValues.write(place(account, name), JSON.stringify(value)),

  remove: (account: Account, name: string): Promise<void> => lastingValues.remove(place(account, name)),
};
