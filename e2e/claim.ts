/*
 * Hands a ticket over to someone else through the app's transfer form. fillRecipient only fills in
 * the fields, so its caller still has to tick the box and confirm, as sendTicket does before it
 * waits for the sheet to close.
 */
import { expect, type Page } from '@playwright/test';

import { press, see } from './screen.ts';

export async function fillRecipient(page: Page, email: string) {
  await page.getByLabel('First Name*').fill('Tom');
  await page.getByLabel('Last Name*').fill('Yip');
  await page.getByLabel('Email address*').fill(email);
  await page.getByLabel('Re-enter Email address').fill(email);
}

/** Starts on the open sheet of a ticket. */
export async function sendTicket(page: Page, email: string) {
  await press(page, 'Transfer Ticket');
  await fillRecipient(page, email);
  await page.getByRole('checkbox').click();
  await press(page, 'Confirm Transfer');
  await see(page, `Ticket transfer link has been sent to ${email}`);
  await press(page, 'Okay');
  await expect(page.getByTestId('ticket-detail')).toBeHidden();
}
