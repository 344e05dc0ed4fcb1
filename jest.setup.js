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
