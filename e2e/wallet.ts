import { expect, type Page } from '@playwright/test';
import jsQR from 'jsqr';
import { PNG } from 'pngjs';

import type { ScanResult } from '../sandbox/gate.ts';
import { openSignedIn } from './signIn.ts';
import { storedKeys } from './stored.ts';

export const shownCode = (page: Page) => page.getByTestId('qr-code');

/** Opens the tickets, and waits until the phone can show their codes offline. */
export async function openWallet(page: Page, email?: string): Promise<void> {
  // If the access token has just expired, the first call is refused and sent again.
  const payloads = page.waitForResponse(
    (answer) => answer.url().endsWith('/api/tickets/batch-qr-payload') && answer.ok(),
  );
  await openSignedIn(page, email);
  await page.getByTestId('tab-wallet').click();
  const { data } = await (await payloads).json();
  const isPayload = (key: string) => key.startsWith('v3_ticket_payload_');
  await expect
    .poll(async () => (await storedKeys(page)).secure.filter(isPayload))
    .toHaveLength(data.results.length);
}

export async function openFirstTicket(page: Page): Promise<void> {
  await page.getByTestId('ticket-item').first().click();
  await page.getByTestId('ticket-qr-header').first().click();
}

/** The white margin that a scanner needs around a QR code, in pixels. */
const QUIET_ZONE = 12;

/**
 * Reads the topmost QR code as a scanner would. The screenshot shows only that one, since the
 * corners of a dimmed code beneath it would confuse the decoder.
 */
export async function readCode(page: Page): Promise<string | undefined> {
  const [box] = await shownCode(page)
    .filter({ visible: true })
    .last()
    .evaluateAll((codes) => codes.map((code) => code.getBoundingClientRect().toJSON() as DOMRect));
  if (!box) return undefined;
  const clip = {
    x: box.x - QUIET_ZONE,
    y: box.y - QUIET_ZONE,
    width: box.width + 2 * QUIET_ZONE,
    height: box.height + 2 * QUIET_ZONE,
  };
  const { data, width, height } = PNG.sync.read(await page.screenshot({ clip }));
  return jsQR(new Uint8ClampedArray(data), width, height)?.data;
}

/** Enlarges the QR code, and reads it as soon as a scanner could. */
export async function showCode(page: Page): Promise<string> {
  await shownCode(page).click();
  let text: string | undefined;
  await expect.poll(async () => (text = await readCode(page))).toBeDefined();
  return text ?? '';
}

/**
 * Scans a code at the gate. The gate has its own network, so this works while the app is offline.
 */
export async function scan(page: Page, text: string): Promise<ScanResult> {
  const answer = await page.request.post('/gate/scan', { data: { text } });
  return (await answer.json()) as ScanResult;
}
