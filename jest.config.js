const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
const setupFilesAfterEnv = ['<rootDir>/jest.setup.ts'];
/** How Jest loads the asset types that the preset does not know. */
const transform = { '\\.(svga|der)$': 'jest-expo/src/preset/assetFileTransformer.js' };
/** Packages that Babel has to transform, since they contain ES modules or TypeScript. */
const transformIgnorePatterns = [
  '/node_modules/(?!(@?react-native|@?expo|@react-navigation|@shopify|@native-html|@jsamr|(stringify|character)-entities|uuid|yoga-layout))',
  '/node_modules/(react-native-reanimated/plugin|@react-native/babel-preset)/',
];
const ignored = ['/node_modules/', '/e2e/', '<rootDir>/phones/', '/dist/', '/.cache/'];

/** The project that runs the tests in `phones/` with the app's code for Android or iOS. */
const wholeApp = system => ({
  displayName: system,
  preset: `jest-expo/${system}`,
  setupFilesAfterEnv: [...setupFilesAfterEnv, '<rootDir>/phones/mocks.js'],
  transform: { '\\.(svga|der)$': '<rootDir>/phones/packaged_file.js' },
  transformIgnorePatterns,
  testMatch: ['<rootDir>/phones/*.test.ts?(x)'],
  moduleNameMapper: alias,
});

module.exports = {
  testTimeout: 120_000, // On a loaded machine the app's code alone can take a minute to load.
  projects: [
    {
      displayName: 'browser',
      preset: 'jest-expo/web',
      setupFilesAfterEnv,
      transform,
      transformIgnorePatterns,
      testPathIgnorePatterns: ignored,
      // The preset replaces `react-native` only in the app's own files, but FlashList imports it too.
      moduleNameMapper: { ...alias, '^react-native$': 'react-native-web' },
    },
    {
      // These tests also run in the browser project: they test a module for phones and its version for browsers.
      displayName: 'phone',
      preset: 'jest-expo/android',
      setupFilesAfterEnv,
      transform,
      transformIgnorePatterns,
      testMatch: ['**/*.contract.test.ts?(x)'],
      testPathIgnorePatterns: ignored,
      moduleNameMapper: alias,
    },
    wholeApp('android'),
    wholeApp('ios'),
  ],
};
