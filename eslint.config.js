const { defineConfig } = require('eslint/config');
const expoConfig = require('eslint-config-expo/flat');

/** The rooms of `src`, lowest first: each imports only from those before it. */
const ROOMS = [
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

const roomZones = ROOMS.flatMap((room, index) =>
  ROOMS.slice(index + 1).map((higher) => ({
    target: `./src/${room}`,
    from: `./src/${higher}`,
    message: `src/${room} stands below src/${higher} and can't import from it.`,
  })),
);

module.exports = defineConfig([
  { ignores: ['dist/*', 'public/*', '.expo/*', 'android/*', 'node_modules/*'] },
  expoConfig,
  {
    linterOptions: { reportUnusedDisableDirectives: 'error', noInlineConfig: true },
    settings: { 'import/resolver': { typescript: { project: './tsconfig.json' } } },
    rules: {
      'import/no-cycle': 'error',
      'import/no-restricted-paths': [
        'error',
        {
          zones: [
            ...roomZones,
            { target: './src', from: './sandbox', message: 'The sandbox is no part of the app.' },
          ],
        },
      ],
      'no-console': 'off',
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    languageOptions: {
      parserOptions: { projectService: true, tsconfigRootDir: __dirname },
    },
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': 'error',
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
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['src/i18n/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          paths: ['i18next', 'react-i18next'].map((name) => ({
            name,
            message: 'Take texts from src/i18n: there a missing key does not compile.',
          })),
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
  { files: ['jest.setup.js'], languageOptions: { globals: require('globals').jest } },
  {
    files: ['sandbox/**/*.ts', 'scripts/**/*.mjs'],
    rules: { 'import/no-unresolved': 'off', 'import/namespace': 'off', 'import/named': 'off' },
  },
]);
