import type { Page } from '@playwright/test';

import { enterCard } from './payment.ts';
import { press } from './screen.ts';

export const DAY_ONE = 'Rising Tide';

export const ticketType = (page: Page, name: string) =>
  page.getByTestId('ticket-type').filter({ has: page.getByText(name, { exact: true }) });

export async function chooseTickets(page: Page, name: string, quantity = 1) {
  await press(page, `Add to Cart: ${name}`);
  for (let count = 1; count < quantity; count += 1) {
    await ticketType(page, name).getByTestId('quantity-plus').click();
  }
}

export async function payWith(page: Page, card: { number: string }) {
  await press(page, 'Pay Now');
  await enterCard(page, card);
}
