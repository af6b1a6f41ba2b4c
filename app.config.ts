import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  CodeGenerator,
  withAndroidManifest,
  withDangerousMod,
  withGradleProperties,
  withMainActivity,
} from 'expo/config-plugins';

// Node runs this file and what it imports as they are, so the imports say `.ts`.
import { getExpectedBundleId } from './src/config/applicationId.ts';
import { DEEP_LINK_CONFIG, LINK_PATH_PREFIXES } from './src/config/constants.ts';
import { ENV } from './src/config/env.ts';
import { findUnfitSettings } from './src/config/releaseSettings.ts';
import { colors } from './src/config/theme.ts';

// `npm start`, `npm run android` and other tools can do without them.
if (process.env.NODE_ENV === 'production' || process.argv.includes('prebuild')) {
  const unfit = findUnfitSettings();
  if (unfit.length > 0) {
    throw new Error(
      `A build for "${ENV.ENVIRONMENT}" needs other values of ${unfit.join(', ')}: see .env.example`,
    );
  }
}

/** Without prefixes, every link of the address opens the app. */
function linkFilter(address: string, pathPrefixes: readonly (string | undefined)[] = [undefined]) {
  const { protocol, hostname: host, port } = new URL(address);
  const origin = { scheme: protocol.replace(':', ''), host, port: port === '' ? undefined : port };
  return {
    action: 'VIEW',
    // The system can only check an owner of a secure address.
    autoVerify: protocol === 'https:',
    data: pathPrefixes.map((pathPrefix) => ({ ...origin, pathPrefix })),
    category: ['BROWSABLE', 'DEFAULT'],
  };
}

const linkFilters = [
  linkFilter(`https://${ENV.SHORT_LINK_DOMAIN}`),
  ...(ENV.API_URL === '' ? [] : [linkFilter(ENV.API_URL, LINK_PATH_PREFIXES)]),
];

/** The apps that the festival's social links open where they are installed. */
const SOCIAL_SCHEMES = [
  'barcelona',
  'discord',
  'fb',
  'instagram',
  'linkedin',
  'spotify',
  'tiktok',
  'twitter',
  'xhsdiscover',
  'youtube',
];

/** Android answers "can this be opened?" only for what the manifest asks about. */
const withQueries = (config: ExpoConfig) =>
  withAndroidManifest(config, (project) => {
    const view = (scheme: string) => ({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': scheme } }],
    });
    const mailApps = {
      action: [{ $: { 'android:name': 'android.intent.action.MAIN' } }],
      category: [{ $: { 'android:name': 'android.intent.category.APP_EMAIL' } }],
    };
    const schemes = ['https', 'http', 'mailto', 'tel', ...SOCIAL_SCHEMES];
    project.modResults.manifest.queries = [
      { package: [], intent: [...schemes.map(view), mailApps] },
    ];
    return project;
  });

/** At the plain store's usual 6 MB, the CMS's copies could leave no room for the list of tickets. */
const withLargePlainStore = (config: ExpoConfig) =>
  withGradleProperties(config, (project) => {
    const key = 'AsyncStorage_db_size_in_MB';
    project.modResults = [
      ...project.modResults.filter((line) => line.type !== 'property' || line.key !== key),
      { type: 'property', key, value: '50' },
    ];
    return project;
  });

/**
 * When Android recreates the activity, or starts it from the list of recent apps, it passes the
 * intent that first started it. The link or message in it was opened then, perhaps hours ago. New
 * ones arrive through `onNewIntent`.
 */
const DROP_OLD_INTENT = `
    val isFromHistory =
      (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) {
      intent.data = null
      intent.replaceExtras(Bundle())
    }`;

const withoutOldIntents = (config: ExpoConfig) =>
  withMainActivity(config, (project) => {
    project.modResults.contents = CodeGenerator.mergeContents({
      src: project.modResults.contents,
      newSrc: DROP_OLD_INTENT.slice(1),
      tag: 'drop-old-intent',
      anchor: /super\.onCreate\(/,
      offset: 0,
      comment: '    //',
    }).contents;
    return project;
  });

/** All places from which Android copies an app's files. */
const STORAGE_DOMAINS = [
  'root',
  'file',
  'database',
  'sharedpref',
  'external',
  'device_root',
  'device_file',
  'device_database',
  'device_sharedpref',
];

/** `allowBackup: false` doesn't stop the transfer to a new phone, from Android 12 on. */
const withoutTransfer = (config: ExpoConfig) => {
  const nothing = STORAGE_DOMAINS.map((domain) => `<exclude domain="${domain}" path="."/>`).join(
    '',
  );
  const rules = ['cloud-backup', 'device-transfer'].map((way) => `<${way}>${nothing}</${way}>`);
  const withRules = withDangerousMod(config, [
    'android',
    (project) => {
      const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      writeFileSync(
        path.join(folder, 'data_extraction_rules.xml'),
        `<data-extraction-rules>${rules.join('')}</data-extraction-rules>\n`,
      );
      return project;
    },
  ]);
  return withAndroidManifest(withRules, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    Object.assign(application.$, {
      'android:dataExtractionRules': '@xml/data_extraction_rules',
    });
    return project;
  });
};

const face = (file: string, weight: number) => ({
  path: `./node_modules/@expo-google-fonts/${file}.ttf`,
  weight,
});

/**
 * The families that styles name together with a weight. Noto Sans TC is not among them: its files
 * are large, and the phone's own face draws the same characters.
 */
const fontFamilies = [
  {
    fontFamily: 'Instrument Sans',
    fontDefinitions: [
      face('instrument-sans/400Regular/InstrumentSans_400Regular', 400),
      face('instrument-sans/500Medium/InstrumentSans_500Medium', 500),
      face('instrument-sans/600SemiBold/InstrumentSans_600SemiBold', 600),
    ],
  },
  {
    fontFamily: 'Tungsten',
    fontDefinitions: [face('barlow-condensed/500Medium/BarlowCondensed_500Medium', 500)],
  },
];

const config: ExpoConfig = {
  name: 'Saltgrove',
  slug: 'festival-app',
  version: '1.0.0',
  platforms: ['android', 'web'],
  orientation: 'portrait',
  scheme: DEEP_LINK_CONFIG.SCHEME,
  userInterfaceStyle: 'dark',
  backgroundColor: colors.background.primary,
  icon: './assets/icon.png',
  android: {
    package: getExpectedBundleId(ENV.ENVIRONMENT),
    adaptiveIcon: {
      foregroundImage: './assets/icon-foreground.png',
      monochromeImage: './assets/icon-monochrome.png',
      backgroundColor: colors.background.primary,
    },
    // Tokens and tickets belong to this phone; a copy in a backup would outlive a sign-out.
    allowBackup: false,
    permissions: ['INTERNET', 'CAMERA'],
    // Without this file the app is built without push messages.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
    // What libraries and the project template ask for, and this app has no use for.
    blockedPermissions: [
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.WRITE_EXTERNAL_STORAGE',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.VIBRATE',
      'android.permission.USE_BIOMETRIC',
      'android.permission.USE_FINGERPRINT',
    ],
    intentFilters: linkFilters,
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  // Else the tools announce at every start that they take `src/app` for a router's folder.
  extra: { router: { root: 'src/app' } },
  plugins: [
    [
      'expo-splash-screen',
      { image: './assets/splash.png', imageWidth: 160, backgroundColor: colors.background.primary },
    ],
    ['expo-secure-store', { configureAndroidBackup: false, faceIDPermission: false }],
    ['expo-font', { android: { fonts: fontFamilies } }],
    ['expo-notifications', { icon: './assets/icon-monochrome.png', defaultChannel: 'default' }],
    [
      'expo-build-properties',
      // The face detector needs Android 8.
      { android: { minSdkVersion: 26, usesCleartextTraffic: ENV.API_URL.startsWith('http:') } },
    ],
    // None of the app's languages is written from right to left.
    ['expo-localization', { supportsRTL: false }],
    withQueries as never,
    withLargePlainStore as never,
    withoutOldIntents as never,
    withoutTransfer as never,
  ],
};

export default config;
