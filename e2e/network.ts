import type { Page } from '@playwright/test';

/** Everything that the app asks over the network; its own files are no part of it. */
const CALLS = /\/(api|images|uploads|v[\w-]+\/data)\//;

/** Takes the network away from the app, yet not from the page: it can still be opened again. */
export async function goOffline(page: Page) {
  await page.route(CALLS, (route) => route.abort('internetdisconnected'));
  await page.evaluate(() => window.dispatchEvent(new Event('offline')));
}

export async function goOnline(page: Page) {
  await page.unroute(CALLS);
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
}
