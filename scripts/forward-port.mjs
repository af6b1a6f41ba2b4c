import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { promisify } from 'node:util';

/** The same `adb` that Expo takes: two versions of it end each other's server. */
function findAdb() {
  const usualPlaces = ['Library/Android/sdk', 'Android/Sdk', 'Android/sdk'];
  return (
    [
      process.env.ANDROID_HOME,
      process.env.ANDROID_SDK_ROOT,
      ...usualPlaces.map((place) => path.join(homedir(), place)),
    ]
      .map((sdk) => sdk && path.join(sdk, 'platform-tools/adb'))
      .find((file) => file && existsSync(file)) ?? 'adb'
  );
}

/** "localhost" on a phone is the phone itself. As soon as one is there, this port leads here. */
export async function forwardPort(port) {
  const adb = async (...args) => (await promisify(execFile)(findAdb(), args)).stdout;
  const forwarding = ['reverse', `tcp:${port}`, `tcp:${port}`];
  try {
    for (;;) {
      const phones = [...(await adb('devices')).matchAll(/^(\S+)\tdevice$/gm)];
      for (const [, phone] of phones) await adb('-s', phone, ...forwarding);
      if (phones.length > 0) return;
      await pause(1000);
    }
  } catch (error) {
    console.error(
      `The app can't reach its sandbox: ${error.message}\nForward the port yourself: adb ${forwarding.join(' ')}`,
    );
  }
}
