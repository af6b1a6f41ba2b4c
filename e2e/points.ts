import { expect, type Page } from '@playwright/test';

import type { Entry } from '../sandbox/pages.ts';
import { installCamera } from './camera.ts';
import { button } from './screen.ts';
import { openSignedIn } from './signIn.ts';

/** The content of the QR code on a booth's counter. */
export async function boothCode(page: Page, name = 'Lemon Ferry'): Promise<string> {
  const booths = (await (await page.request.get('/sandbox/booths')).json()) as Entry[];
  return booths.find(({ text }) => text.includes(name))?.qr ?? '';
}

/** Opens the scanner for exhibitors' codes from the home screen. The camera sees no code yet. */
export async function openScanner(page: Page): Promise<void> {
  await installCamera(page);
  await openSignedIn(page);
  await button(page, 'Pay with TAVO Tokens').click();
  await page.getByTestId('viewfinder').waitFor();
}

export const openHistory = (page: Page) => button(page, 'View TAVO Tokens History').click();

export const amountField = (page: Page) => page.getByLabel('Enter Amount of TAVO Tokens');

/** Starts and ends on the home screen. The vote is for the charity "First Apron". */
export async function vote(page: Page): Promise<void> {
  await button(page, 'Donate Now').click();
  await page.getByRole('radio', { name: /First Apron.*20%/ }).click();
  await expect(button(page, 'Confirm')).toBeDisabled();
  await page.getByRole('checkbox').click();
  await button(page, 'Confirm').click();
  await expect(page.getByText('Donate to a Charity Record')).toBeVisible();
  await button(page, 'Back to Home Page').click();
  await expect(page.getByTestId('charity-home-card')).toContainText('Your Vote is First Apron.');
}
