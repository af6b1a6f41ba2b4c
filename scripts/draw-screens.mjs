// `npm run screens`: takes the README's picture, five screens of the exported app side by side.
import { chromium } from '@playwright/test';

import { installCamera, showToCamera } from '../e2e/camera.ts';
import { boothCode } from '../e2e/points.ts';
import { all, goBack, press } from '../e2e/screen.ts';
import { openFirstTicket, openWallet, shownCode } from '../e2e/wallet.ts';
import { findChromium } from './install.mjs';
import { startSandbox } from './run.mjs';

const PICTURE = 'docs/screens.png';
const PHONE = { width: 390, height: 844 };
/**
 * 2 days, 5 hours, 42 minutes and 17 seconds, or 193,337,000 ms: the time that the countdown has
 * left in the picture.
 */
const BEFORE_OPENING_MS = ((2 * 24 + 5) * 3600 + 42 * 60 + 17) * 1000;

const sandbox = await startSandbox();
// Runs on an uncaught error too, so that a failed shot doesn't leave the sandbox's process behind.
process.on('exit', sandbox.stop);
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ baseURL: sandbox.url, viewport: PHONE, locale: 'en-HK' });

/**
 * Takes a locator rather than a page state: the first match has to be visible before the wait for
 * the animations starts. Returns the PNG as a buffer, and nothing is written to disk yet.
 */
async function shoot(awaited) {
  await awaited.first().waitFor();
  // Pictures fade in, and sheets slide.
  await page.waitForTimeout(2000);
  return page.screenshot();
}

await installCamera(page);
await openWallet(page);
const wallet = await shoot(all(page, 'ticket-item'));
await openFirstTicket(page);
const ticket = await shoot(shownCode(page));
await press(page, 'Close');

await page.getByTestId('tab-schedule').click();
const schedule = await shoot(all(page, 'schedule-card'));

await page.getByTestId('tab-home').click();
await press(page, 'Pay with TAVO Tokens');
await showToCamera(page, await boothCode(page));
await page.getByTestId('amount-chip-2').click();
const booth = await shoot(all(page, 'balance-card'));
await goBack(page);

// The sample festival began today, and home counts down only before that.
const { data: festival } = await (await page.request.get('/api/events/24')).json();
// Only the date stands still; timers run on, so the page still loads and the pause in `shoot`
// still ends. The reload lets the app start with this date. Home comes last because the page keeps
// the false time from here on.
await page.clock.setFixedTime(Date.parse(festival.startDate) - BEFORE_OPENING_MS);
await page.reload();
const home = await shoot(all(page, 'home-countdown'));

/**
 * A fresh page, without the phone's viewport and the fixed clock.
 */
const sheet = await browser.newPage();
await sheet.setContent(`
  <style>
    main { display: flex; gap: 20px; width: max-content; }
    img { padding-top: 16px; background: black; border: 1px solid #555; border-radius: 20px; }
  </style>
  <main>${[home, schedule, wallet, ticket, booth]
    .map((shot) => `<img src="data:image/png;base64,${shot.toString('base64')}">`)
    .join('')}</main>`);
await sheet.locator('main').screenshot({ path: PICTURE, omitBackground: true });
await browser.close();
console.log(`Wrote ${PICTURE}`);
// Fires the exit handler above, which stops the sandbox; its open pipe could otherwise keep this
// script running.
process.exit();
