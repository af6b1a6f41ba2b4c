import type { Page } from '@playwright/test';

import { button } from './screen.ts';

export async function openFromProfile(page: Page, entry: string) {
  await page.getByTestId('tab-profile').click();
  await button(page, entry).click();
}

export const avatar = (page: Page) => button(page, 'Update Photo').locator('img');
