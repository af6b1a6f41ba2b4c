import { expect, type Page } from '@playwright/test';

import { openSignedIn } from './signIn.ts';

export const home = (page: Page) => page.getByTestId('home-screen');
const next = (page: Page) => page.getByTestId('tutorial-next-button');

/** Signs in on a phone that has shown neither the cookie question nor the tutorial. */
export async function openAsNewcomer(page: Page, email?: string): Promise<void> {
  await page.addInitScript(() => {
    if (location.pathname !== '/' || sessionStorage.getItem('has_been_here')) return;
    sessionStorage.setItem('has_been_here', 'true');
    localStorage.removeItem('@user_cookie_consent');
    localStorage.removeItem('@tutorial_offered');
  });
  await openSignedIn(page, email);
}

/** Changes the active event in the CMS's answers: `{ homeLineup: null }`. */
export const changeEvent = (page: Page, changes: object) =>
  page.route(/\/data\/query\//, async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    if (json.result?.homeHeroCarousel !== undefined) Object.assign(json.result, changes);
    await route.fulfill({ response, json });
  });

/** Drags a finger from one point to another, and lifts it. */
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
  // The finger rests before it lifts. The length of a flick would depend on the machine's load.
  await page.waitForTimeout(200);
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await devtools.detach();
}

export const TUTORIAL_TARGETS = [
  'points-home-pay',
  'points-home-actions',
  'home-discover-pages',
  'tab-wallet',
  'tab-actions',
  'tab-schedule',
  'tab-profile',
];

/** Goes through all steps of the tutorial, and checks that each spotlight is on its target. */
export async function walkTutorial(page: Page, targets = TUTORIAL_TARGETS) {
  for (const [index, id] of targets.entries()) {
    const number = 8 - targets.length + index;
    await expect(next(page)).toHaveText(`(${number}/7) ${number === 7 ? 'Okay' : 'Next'}`);
    await expect(async () => {
      const hole = (await page.getByTestId('tutorial-spotlight').boundingBox())!;
      const target = (await home(page)
        .getByTestId(id)
        .or(page.locator(`button[data-testid=${id}]`))
        .boundingBox())!;
      for (const side of ['x', 'y', 'width', 'height'] as const) {
        expect(Math.abs(hole[side] - target[side]), `${id}: ${side}`).toBeLessThanOrEqual(16);
      }
    }).toPass({ timeout: 15_000 });
    await expect(page.getByTestId('tutorial-spotlight')).toBeInViewport({ ratio: 1 });
    await expect(next(page)).toBeInViewport({ ratio: 1 });
    await next(page).click();
  }
  await expect(page.getByTestId('tutorial')).toBeHidden();
  await expect.poll(() => home(page).evaluate((list) => list.scrollTop)).toBe(0);
}
