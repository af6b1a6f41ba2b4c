import { defineConfig } from '@playwright/test';

import { findChromium } from './scripts/install.mjs';

/** Journeys through the exported app, each worker against a sandbox of its own. */
export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  forbidOnly: process.env.CI !== undefined,
  workers: '75%',
  reporter: 'list',
  // The splash screens alone take three seconds, and CI's machine is busy.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    launchOptions: { executablePath: findChromium() },
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-HK',
    timezoneId: 'Asia/Hong_Kong',
    screenshot: 'only-on-failure',
  },
});
