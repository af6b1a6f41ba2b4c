import { execFileSync } from 'node:child_process';

import { chromium } from '@playwright/test';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The machine's own browser: where it lies, or undefined. `CHROMIUM_PATH` names another one. */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  for (const name of NAMES) {
    try {
      return execFileSync('sh', ['-c', `command -v ${name}`], { encoding: 'utf8' }).trim();
    } catch {
      // Try the next one.
    }
  }
  return undefined;
}

export const launchChromium = () => chromium.launch({ executablePath: findChromium() });
