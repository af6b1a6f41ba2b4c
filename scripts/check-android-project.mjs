// Makes the Android project in a temporary folder, as a build for staging would, and checks what the
// settings have become there.
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { text } from 'node:stream/consumers';
import { parseEnv } from 'node:util';

import { AndroidConfig } from 'expo/config-plugins';

import { LINK_PATH_PREFIXES } from '../src/config/constants.ts';
import { RELEASE_SETTINGS } from '../src/config/releaseSettings.ts';
import { finished, run, TOOLS } from './run.mjs';

const NEEDED = ['package.json', 'app.config.ts', 'assets', 'src/config', 'modules'];
/** All that the app and its libraries may ask for, as far as their sources tell. */
const PERMISSIONS = [
  'ACCESS_NETWORK_STATE',
  'ACCESS_WIFI_STATE',
  'CAMERA',
  'INTERNET',
  'POST_NOTIFICATIONS',
  'RECEIVE_BOOT_COMPLETED',
];

const readManifest = async (file) =>
  (await AndroidConfig.Manifest.readAndroidManifestAsync(file)).manifest;

/** The Android folders of all libraries that the build links in. */
function findLibraries() {
  const ask = (command) =>
    JSON.parse(
      execFileSync(
        path.join(TOOLS, 'expo-modules-autolinking'),
        [command, '--platform', 'android', '--json'],
        { encoding: 'utf8' },
      ),
    );
  return [
    ...ask('resolve').modules.flatMap(({ projects }) => projects),
    ...Object.values(ask('react-native-config').dependencies).map(
      ({ platforms }) => platforms.android,
    ),
  ].map(({ sourceDir }) => sourceDir);
}

const folder = mkdtempSync(path.join(tmpdir(), 'android-project-'));
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
for (const file of NEEDED.filter(existsSync)) {
  cpSync(file, path.join(folder, file), { recursive: true });
}
symlinkSync(path.resolve('node_modules'), path.join(folder, 'node_modules'));

const build = (command, env, errors = 'inherit') =>
  run('expo', command.split(' '), {
    cwd: folder,
    stdio: ['ignore', 'inherit', errors],
    env: { CI: '1', ...env },
  });
const PREBUILD = 'prebuild --platform android --no-install';
/** As Gradle calls it for a release. */
const BUNDLE =
  'export:embed --platform android --dev false --entry-file index.js --bundle-output app';

// Whoever copies `.env.example`, and changes no more than this, is told what is missing.
const example = parseEnv(readFileSync('.env.example', 'utf8'));
for (const [command, environment, payments, unfit] of [
  [PREBUILD, 'prod', 'prod', /needs .*PUBLIC_ENVIRONMENT, .*PAYMENT_ENVIRONMENT, .*API_URL/],
  [BUNDLE, 'production', 'demo', /needs .*PAYMENT_ENVIRONMENT, .*API_URL, .*CMS_PROJECT_ID/],
]) {
  const settings = {
    ...example,
    EXPO_PUBLIC_ENVIRONMENT: environment,
    EXPO_PUBLIC_PAYMENT_ENVIRONMENT: payments,
  };
  assert.match(await text(build(command, settings, 'pipe').stderr), unfit);
}

await finished(
  build(PREBUILD, {
    ...Object.fromEntries(RELEASE_SETTINGS.map((name) => [name, 'https://www.staging.example'])),
    EXPO_PUBLIC_ENVIRONMENT: 'staging',
    EXPO_PUBLIC_API_URL: 'https://api.staging.example',
    EXPO_PUBLIC_SHORT_LINK_DOMAIN: 'go.staging.example',
  }),
);

const app = path.join(folder, 'android/app');
assert.match(
  readFileSync(path.join(app, 'build.gradle'), 'utf8'),
  /applicationId 'com\.veltrim\.mobile\.app\.staging'/,
);

const properties = readFileSync(path.join(folder, 'android/gradle.properties'), 'utf8');
assert.match(properties, /^android\.minSdkVersion=26$/m);
assert.match(properties, /^AsyncStorage_db_size_in_MB=50$/m);

const manifest = await readManifest(path.join(app, 'src/main/AndroidManifest.xml'));
const application = manifest.application[0];
assert.equal(application.$['android:allowBackup'], 'false');
assert.equal(application.$['android:usesCleartextTraffic'], 'false');
assert.equal(application.$['android:supportsRtl'], 'false');

assert.equal(application.$['android:dataExtractionRules'], '@xml/data_extraction_rules');
assert.match(
  readFileSync(path.join(app, 'src/main/res/xml/data_extraction_rules.xml'), 'utf8'),
  /<device-transfer>(<exclude domain="\w+" path="\."\/>){9}<\/device-transfer>/,
);

const mainActivity = await AndroidConfig.Paths.getMainActivityAsync(folder);
assert.match(
  mainActivity.contents,
  /savedInstanceState != null[^}]+intent\.data = null[^}]+intent\.replaceExtras[^}]+}[^}]+super\.onCreate/,
);

const libraries = findLibraries();
assert.ok(libraries.includes(path.resolve('modules/device-key/android')));

// The build merges the libraries' manifests into the app's, less what the app's removes.
const libraryManifests = await Promise.all(
  libraries
    .flatMap((library) =>
      ['AndroidManifest.xml', 'AndroidManifestNew.xml'].map((file) =>
        path.join(library, 'src/main', file),
      ),
    )
    .filter(existsSync)
    .map(readManifest),
);
const permissionsOf = (entries = []) =>
  new Set(entries.map(({ $ }) => $['android:name'].replace('android.permission.', '')));
const asked = permissionsOf(
  [manifest, ...libraryManifests].flatMap((each) => each['uses-permission'] ?? []),
);
const removed = permissionsOf(
  manifest['uses-permission'].filter(({ $ }) => $['tools:node'] === 'remove'),
);
assert.deepEqual([...asked.difference(removed)].sort(), PERMISSIONS);

const links = application.activity
  .flatMap((activity) => activity['intent-filter'] ?? [])
  .flatMap((filter) => filter.data ?? [])
  .map(
    ({ $ }) =>
      `${$['android:scheme']}://${$['android:host'] ?? ''}${$['android:pathPrefix'] ?? ''}`,
  );
assert.deepEqual(links.sort(), [
  ...LINK_PATH_PREFIXES.map((prefix) => `https://api.staging.example${prefix}`),
  'https://go.staging.example',
  'roruvuveva://',
]);
