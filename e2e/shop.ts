/*
 * Shared steps through the merch screens: open the shop, open a card, then add its products.
 */
import { expect, type Page } from '@playwright/test';

import { all, button } from './screen.ts';

export async function openShop(page: Page) {
  await page.getByTestId('tab-actions').click();
  await button(page, 'Merch Preview').click();
}

export const openCard = (page: Page, title: string) =>
  all(page, 'merch-card', title).getByRole('button').click();

export async function addToWishlist(page: Page, product: string, size?: string) {
  await all(page, 'product-card', product).click();
  // Leave out `size` for products without a choice of sizes.
  if (size !== undefined) await page.getByRole('radio', { name: size, exact: true }).click();
  await button(page, 'Add to Wishlist').click();
  // Fails if a limit refuses the product, since the button then stays.
  await expect(button(page, 'Add to Wishlist')).toHaveCount(0);
}
