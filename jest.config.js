// Where the institutes are.
process.env.TZ = 'Asia/Kolkata';

/** When all tests begin, on whatever day they run: a morning with lessons. On another day screens would miss other values. */
const now = Date.parse('2027-01-06T10:15');

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo',
  // Only what hangs ends here: a busy machine may take its time.
  testTimeout: 600_000,
  // Who starts the tests only waits for them.
  maxWorkers: '100%',
  // One that has grown beyond it makes room for a new one.
  workerIdleMemoryLimit: '1GB',
  roots: ['<rootDir>/src', '<rootDir>/portal', '<rootDir>/e2e/everyScreen'],
  setupFilesAfterEnv: ['<rootDir>/jest.setup.js'],
  fakeTimers: { now },
  moduleNameMapper: {
    // In tests the platform modules run as in a browser: no native code, and a test can feed them.
    '^@/platform/(.*)$': ['<rootDir>/src/platform/$1.ts', '<rootDir>/src/platform/$1.tsx'],
    '^@/(.*)$': '<rootDir>/src/$1',
    '^#portal/(.*)$': '<rootDir>/portal/$1',
  },
};
