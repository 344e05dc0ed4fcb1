/*
 * Keeps secrets in a browser: each is encrypted with AES-GCM and put into localStorage, while the
 * key lies in IndexedDB. Where encrypting or storing fails, write falls back to a map in memory,
 * which lasts only as long as the page. Reading looks into that map first and then unseals what
 * localStorage holds.
 */
import { base64ToBytes, bytesToBase64 } from './bytes';

/** Texts that must not lie readable on the device, such as access tokens. */
export interface Secrets {
  readAll(names: string[]): Promise<Record<string, string>>;
  write(name: string, text: string): Promise<void>;
  clear(names: string[]): Promise<void>;
}

const prefix = 'orvastine-secret.';

/** Holds the secrets where the browser can't encrypt or store them. */
const memory = new Map<string, string>();

/** The name is sealed in as well, so one secret can't be passed off as another. */
export async function seal(key: CryptoKey, name: string, text: string): Promise<string> {
  // AES-GCM must not use an iv twice with the same key, so each sealing draws a new one. It
  // needn't be secret and travels in front of the cipher text.
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const additionalData = new TextEncoder().encode(name);
  const cipher = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv, additionalData },
    key,
    new TextEncoder().encode(text),
  );
  // Base64 contains no dot, so unseal can split the two parts at it.
  return `${bytesToBase64(iv)}.${bytesToBase64(new Uint8Array(cipher))}`;
}

export async function unseal(key: CryptoKey, name: string, sealed: string): Promise<string> {
  const [iv = '', cipher = ''] = sealed.split('.');
  const additionalData = new TextEncoder().encode(name);
  // Rejects when the key, the name or the sealed bytes differ from those of the sealing, rather
  // than giving a wrong text.
  const bytes = await crypto.subtle.decrypt(
    { name: 'AES-GCM', iv: base64ToBytes(iv), additionalData },
    key,
    base64ToBytes(cipher),
  );
  return new TextDecoder().decode(bytes);
}

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open('orvastine', 1);
    // Runs when the database is first created; the object store must exist before a transaction
    // can name it.
    request.onupgradeneeded = () => request.result.createObjectStore('keys');
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** The browser keeps the key and never hands out its bytes. */
async function loadKey(): Promise<CryptoKey> {
  // Made before the transaction opens, even if it turns out not to be needed: IndexedDB commits a
  // transaction with no requests pending, so waiting for a key inside it would end it too early.
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  const database = await openDatabase();
  return new Promise((resolve, reject) => {
    const transaction = database.transaction('keys', 'readwrite');
    const keys = transaction.objectStore('keys');
    const stored = keys.get('secrets');
    let key = fresh;
    stored.onsuccess = () => {
      // A stored key wins over the fresh one. Looking and putting share one readwrite transaction,
      // so two tabs starting together end up with the same key.
      if (stored.result) key = stored.result;
      else keys.put(fresh, 'secrets');
    };
    // Waits for the commit, since secrets sealed with a key that was never stored couldn't be
    // opened after a reload.
    transaction.oncomplete = () => resolve(key);
    transaction.onerror = () => reject(transaction.error);
    transaction.onabort = () => reject(transaction.error);
  });
}

let loading: Promise<CryptoKey> | undefined;
const theKey = () => {
  // The promise is kept rather than the key, so calls made at the same time share one load.
  loading ??= loadKey();
  return loading;
};

async function read(name: string): Promise<string | undefined> {
  // Memory goes first: after a failed write it holds a newer text than localStorage may still
  // have.
  if (memory.has(name)) return memory.get(name);
  try {
    const sealed = localStorage.getItem(prefix + name);
    return sealed === null ? undefined : await unseal(await theKey(), name, sealed);
  } catch {
    // A secret that can't be fetched or unsealed counts as absent, so readAll still gives the
    // others.
    return undefined;
  }
}

export const secrets: Secrets = {
  async readAll(names) {
    const found: Record<string, string> = {};
    for (const name of names) {
      const text = await read(name);
      if (text !== undefined) found[name] = text;
    }
    return found;
  },

  async write(name, text) {
    try {
      localStorage.setItem(prefix + name, await seal(await theKey(), name, text));
      // Once the new text is stored, an older one in memory must go, as read would prefer it.
      memory.delete(name);
    } catch {
      memory.set(name, text);
    }
  },

  async clear(names) {
    for (const name of names) {
      memory.delete(name);
      // Caught for each name, so that a failure with one doesn't stop the rest from being cleared.
      try {
        localStorage.removeItem(prefix + name);
      } catch {
        // There is no storage, or all cookies are blocked.
      }
    }
  },
};
