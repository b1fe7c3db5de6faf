const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
const setupFilesAfterEnv = ['<rootDir>/jest.setup.ts'];
/** Packaged files that the preset does not know. */
const transform = { '\\.(svga|der)$': 'jest-expo/src/preset/assetFileTransformer.js' };
/** Packages that come as modules or as sources are translated too. */
const transformIgnorePatterns = [
  '/node_modules/(?!(@?react-native|@?expo|@react-navigation|@shopify|@native-html|@jsamr|(stringify|character)-entities|uuid|pinyin-pro|yoga-layout))',
  '/node_modules/(react-native-reanimated/plugin|@react-native/babel-preset)/',
];
const ignored = ['/node_modules/', '/e2e/', '<rootDir>/phones/', '/dist/', '/.cache/'];

/** The whole app as a phone runs it; see `phones/`. */
const wholeApp = system => ({
  displayName: system,
  preset: `jest-expo/${system}`,
  setupFilesAfterEnv: [...setupFilesAfterEnv, '<rootDir>/phones/stand_ins.js'],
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
      // FlashList asks for the package by its own name.
      moduleNameMapper: { ...alias, '^react-native$': 'react-native-web' },
    },
    {
      // The contracts of the platform facilities hold on phones too.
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
