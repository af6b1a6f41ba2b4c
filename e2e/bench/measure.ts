import type { CDPSession, Locator, Page } from '@playwright/test';

export interface Measure {
  /**
   * Brings a fresh page to the point where the measurement starts. The CPU isn't slowed down yet.
   */
  prepare?: (page: Page) => Promise<unknown>;
  /** Returns milliseconds. */
  measure: (page: Page, devtools: CDPSession) => Promise<number>;
}

/**
 * The `measures` that each file in `areas/` exports. The key is a sentence that says what is
 * measured.
 */
export type Measures = Record<string, Measure>;

/** Users take at least this long to find the next button. By then, the app is idle. */
export const pause = (page: Page) => page.waitForTimeout(600);

/** The time from an event that `act` causes to the frame after `selector` becomes visible. */
async function timeFromEvent(
  page: Page,
  type: 'click' | 'input',
  act: () => Promise<unknown>,
  selector: string,
): Promise<number> {
  const duration = page.evaluate(
    async ([type, selector]) => {
      const event = await new Promise<Event>((resolve) => {
        addEventListener(type, resolve, { capture: true, once: true });
      });
      const nextFrame = () => new Promise(requestAnimationFrame);
      // Screens that were left stay in the page.
      const isShown = () =>
        [...document.querySelectorAll(selector)].some((element) => element.checkVisibility());
      while (!isShown()) await nextFrame();
      await nextFrame();
      return performance.now() - event.timeStamp;
    },
    [type, selector] as const,
  );
  await act();
  return duration;
}

/** The time from a tap until an element that matches the CSS selector is visible. */
export const timeFromTap = (target: Locator, selector: string) =>
  timeFromEvent(target.page(), 'click', () => target.click(), selector);

/** The time from typing into a field until an element that matches the CSS selector is visible. */
export const timeFromTyping = (field: Locator, text: string, selector: string) =>
  timeFromEvent(field.page(), 'input', () => field.fill(text), selector);

/** The time from opening the app, with what the page has stored, until the CSS selector matches. */
export async function timeFromOpening(page: Page, selector: string, path = '/'): Promise<number> {
  await page.goto(path, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(
    (selector) => document.querySelector(selector)?.checkVisibility() && performance.now(),
    selector,
  );
  return Number(await shown.jsonValue());
}

/** The longest frame during `act` and shortly after it, in milliseconds. */
export async function longestFrame(page: Page, act: () => Promise<unknown>): Promise<number> {
  const watch = await page.evaluateHandle(() => {
    const watch = { longest: 0 };
    const look = (last: number) =>
      requestAnimationFrame((frame) => {
        watch.longest = Math.max(watch.longest, frame - last);
        look(frame);
      });
    requestAnimationFrame(look);
    return watch;
  });
  await act();
  await page.waitForTimeout(300);
  return watch.evaluate(({ longest }) => longest);
}

/** Swipes up in the middle of the screen, with momentum. */
export async function swipeUp(page: Page, devtools: CDPSession, times = 6): Promise<void> {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: number[]) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: points.map((y) => ({ x: 195, y })),
    });
  for (let swipe = 0; swipe < times; swipe += 1) {
    await touch('touchStart', 640);
    for (let y = 620; y > 130; y -= 25) await touch('touchMove', y);
    await touch('touchEnd');
    await page.waitForTimeout(150);
  }
}
