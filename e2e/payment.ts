import type { Page } from '@playwright/test';

import { press } from './screen.ts';

/** Fills in the test card form, which every kind of payment opens. */
export async function enterCard(page: Page, { number }: { number: string }) {
  await page.getByTestId('test-card-input').fill(number);
  await press(page, 'Pay');
}

export async function enterPrefix(page: Page, digits: string) {
  await page.getByTestId('card-prefix-input').fill(digits);
  await press(page, 'Confirm');
}
