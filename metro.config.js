const { getDefaultConfig } = require('expo/metro-config');

// Exports are plain members instead of getters, which only import cycles would need: a smaller
// bundle. Expo's tree shaking stays off: in SDK 58 it drops imports that are there for their effect.
process.env.EXPO_UNSTABLE_LIVE_BINDINGS ??= '0';

const config = getDefaultConfig(__dirname);

/** What nearly every file uses, and the start needs anyway: inlined at each use it only costs bytes. */
const ALWAYS_NEEDED = [
  'react',
  'react/jsx-runtime',
  'react/jsx-dev-runtime',
  'react-native',
  '@react-navigation/native',
  '@tanstack/react-query',
  'react-native-safe-area-context',
  'react-native-svg',
  ...[
    'api/apiClient',
    'api/errors',
    'components/BaseScreen',
    'components/dialogs/AppAlert',
    'components/icons',
    'components/styles/styles',
    'components/Touchable',
    'config/constants',
    'config/fonts',
    'config/theme',
    'i18n/i18n',
    'routing/navigationRef',
    'services/api/errors',
    'stores/AuthStore',
    'utils/logError',
    'utils/record',
    'utils/text',
  ].flatMap((file) => [1, 2, 3].map((depth) => '../'.repeat(depth) + file)),
];

// A module runs at its first use, not at its import: the start pays only for what it shows.
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: true,
    nonInlinedRequires: ALWAYS_NEEDED,
  },
});

module.exports = config;
