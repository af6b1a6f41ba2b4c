import type { Page } from '@playwright/test';

import { openSignedIn } from './signIn.ts';

export const shownCode = (page: Page) => page.getByTestId('qr-code');

/** Opens the tickets, and waits until the phone can show their codes without a network. */
export async function openWallet(page: Page, email?: string): Promise<void> {
  const payloads = page.waitForResponse('**/api/tickets/batch-qr-payload');
  await openSignedIn(page, email);
  await page.getByTestId('tab-wallet').click();
  await payloads;
}

export async function openFirstTicket(page: Page): Promise<void> {
  await page.getByTestId('ticket-item').first().click();
  await page.getByTestId('ticket-qr-header').first().click();
}
