import type { CDPSession, Locator, Page } from '@playwright/test';

export interface Measure {
  /** Leads a fresh page to where the wait begins, at the machine's full speed. */
  prepare?: (page: Page) => Promise<unknown>;
  /** Gives milliseconds. */
  measure: (page: Page, devtools: CDPSession) => Promise<number>;
}

/** What each file in `areas/` exports as `measures`, by the sentence that says what is measured. */
export type Measures = Record<string, Measure>;

/** People take at least as long to find the next button, and the app has come to rest by then. */
export const pause = (page: Page) => page.waitForTimeout(600);

/** From an event that `act` causes to the frame after the one in which `selector` is visible. */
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
      // A screen that was left stays in the page.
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

/** From a tap until something that the CSS selector finds is drawn. */
export const timeFromTap = (target: Locator, selector: string) =>
  timeFromEvent(target.page(), 'click', () => target.click(), selector);

/** From a text put into a field until something that the CSS selector finds is drawn. */
export const timeFromTyping = (field: Locator, text: string, selector: string) =>
  timeFromEvent(field.page(), 'input', () => field.fill(text), selector);

/** From opening the app, with what the page has stored, until the CSS selector finds something. */
export async function timeFromOpening(page: Page, selector: string, path = '/'): Promise<number> {
  await page.goto(path, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(
    (selector) => document.querySelector(selector)?.checkVisibility() && performance.now(),
    selector,
  );
  return Number(await shown.jsonValue());
}

/** The longest frame from now on, for as long as `act` takes and a moment more. */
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

/** Flicks what lies in the middle of the screen upwards, as a thumb does. */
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
