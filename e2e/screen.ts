import { expect, type Locator, type Page } from '@playwright/test';

/** Screens that were left stay in the page, so this keeps only what is visible. */
export const shown = (locator: Locator) => locator.filter({ visible: true });

export const button = (page: Page, name: string | RegExp) =>
  shown(page.getByRole('button', { name, exact: true }));
export const text = (page: Page, words: string | RegExp) => shown(page.getByText(words));
export const all = (page: Page, testId: string, hasText?: string) =>
  shown(page.getByTestId(testId)).filter({ hasText });

/** Presses the topmost button with this name. */
export const press = (page: Page, name: string) => button(page, name).last().click();
export const goBack = (page: Page) => press(page, 'Back');
export const see = (page: Page, words: string | RegExp) =>
  expect(text(page, words).last()).toBeVisible();

/** Waits for a message, and closes it. */
export async function dismiss(page: Page, words: string | RegExp, by = 'OK') {
  await expect(page.getByText(words)).toBeVisible();
  await press(page, by);
  await expect(page.getByText(words)).toBeHidden();
}

/** The fonts that render a text. A character that none of them has shows as a box. */
export async function facesOf(text: Locator): Promise<string[]> {
  const devtools = await text.page().context().newCDPSession(text.page());
  await devtools.send('DOM.enable');
  await devtools.send('CSS.enable');
  await text.evaluate((element) => element.setAttribute('data-examined', ''));
  const { root } = await devtools.send('DOM.getDocument');
  const selector = '[data-examined]';
  const node = await devtools.send('DOM.querySelector', { nodeId: root.nodeId, selector });
  const { fonts } = await devtools.send('CSS.getPlatformFontsForNode', node);
  await text.evaluate((element) => element.removeAttribute('data-examined'));
  await devtools.detach();
  return fonts.map((font) => font.familyName);
}
