// `npm run bench`: how long people wait, measured in Chromium against the exported app. Figures to
// compare, no test: nothing fails by the clock.
import { findChromium, installChromium, installPackages } from './install.mjs';
import { finished, run, startSandbox } from './run.mjs';

const RUNS = 9;

/** Each gets a fresh page that nothing was opened in yet, and gives milliseconds. */
const MEASURES = {
  'From opening the address to the first logo screen': {
    measure: async (page) => {
      await page.goto('/', { waitUntil: 'commit' });
      const logo = await page.waitForFunction(() =>
        [...document.querySelectorAll('img, svg')].some(
          (picture) =>
            picture.naturalWidth !== 0 &&
            // The picture itself is drawn as the ground of its parent, which fades in.
            picture.parentElement.checkVisibility({ checkOpacity: true }),
        )
          ? performance.now()
          : false,
      );
      return logo.jsonValue();
    },
  },

  'From the tap on a ticket to its code for the gate': {
    prepare: async (page) => {
      await openWallet(page);
      await page.getByTestId('ticket-item').first().click();
      // People take at least as long to find the next button.
      await page.waitForTimeout(600);
    },
    measure: async (page) => {
      const code = page.evaluate(async () => {
        const tap = await new Promise((resolve) => {
          addEventListener('click', resolve, { capture: true, once: true });
        });
        const nextFrame = () => new Promise(requestAnimationFrame);
        while (!document.querySelector('[data-testid=qr-code] path')) await nextFrame();
        await nextFrame();
        return performance.now() - tap.timeStamp;
      });
      await page.getByTestId('ticket-qr-header').first().click();
      return code;
    },
  },

  'The longest frame while a wallet of 200 tickets scrolls': {
    prepare: async (page) => {
      await openWallet(page, visitorWithManyTickets.email);
      await page.waitForTimeout(600);
    },
    measure: async (page, devtools) => {
      const longest = page.evaluate(async () => {
        const nextFrame = () => new Promise(requestAnimationFrame);
        const end = (await nextFrame()) + 2500;
        let longest = 0;
        for (let last = await nextFrame(); last < end;) {
          const frame = await nextFrame();
          longest = Math.max(longest, frame - last);
          last = frame;
        }
        return longest;
      });
      const touch = (type, ...points) =>
        devtools.send('Input.dispatchTouchEvent', {
          type,
          touchPoints: points.map((y) => ({ x: 195, y })),
        });
      for (let swipe = 0; swipe < 6; swipe += 1) {
        await touch('touchStart', 640);
        for (let y = 620; y > 130; y -= 25) await touch('touchMove', y);
        await touch('touchEnd');
        await page.waitForTimeout(150);
      }
      return longest;
    },
  },
};

/** A cheap phone computes about four times slower than the machines that apps are written on. */
const DEVICES = { 'this machine': 1, 'a cheap phone': 4 };

installPackages();
installChromium();
await finished(run('node', ['scripts/export.mjs'], { stdio: ['ignore', 'ignore', 'inherit'] }));

const { chromium } = await import('@playwright/test');
const { openWallet } = await import('../e2e/wallet.ts');
const { visitorWithManyTickets } = await import('../sandbox/visitors.ts');
const sandbox = await startSandbox();
const browser = await chromium.launch({ executablePath: findChromium() });

async function takeTime({ prepare, measure }, slowdown) {
  const context = await browser.newContext({
    baseURL: sandbox.url,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
  });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await prepare?.(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  const duration = await measure(page, devtools);
  await context.close();
  return duration;
}

for (const [name, steps] of Object.entries(MEASURES)) {
  console.log(name);
  for (const [device, slowdown] of Object.entries(DEVICES)) {
    const durations = [];
    for (let run = 0; run < RUNS; run += 1) durations.push(await takeTime(steps, slowdown));
    durations.sort((a, b) => a - b);
    const [fastest, median, slowest] = [0, (RUNS - 1) / 2, RUNS - 1].map((place) =>
      Math.round(durations[place]),
    );
    console.log(`  ${device}: ${median} ms (${fastest} to ${slowest})`);
  }
}

await browser.close();
sandbox.stop();
