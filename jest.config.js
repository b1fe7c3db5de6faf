const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
const setupFilesAfterEnv = ['<rootDir>/jest.setup.ts'];
/** Asset types that the preset does not know. */
const transform = { '\\.(svga|der)$': 'jest-expo/src/preset/assetFileTransformer.js' };
/** Packages that Babel has to transform, since they contain ES modules or TypeScript. */
const transformIgnorePatterns = [
  '/node_modules/(?!(@?react-native|@?expo|@react-navigation|@shopify|@native-html|@jsamr|(stringify|character)-entities|uuid|yoga-layout))',
  '/node_modules/(react-native-reanimated/plugin|@react-native/babel-preset)/',
];
const ignored = ['/node_modules/', '/e2e/', '<rootDir>/phones/', '/dist/', '/.cache/'];

/** Runs the whole app with a phone's code; see `phones/`. */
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
      // FlashList imports `react-native`, which the preset does not replace in packages.
      moduleNameMapper: { ...alias, '^react-native$': 'react-native-web' },
    },
    {
      // Tests that apply to the phone's and the browser's version of a platform facility run for both.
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
