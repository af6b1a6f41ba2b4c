import { expect, type Page } from '@playwright/test';

import { openSignedIn, storedKeys } from './signIn.ts';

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
