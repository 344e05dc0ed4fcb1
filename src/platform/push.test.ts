/*
 * Checks, with Firebase messaging mocked, that a failed token deletion is remembered and made up
 * for before a new token is given out.
 */
import { deleteToken, getToken } from '@react-native-firebase/messaging';
import { push } from './push.native';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: jest.fn(),
  deleteToken: jest.fn(async () => {}),
  getToken: jest.fn(async () => 'new'),
}));

test('a token that could not be deleted offline is deleted before the next account gets one', async () => {
  const offline = new Error('offline');
  // Only the first two deletions fail; later ones fall back to the mock's default and succeed.
  jest.mocked(deleteToken).mockRejectedValueOnce(offline).mockRejectedValueOnce(offline);
  await expect(push.forgetToken()).rejects.toBe(offline);
  await expect(push.token()).rejects.toBe(offline);
  expect(getToken).not.toHaveBeenCalled();
  expect(await push.token()).toBe('new');
  expect(await push.token()).toBe('new');
  // Two failures and one success: the last token() finds no marker and deletes nothing.
  expect(deleteToken).toHaveBeenCalledTimes(3);
});

test('a token that could not be deleted offline goes with the next connection, and only once', async () => {
  jest.mocked(deleteToken).mockClear().mockRejectedValueOnce(new Error('offline'));
  await expect(push.forgetToken()).rejects.toThrow('offline');
  await Promise.all([push.deleteLeftToken(), push.token(), push.deleteLeftToken()]);
  // One failure and one success: the first call in the queue removes the marker, so the other two
  // skip the deletion.
  expect(deleteToken).toHaveBeenCalledTimes(2);
});
