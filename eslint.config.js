const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

/**
 * The layers of `src`, lowest first. A folder may import only from itself and from the lines above its own. No folder
 * may import `channels`; only `main.ts` does.
 */
const LAYERS = [
  ['platform'],
  ['channels', 'wexa_http', 'exposure', 'vesk_webview_clear'],
  ['vesk_base'],
  [
    'vesk_push',
    'vesk_gio',
    'ezviz_plugin',
    'imei_plugin',
    'zt_login_plugin',
    'easy_im',
    'trtc_plugin',
    'social_sdk',
    'audio_manager',
    'video_controls',
  ],
  ['vesk_im', 'vesk_webview'],
  ['vesk'],
];

const zones = LAYERS.flatMap((layer, index) =>
  layer.flatMap(folder =>
    [...new Set([...layer, ...LAYERS.slice(index + 1).flat(), 'channels'])]
      .filter(it => it !== folder)
      .map(it => ({
        target: `./src/${folder}`,
        from: `./src/${it}`,
        message: 'This folder must not import that one; see LAYERS in eslint.config.js.',
      })),
  ),
);

/** Parts of React Native that `src/platform` replaces. */
const SYSTEM_PARTS = [
  {
    name: 'react-native',
    importNames: ['StatusBar'],
    message: 'Use platform/view/status_bar: React Native’s own has no effect on iOS.',
  },
];

/** A file imports from its own folder of `src` by relative paths, and from other folders by `@/`. */
const ownImports = LAYERS.flat().map(folder => ({
  files: [`src/${folder}/**`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [{ regex: `^@/${folder}/`, message: 'Use a relative path within the same folder of src.' }],
        paths: folder === 'platform' ? [] : SYSTEM_PARTS,
      },
    ],
  },
}));

module.exports = defineConfig([
  globalIgnores(['**/*.json', 'dist', '.cache', '.expo', '.sandbox', 'android', 'ios']),
  expo,
  {
    files: ['**/*.{ts,tsx}'],
    settings: { 'import/resolver': { typescript: { project: './tsconfig.json' } } },
    rules: {
      'import/no-restricted-paths': ['error', { zones }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      // Allows an interface that only declares the fields of a class of the same name.
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      // Packages, other folders of `src`, then relative imports; each group sorted by name.
      'import/order': [
        'error',
        {
          groups: ['builtin', 'external', 'internal', 'parent', 'sibling', 'index'],
          pathGroups: [{ pattern: '@/**', group: 'internal' }],
          'newlines-between': 'ignore',
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
      'react/display-name': 'off',
      // The app changes records in place. React Compiler, which could not handle that, is off.
      'react-hooks/immutability': 'off',
    },
  },
  ...ownImports,
  {
    // The packages that these files import are installed only by `npm run art`.
    files: ['art/**'],
    rules: { 'import/no-unresolved': 'off' },
  },
  {
    files: ['**/*.{js,mjs}', 'scripts/**'],
    languageOptions: { globals: { process: 'readonly', Buffer: 'readonly', __dirname: 'readonly' } },
  },
]);
