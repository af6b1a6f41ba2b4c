import { expect, type Locator, type Page } from '@playwright/test';

/** Screens that were left stay in the page. */
export const shown = (locator: Locator) => locator.filter({ visible: true });

export const button = (page: Page, name: string | RegExp) =>
  shown(page.getByRole('button', { name, exact: true }));
export const text = (page: Page, words: string | RegExp) => shown(page.getByText(words));
export const all = (page: Page, testId: string, hasText?: string) =>
  shown(page.getByTestId(testId)).filter({ hasText });

/** Of several buttons with this name, the one on top. */
export const press = (page: Page, name: string) => button(page, name).last().click();
export const goBack = (page: Page) => press(page, 'Back');
export const see = (page: Page, words: string | RegExp) =>
  expect(text(page, words).last()).toBeVisible();

/** Reads a message, and sends it away. */
export async function dismiss(page: Page, words: string | RegExp, by = 'OK') {
  await expect(page.getByText(words)).toBeVisible();
  await press(page, by);
  await expect(page.getByText(words)).toBeHidden();
}
