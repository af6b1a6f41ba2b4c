import type { Page } from '@playwright/test';

import type { Entry } from '../sandbox/pages.ts';
import { installCamera } from './camera.ts';
import { openSignedIn } from './signIn.ts';

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

/** The text of the code on a booth's counter. */
export async function boothCode(page: Page, name = 'Lemon Ferry'): Promise<string> {
  const booths = (await (await page.request.get('/sandbox/booths')).json()) as Entry[];
  return booths.find(({ text }) => text.includes(name))?.code ?? '';
}

/** From the home screen to the vendor scanner, with a camera that sees nothing yet. */
export async function openScanner(page: Page): Promise<void> {
  await installCamera(page);
  await openSignedIn(page);
  await button(page, 'Pay with TAVO Tokens').click();
  await page.getByTestId('viewfinder').waitFor();
}

export const openHistory = (page: Page) => button(page, 'View TAVO Tokens History').click();
