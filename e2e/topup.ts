import type { Page } from '@playwright/test';

import { enterCard } from './payment.ts';
import { button } from './screen.ts';

export const offer = (page: Page, { id }: { id: string | number }) =>
  page.getByTestId(`topup-card-${id}`).filter({ visible: true });

export const addButton = (page: Page, topUp: { id: string | number }) =>
  offer(page, topUp).getByRole('button', { name: /^Add to Cart/ });

export async function checkOut(page: Page, topUp: { id: string | number }) {
  await addButton(page, topUp).click();
  await button(page, 'Checkout').click();
}

export async function payTopUp(page: Page, testCard: { number: string }) {
  await page.getByTestId('topup-pay').click();
  await enterCard(page, testCard);
}
