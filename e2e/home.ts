import type { Page } from '@playwright/test';

import { openSignedIn } from './signIn.ts';

/** The ready-made visitor, on a phone that has asked nothing and shown nothing yet. */
export async function openAsNewcomer(page: Page, email?: string): Promise<void> {
  await openSignedIn(page, email);
  await page.evaluate(() => {
    localStorage.removeItem('@user_cookie_consent');
    localStorage.removeItem('@tutorial_offered');
  });
  await page.reload();
}

/** Changes what the CMS says of the active event: `{ homeLineup: null }`. */
export const changeEvent = (page: Page, changes: object) =>
  page.route(/\/data\/query\//, async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    if (json.result?.homeHeroCarousel !== undefined) Object.assign(json.result, changes);
    await route.fulfill({ response, json });
  });

/** Draws a finger from one point to another. */
export async function swipe(page: Page, from: [number, number], to: [number, number]) {
  const devtools = await page.context().newCDPSession(page);
  const at = (share: number) => [
    { x: from[0] + (to[0] - from[0]) * share, y: from[1] + (to[1] - from[1]) * share },
  ];
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= 10; step += 1) {
    const touchPoints = at(step / 10);
    await devtools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await devtools.detach();
}
