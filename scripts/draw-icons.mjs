// Draws the pictures of the app's icon and splash screen from `assets/mark.svg`. Run it after a
// change there: npm run icons
import { readFileSync } from 'node:fs';

import { chromium } from '@playwright/test';

import { colors } from '../src/config/theme.ts';
import { findChromium } from './install.mjs';

const mark = readFileSync('assets/mark.svg', 'utf8');
/** Android tints the shape by itself: what shows is what is not transparent. */
const shape = mark.replace(/<rect id="foam".*/, '');

const PICTURES = [
  { file: 'icon', size: 1024, share: 0.64, ground: colors.background.primary },
  // The launcher cuts its own shape out of the middle two thirds.
  { file: 'icon-foreground', size: 1024, share: 0.48 },
  { file: 'icon-monochrome', size: 1024, share: 0.48, drawing: shape },
  { file: 'splash', size: 768, share: 1 },
  { file: 'favicon', size: 96, share: 1 },
];

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const { file, size, share, ground = 'transparent', drawing = mark } of PICTURES) {
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(
    `<body style="margin:0;height:100vh;display:grid;place-items:center;background:${ground}">
      <div style="width:${share * 100}%">${drawing}</div>
    </body>`,
  );
  await page.screenshot({ path: `assets/${file}.png`, omitBackground: true });
}
await browser.close();
