import * as SecureStore from 'expo-secure-store';
import type { Secrets } from './secrets';

/** The store may refuse values over 2048 bytes; encoded text takes one byte a letter. */
const pieceLength = 2000;

/** A token may be renewed while the phone lies locked. */
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK };

const allowed = (name: string) => name.replace(/[^A-Za-z0-9._-]/g, '_');
const pieceKey = (name: string, index: number) => `${allowed(name)}.${index}`;

/** The first key holds how many pieces the secret has, so a half-written one is never read. */
async function countPieces(name: string): Promise<number> {
  return Number((await SecureStore.getItemAsync(allowed(name))) ?? 0);
}

async function read(name: string): Promise<string | undefined> {
  const count = await countPieces(name);
  if (!count) return undefined;
  const pieces = await Promise.all(
    Array.from({ length: count }, (_, index) => SecureStore.getItemAsync(pieceKey(name, index))),
  );
  return pieces.includes(null) ? undefined : decodeURIComponent(pieces.join(''));
}

async function remove(name: string): Promise<void> {
  const count = await countPieces(name);
  await SecureStore.deleteItemAsync(allowed(name));
  for (let index = 0; index < count; index += 1) await SecureStore.deleteItemAsync(pieceKey(name, index));
}

export const secrets: Secrets = {
  async readAll(names) {
    const found: Record<string, string> = {};
    await Promise.all(
      names.map(async (name) => {
        // A secret whose key the system has dropped, as after a restored backup, counts as absent.
        const text = await read(name).catch(() => undefined);
        if (text !== undefined) found[name] = text;
      }),
    );
    return found;
  },

  async write(name, text) {
    await remove(name);
    const encoded = encodeURIComponent(text);
    const count = Math.max(1, Math.ceil(encoded.length / pieceLength));
    for (let index = 0; index < count; index += 1) {
      const piece = encoded.slice(index * pieceLength, (index + 1) * pieceLength);
      await SecureStore.setItemAsync(pieceKey(name, index), piece, options);
    }
    await SecureStore.setItemAsync(allowed(name), String(count), options);
  },

  async clear(names) {
    await Promise.all(names.map(remove));
  },
};
