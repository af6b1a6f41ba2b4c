import type { Page } from '@playwright/test';

/** The app's network requests, without its own files. */
const CALLS = /\/(api|images|uploads|v[\w-]+\/data)\//;

/** Cuts the app off from the network. The page itself can still be loaded. */
export async function goOffline(page: Page) {
  await page.route(CALLS, (route) => route.abort('internetdisconnected'));
  await page.evaluate(() => window.dispatchEvent(new Event('offline')));
}

export async function goOnline(page: Page) {
  await page.unroute(CALLS);
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
}
