const { defineConfig } = require('eslint/config');
const expoConfig = require('eslint-config-expo/flat');

/** The folders of `src`, as in CONTRIBUTING.md: each imports only from those above it. */
const FOLDERS = [
  'config',
  'utils',
  'platform',
  'i18n',
  'services',
  'routing',
  'stores',
  'components',
  'screens',
  'navigation',
  'app',
];

const folderZones = FOLDERS.flatMap((folder, index) =>
  FOLDERS.slice(index + 1).map((lower) => ({
    target: `./src/${folder}`,
    from: `./src/${lower}`,
    message: `src/${folder} is above src/${lower} in CONTRIBUTING.md, and can't import from it.`,
  })),
);

const fromToolkit = (name, home, instead) => ({
  home,
  path: { name: 'react-native', importNames: [name], message: `Take ${instead}.` },
});

/** Imports that fail silently in a browser or on a phone, each with the only files that may have it. */
const GUARDED_IMPORTS = [
  fromToolkit('Alert', 'src/platform/systemDialog.ts', 'showAppAlert, or platform/systemDialog'),
  fromToolkit('Modal', 'src/components/dialogs/Overlay.tsx', 'Dialog, BottomSheet or Overlay'),
  fromToolkit('TouchableOpacity', undefined, 'Touchable: it keeps its role on a phone'),
  fromToolkit('RefreshControl', 'src/platform/refreshControl.tsx', 'PullToRefresh'),
  fromToolkit('BackHandler', 'src/platform/backKey.ts', 'useBackKey'),
  fromToolkit('Platform', undefined, 'a file in src/platform with its .web twin'),
  {
    path: {
      name: '@expo/vector-icons',
      message: 'Take Icon of components/icons: this import brings 4 MB of fonts.',
    },
  },
  ...['i18next'].map((name) => ({
    home: 'src/i18n/**/*.{ts,tsx}',
    path: { name, message: 'Take texts from src/i18n: there a missing key does not compile.' },
  })),
];

const guardImports = (files, home) => ({
  files: [files],
  rules: {
    'no-restricted-imports': [
      'error',
      { paths: GUARDED_IMPORTS.filter((one) => one.home !== home).map((one) => one.path) },
    ],
  },
});
const homes = new Set(GUARDED_IMPORTS.flatMap((one) => one.home ?? []));

const NO_CRYPTO = "The phone's engine has no crypto: take Math.random, or platform/deviceKey.";

const LIVE_REGIONS = 'A phone may stay silent: spread ALERT or STATUS of platform/liveRegions.';

module.exports = defineConfig([
  { ignores: ['dist/*', 'public/*', '.expo/*', 'android/*', 'node_modules/*'] },
  expoConfig,
  {
    linterOptions: { reportUnusedDisableDirectives: 'error', noInlineConfig: true },
    settings: { 'import/resolver': { typescript: { project: './tsconfig.json' } } },
    rules: {
      'import/no-cycle': 'error',
      'import/order': [
        'error',
        {
          groups: ['builtin', 'external', 'parent', 'sibling'],
          alphabetize: { order: 'asc', caseInsensitive: true },
          'newlines-between': 'ignore',
        },
      ],
      'import/no-restricted-paths': [
        'error',
        {
          zones: [
            ...folderZones,
            { target: './src', from: './sandbox', message: 'The sandbox is no part of the app.' },
          ],
        },
      ],
      'no-console': 'off',
    },
  },
  {
    // Without its `await`, a check of a journey can't fail.
    files: ['{src,e2e,sandbox}/**/*.{ts,tsx}'],
    languageOptions: {
      parserOptions: { projectService: true, tsconfigRootDir: __dirname },
    },
    rules: {
      '@typescript-eslint/no-floating-promises': [
        'error',
        // Node's runner waits for its tests by itself.
        {
          allowForKnownSafeCalls: [
            { from: 'package', package: 'node:test', name: ['describe', 'test'] },
          ],
        },
      ],
      '@typescript-eslint/no-misused-promises': 'error',
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      // `{count && <Row />}` shows "0" in a browser and crashes a phone.
      '@typescript-eslint/strict-boolean-expressions': [
        'error',
        {
          allowString: false,
          allowNumber: false,
          allowNullableBoolean: true,
          allowNullableObject: true,
        },
      ],
    },
  },
  guardImports('src/**/*.{ts,tsx}', null),
  ...[...homes].map((home) => guardImports(home, home)),
  {
    // The type check lets these through.
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['**/*.web.*', '**/*.test.*', 'src/testing/**'],
    rules: {
      'no-restricted-globals': ['error', { name: 'crypto', message: NO_CRYPTO }],
      'no-restricted-properties': [
        'error',
        { object: 'globalThis', property: 'crypto', message: NO_CRYPTO },
        { property: 'toSorted', message: "The phone's engine lacks it: take [...list].sort()." },
      ],
      'no-restricted-syntax': [
        'error',
        {
          selector: 'CallExpression[callee.object.name="Dimensions"]:not(:function *)',
          message: 'A tablet turns the app while it runs: take useWindowDimensions.',
        },
        {
          selector: 'JSXAttribute[name.name=/^(aria-live|accessibilityLiveRegion)$/]',
          message: LIVE_REGIONS,
        },
        {
          selector:
            'JSXAttribute[name.name=/^(role|accessibilityRole)$/] Literal[value=/^(alert|status)$/]',
          message: LIVE_REGIONS,
        },
      ],
    },
  },
  {
    files: ['**/*.{js,mjs}', 'sandbox/**/*.ts', 'e2e/**/*.ts'],
    languageOptions: { globals: require('globals').node },
  },
  {
    // A fixture that needs no other says so by an empty pattern.
    files: ['e2e/**/*.ts'],
    rules: { 'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }] },
  },
  {
    // What `tsconfig.json` excludes.
    files: ['src/platform/{photos,selfieFolder,sharing}.ts'],
    languageOptions: { parserOptions: { projectService: false, project: './tsconfig.phone.json' } },
  },
  { files: ['jest.setup.js'], languageOptions: { globals: require('globals').jest } },
  {
    files: ['sandbox/**/*.ts', 'scripts/**/*.mjs'],
    rules: { 'import/no-unresolved': 'off', 'import/namespace': 'off', 'import/named': 'off' },
  },
]);
