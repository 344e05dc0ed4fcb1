import { lastingValues } from '@/platform/keyValue';
import type { Account } from './accounts';

/** Tells whoever writes that a draft couldn't be kept. */
export const noRoom =
  'This device has no room left to keep what you write here. Please save it before you close the application.';

/** An Android phone can't read back a value of more than 2 MB, nor any other beside it: new pictures stay away. */
const withoutPictures = (_: string, part: unknown) =>
  (part as { base64?: unknown } | null)?.base64 === undefined ? part : undefined;

/** A part of what stays on the device beyond a restart; only its own account finds it again. */
function shelf(partOf: (account: Account) => string = () => '') {
  const place = (account: Account, name: string) =>
    `${account.kind}.${account.uid}.${partOf(account)}${name}`;

  /** Everything whose name begins so, by name. */
  async function all<T>(account: Account, beginning = ''): Promise<Record<string, T>> {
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
  }

  return {
    all,
    read: async <T>(account: Account, name: string): Promise<T | undefined> =>
      (await all<T>(account, name))[name],
    write: (account: Account, name: string, value: unknown) =>
      lastingValues.write(place(account, name), JSON.stringify(value, withoutPictures)),
    remove: (account: Account, name: string): Promise<void> => lastingValues.remove(place(account, name)),
  };
}

/** What outlives a sign-out too, until its work is done: answers not yet handed in, a payment not yet reported. */
export const kept = shelf();

const draftPart = 'draft.';
/** What a parent writes for one child never shows for another. */
const writings = shelf(({ kind, learnerId }) =>
  kind === 'parent' ? `${draftPart}${learnerId}.` : draftPart,
);

/** What somebody is writing. It is gone once they sign out. */
export const drafts = {
  ...writings,
  /** Fails where there is no room left, so that they can be told. */
  async write(account: Account, name: string, value: unknown): Promise<void> {
    if ((await writings.write(account, name, value)) === 'full') throw new Error(noRoom);
  },
};

/** The draft's name for what was sent of it, as long as nobody knows whether it arrived. */
export const sentFrom = (draft: string) => `sent from ${draft}`;

export async function forgetDrafts(account: Account): Promise<void> {
  for (const name of Object.keys(await kept.all(account, draftPart))) await kept.remove(account, name);
}
