const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
const setupFilesAfterEnv = ['<rootDir>/jest.setup.ts'];
/** Packaged files that the preset does not know. */
const transform = { '\\.(svga|der)$': 'jest-expo/src/preset/assetFileTransformer.js' };
const ignored = ['/node_modules/', '/e2e/', '/dist/', '/.cache/'];

module.exports = {
  testTimeout: 30_000, // for a loaded machine
  projects: [
    {
      displayName: 'browser',
      preset: 'jest-expo/web',
      setupFilesAfterEnv,
      transform,
      testPathIgnorePatterns: ignored,
      // FlashList asks for the package by its own name.
      moduleNameMapper: { ...alias, '^react-native$': 'react-native-web' },
    },
    {
      // The contracts of the platform facilities hold on phones too.
      displayName: 'phone',
      preset: 'jest-expo/android',
      setupFilesAfterEnv,
      transform,
      testMatch: ['**/*.contract.test.ts?(x)'],
      testPathIgnorePatterns: ignored,
      moduleNameMapper: alias,
    },
  ],
};
