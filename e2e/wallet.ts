import { expect, type Page } from '@playwright/test';
import jsQR from 'jsqr';
import { PNG } from 'pngjs';

import type { ScanResult } from '../sandbox/gate.ts';
import { openSignedIn } from './signIn.ts';
import { storedKeys } from './stored.ts';

export const shownCode = (page: Page) => page.getByTestId('qr-code');

/** Opens the tickets, and waits until the phone can show their codes without a network. */
export async function openWallet(page: Page, email?: string): Promise<void> {
  // With a token that has just run out the first call is refused, and sent again.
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

/** The white around a code that a scanner needs, in pixels. */
const QUIET_ZONE = 12;

/**
 * What a scanner reads of the topmost code. It aims at that one alone: the corners of a dimmed code
 * beneath would confuse it.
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

/** Holds the code up large, until a scanner can read it. */
export async function showCode(page: Page): Promise<string> {
  await shownCode(page).click();
  let text: string | undefined;
  await expect.poll(async () => (text = await readCode(page))).toBeDefined();
  return text ?? '';
}

/** The gate, which is no part of the app and has a network of its own. */
export async function scan(page: Page, text: string): Promise<ScanResult> {
  const answer = await page.request.post('/gate/scan', { data: { text } });
  return (await answer.json()) as ScanResult;
}
