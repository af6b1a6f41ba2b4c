// `npm run bench`: how long people wait, measured in Chromium against the exported app. Figures to
// compare, no test: nothing fails by the clock.
import { findChromium, installChromium, installPackages } from './install.mjs';
import { finished, run, startSandbox } from './run.mjs';

const RUNS = 9;

/** Each gets a fresh page that nothing was opened in yet, and gives milliseconds. */
const MEASURES = {
  'From opening the address to the first logo screen': async (page) => {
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
};

/** A cheap phone computes about four times slower than the machines that apps are written on. */
const DEVICES = { 'this machine': 1, 'a cheap phone': 4 };

installPackages();
installChromium();
await finished(run('node', ['scripts/export.mjs'], { stdio: ['ignore', 'ignore', 'inherit'] }));

const { chromium } = await import('@playwright/test');
const sandbox = await startSandbox();
const browser = await chromium.launch({ executablePath: findChromium() });

async function measure(take, slowdown) {
  const context = await browser.newContext({
    baseURL: sandbox.url,
    viewport: { width: 390, height: 844 },
  });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  const duration = await take(page);
  await context.close();
  return duration;
}

for (const [name, take] of Object.entries(MEASURES)) {
  console.log(name);
  for (const [device, slowdown] of Object.entries(DEVICES)) {
    const durations = [];
    for (let run = 0; run < RUNS; run += 1) durations.push(await measure(take, slowdown));
    durations.sort((a, b) => a - b);
    const [fastest, median, slowest] = [0, (RUNS - 1) / 2, RUNS - 1].map((place) =>
      Math.round(durations[place]),
    );
    console.log(`  ${device}: ${median} ms (${fastest} to ${slowest})`);
  }
}

await browser.close();
sandbox.stop();
