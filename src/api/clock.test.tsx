import { createPortal } from '#portal/portal';
import { openApp, setAppState, settled } from '@/testing/openApp';
import { getCurrentServerTime, parseServerTime } from './clock';

test.each([
  ['2024-05-01T14:23:45.1234567', '2024-05-01T08:53:45.123Z'],
  ['2024-05-01T14:23:45', '2024-05-01T08:53:45.000Z'],
  ['2024-05-01T14:23:45.5Z', '2024-05-01T14:23:45.500Z'],
  ['2024-05-01T14:23:45-02:00', '2024-05-01T16:23:45.000Z'],
])('the time service’s %s is %s', (text, moment) => {
  expect(parseServerTime(text).toISOString()).toBe(moment);
});

test('the trusted clock follows the time service and not the device’s date', async () => {
  const start = Date.parse('2030-01-01T00:00:00Z');
  const isRight = () => Math.abs(getCurrentServerTime().getTime() - start) < 5000;
  const portal = createPortal({ time: new Date(start) });
  expect(isRight()).toBe(false);
  await openApp({ portal });
  await settled(Promise.resolve());
  expect(isRight()).toBe(true);

  jest.setSystemTime(new Date('2001-01-01'));
  expect(isRight()).toBe(true);

  portal.switches.offline();
  await setAppState('background');
  await setAppState('active');
  expect(isRight()).toBe(true);
});

test('until the time service has answered, a phone that has slept goes by its own date', async () => {
  const portal = createPortal();
  portal.switches.offline();
  await openApp({ portal });
  await setAppState('background');
  const later = new Date(Date.now() + 8 * 60 * 60_000);
  jest.setSystemTime(later);
  await setAppState('active');
  expect(Math.abs(getCurrentServerTime().getTime() - later.getTime())).toBeLessThan(5000);
});
