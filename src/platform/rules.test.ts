/*
 * Pins down, in tables of examples, which permissions each Android level is asked for, which
 * addresses may be opened, how payment apps are called and how file names are cleaned.
 */
import { androidPermission } from './androidPermissions';
import { safeFileName } from './fileName';
import type { Permission } from './permissions';
import { isSafeAddress, paymentAppAddress } from './safeAddress';

test.each([
  [28, ['camera', 'writeStorage', 'readStorage']],
  [30, ['camera', 'readStorage']],
  [33, ['notifications', 'camera']],
])('Android %i is asked only for the permissions it has', (apiLevel, expected) => {
  const all: Permission[] = ['notifications', 'camera', 'writeStorage', 'readStorage'];
  // The filter keeps the order of the full list, so the expected lists must follow that order too.
  expect(all.filter((permission) => androidPermission(permission, apiLevel))).toEqual(expected);
});

test.each([
  ['https://portal.example/web/terms', true],
  ['mailto:help@example.org', true],
  ['market://details?id=app', true],
  ['javascript:alert(1)//https://', false],
  [' javascript:alert(1)', false],
  ['file:///data/secrets', false],
  ['intent://x#Intent;scheme=https;end', false],
])('%s may be opened: %s', (url, safe) => {
  expect(isSafeAddress(url)).toBe(safe);
});

test.each([
  ['upi://pay?pa=a@b', 'upi://pay?pa=a@b'],
  ['paytmmp://upi/pay?pa=a@b', 'paytmmp://upi/pay?pa=a@b'],
  ['intent://pay?pa=a@b#Intent;scheme=upi;package=com.bank;end', 'upi://pay?pa=a@b'],
  ['intent:///data/secrets#Intent;scheme=file;end', undefined],
  ['https://bank.example', undefined],
])('%s calls the payment app %s', (url, address) => {
  expect(paymentAppAddress(url)).toBe(address);
});

// Spaces, brackets and Devanagari letters stay, slashes become underscores and leading dots go; a
// name of dots alone becomes "file".
test.each([
  ['Fee receipt (2).pdf', 'Fee receipt (2).pdf'],
  ['रसीद.pdf', 'रसीद.pdf'],
  ['../../databases/store', '_.._databases_store'],
  ['..', 'file'],
])('%s is saved as %s', (name, saved) => {
  expect(safeFileName(name)).toBe(saved);
});
