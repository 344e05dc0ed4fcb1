/*
 * Checks both ways of keeping secrets: the phone's pieces, against a mocked store, and the
 * browser's sealing, with a real AES-GCM key.
 */
import { seal, unseal } from '@/platform/secrets';
import { secrets as onPhone } from './secrets.native';

const mockStore = new Map<string, string>();

jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockStore.get(key) ?? null,
  deleteItemAsync: async (key: string) => mockStore.delete(key),
  setItemAsync: async (key: string, text: string) => {
    // The space in "user token" would be refused here, as would a piece over 2048 bytes, so names
    // must be cleaned and texts split beforehand.
    if (!/^[\w.-]+$/.test(key) || Buffer.byteLength(text) > 2048) throw new Error('The store refuses this');
    mockStore.set(key, text);
  },
}));

/**
 * Each repeat encodes to 72 letters, 36,000 in all, which makes 18 pieces of 2000.
 */
const long = 'नमस्ते 😀 '.repeat(500);

test('a phone keeps texts of any length and leaves nothing behind', async () => {
  await onPhone.write('user token', long);
  await onPhone.write('empty', '');
  expect(await onPhone.readAll(['user token', 'empty', 'absent'])).toEqual({ 'user token': long, empty: '' });

  // One piece is enough now; the other 17 must go as well, or the store wouldn't be empty at the
  // end.
  await onPhone.write('user token', 'short');
  expect(await onPhone.readAll(['user token'])).toEqual({ 'user token': 'short' });

  await onPhone.clear(['user token', 'empty']);
  expect(mockStore.size).toBe(0);
});

test('a browser opens a sealed secret only under its own name', async () => {
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  const sealed = await seal(key, 'userToken', long);
  expect(sealed).not.toContain('नमस्ते');
  expect(await unseal(key, 'userToken', sealed)).toBe(long);
  // The name is authenticated along with the text, so another name makes the decryption fail.
  await expect(unseal(key, 'syncToken', sealed)).rejects.toThrow();
});
