// Where the institutes are.
process.env.TZ = 'Asia/Kolkata';

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo',
  testTimeout: 120_000,
  // Who starts the tests only waits for them.
  maxWorkers: '100%',
  roots: ['<rootDir>/src', '<rootDir>/portal'],
  setupFilesAfterEnv: ['<rootDir>/jest.setup.js'],
  moduleNameMapper: {
    // In tests the platform modules run as in a browser: no native code, and a test can feed them.
    '^@/platform/(.*)$': ['<rootDir>/src/platform/$1.ts', '<rootDir>/src/platform/$1.tsx'],
    '^@/(.*)$': '<rootDir>/src/$1',
    '^#portal/(.*)$': '<rootDir>/portal/$1',
  },
};
