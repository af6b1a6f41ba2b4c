import type { Page } from '@playwright/test';

import { openSignedIn } from './signIn.ts';
import { expect, goOffline, goOnline, test } from './test.ts';

const press = (page: Page, name: string) => page.getByRole('button', { name }).click();

/** Every start brings new tokens behind the first screen; whoever leaves before they are stored is out. */
async function untilChecked(page: Page, start: () => Promise<unknown>) {
  const answer = page.waitForResponse('**/api/auth/session');
  await start();
  const { refreshToken } = await (await answer).json();
  await expect.poll(async () => (await stored(page)).secure.refresh_token).toBe(refreshToken);
  await expectSignedIn(page);
}

const signIn = (page: Page) => untilChecked(page, () => openSignedIn(page));

const expectSignedIn = (page: Page) => expect(page.getByTestId('tab-wallet')).toBeVisible();
const expectSignedOut = (page: Page) =>
  expect(page.getByRole('heading', { name: 'Sign In or Sign Up' })).toBeVisible();

const refreshes = (page: Page) => {
  const statuses: number[] = [];
  page.on('response', (response) => {
    if (response.url().endsWith('/api/auth/refresh')) statuses.push(response.status());
  });
  return statuses;
};

/** All that the phone holds, in both stores. */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const result = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const database = await result(indexedDB.open('secure-store'));
    const entries = database.transaction('entries').objectStore('entries');
    const [keys, values] = await Promise.all([
      result(entries.getAllKeys()),
      result(entries.getAll()),
    ]);
    const secure = Object.fromEntries(keys.map((key, index) => [String(key), values[index]]));
    return { secure, plain: { ...localStorage } };
  });

test('a visitor who has signed in stays in', async ({ page }) => {
  await signIn(page);
  await page.reload();
  await expectSignedIn(page);
});

test('at the gate without a network, yesterday’s visitor is still in', async ({
  page,
  sandbox,
}) => {
  await sandbox.setTokenLifetime(-1);
  await goOffline(page);
  await openSignedIn(page);
  await expectSignedIn(page);

  await sandbox.setTokenLifetime(3600);
  const answers = refreshes(page);
  await goOnline(page);
  await untilChecked(page, () => page.reload());
  await untilChecked(page, () => page.reload());
  expect(answers).toEqual([200]);
});

test('whom the back end no longer knows is told to sign in again', async ({ page, sandbox }) => {
  await signIn(page);
  await sandbox.signOutEverybody();
  await page.reload();
  await expect(page.getByText('Session expired. Please log in again.')).toBeVisible();
  await press(page, 'OK');
  await expectSignedOut(page);
  await page.reload();
  await expectSignedOut(page);
});

test('a sign-out leaves nothing of the visitor on the phone', async ({ page }) => {
  await signIn(page);
  expect((await stored(page)).secure).toHaveProperty('user_data');
  await page.evaluate(() => localStorage.setItem('last_login_identifier', '{}'));

  await press(page, 'Sign out');
  await expectSignedOut(page);
  const { secure, plain } = await stored(page);
  const personal = /token|user|owner|pending|payload|qr/i;
  expect(Object.keys(secure).filter((key) => personal.test(key))).toEqual([]);
  // What the CMS says is the same for everybody, and the next screen may have asked it already.
  const kept = Object.keys(plain).filter((key) => !key.startsWith('sanity_cache_'));
  expect(kept.sort()).toEqual(['auth_schema_version', 'is_first_launch', 'last_login_identifier']);
});

test('a sign-out needs no back end', async ({ page }) => {
  await signIn(page);
  await goOffline(page);
  await press(page, 'Sign out');
  await expectSignedOut(page);
  await page.reload();
  await expectSignedOut(page);
});
