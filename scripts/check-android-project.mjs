// Makes the Android project in a temporary folder, as a build for staging would, and checks what the
// settings have become there.
import assert from 'node:assert/strict';
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { AndroidConfig } from 'expo/config-plugins';

import { finished, run } from './run.mjs';

const NEEDED = ['package.json', 'app.config.ts', 'assets', 'src/config', 'modules'];
const PERMISSIONS = ['INTERNET'];

const folder = mkdtempSync(path.join(tmpdir(), 'android-project-'));
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
for (const file of NEEDED.filter(existsSync)) {
  cpSync(file, path.join(folder, file), { recursive: true });
}
symlinkSync(path.resolve('node_modules'), path.join(folder, 'node_modules'));

await finished(
  run('expo', ['prebuild', '--platform', 'android', '--no-install'], {
    cwd: folder,
    stdio: 'inherit',
    env: {
      CI: '1',
      EXPO_PUBLIC_ENVIRONMENT: 'staging',
      EXPO_PUBLIC_API_URL: 'https://api.staging.example',
      EXPO_PUBLIC_SHORT_LINK_DOMAIN: 'go.staging.example',
    },
  }),
);

const app = path.join(folder, 'android/app');
assert.match(
  readFileSync(path.join(app, 'build.gradle'), 'utf8'),
  /applicationId 'com\.veltrim\.mobile\.app\.staging'/,
);

const { manifest } = await AndroidConfig.Manifest.readAndroidManifestAsync(
  path.join(app, 'src/main/AndroidManifest.xml'),
);
const application = manifest.application[0];
assert.equal(application.$['android:allowBackup'], 'false');

const permissions = manifest['uses-permission']
  .filter(({ $ }) => $['tools:node'] !== 'remove')
  .map(({ $ }) => $['android:name'].replace('android.permission.', ''));
assert.deepEqual(permissions.sort(), PERMISSIONS);

const links = application.activity
  .flatMap((activity) => activity['intent-filter'] ?? [])
  .flatMap((filter) => filter.data ?? [])
  .map(({ $ }) => `${$['android:scheme']}://${$['android:host'] ?? ''}`);
assert.deepEqual(links.sort(), [
  'https://api.staging.example',
  'https://go.staging.example',
  'roruvuveva://',
]);
