const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

/** The folders of `src`, lowest first. A folder imports itself and what stands above its own line. */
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
        message: 'Imports point one way; see LAYERS in eslint.config.js.',
      })),
  ),
);

/** What the platform's own folder gives instead. */
const SYSTEM_PARTS = [
  {
    name: 'react-native',
    importNames: ['StatusBar'],
    message: 'iPhones listen only to that of platform/view/status_bar.',
  },
];

/** `@/` leads to another folder of `src`; within its own, a file imports by relative paths. */
const ownImports = LAYERS.flat().map(folder => ({
  files: [`src/${folder}/**`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [{ regex: `^@/${folder}/`, message: 'Within a folder of src, paths are relative.' }],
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
      // The fields of a class may be named once, in an interface of the same name.
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      // Packages, other folders of `src`, then the neighbours; each by name.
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
      // Records are changed in place; React Compiler, which could not stand that, is off.
      'react-hooks/immutability': 'off',
    },
  },
  ...ownImports,
  {
    // Its packages are installed only when pictures are drawn.
    files: ['art/**'],
    rules: { 'import/no-unresolved': 'off' },
  },
  {
    files: ['**/*.{js,mjs}', 'scripts/**'],
    languageOptions: { globals: { process: 'readonly', Buffer: 'readonly', __dirname: 'readonly' } },
  },
]);
