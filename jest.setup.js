// Until a test takes over the clock, it goes on from the time at which all tests begin.
const ahead = require('./jest.config').fakeTimers.now - Date.now();
globalThis.Date = new Proxy(Date, {
  construct: (Real, parts, made) =>
    Reflect.construct(Real, parts.length ? parts : [Real.now() + ahead], made),
  get: (Real, name) => (name === 'now' ? () => Real.now() + ahead : Real[name]),
});

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

// Icons are drawn at once instead of after their font has loaded.
jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), isLoaded: () => true }));

// A request that the real server wouldn't take fails the test that sent it.
afterEach(() => {
  const deviations = require('./portal/contract').deviations.splice(0);
  if (deviations.length) throw new Error(`The portal refused:\n${deviations.join('\n')}`);
});
