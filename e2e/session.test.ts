/*
 * Checks whether a visitor stays signed in through restarts, lost connections and sessions ended
 * by the back end, and what is left on the phone after a sign-out. A reload plays the part of a
 * restart. The screen tells whether somebody is signed in, and the stored keys tell whether the
 * phone agrees.
 */
import type { Page } from '@playwright/test';

import { openSignedIn, signOut } from './signIn.ts';
import { storedKeys } from './stored.ts';
import { expect, goOffline, goOnline, test } from './test.ts';
import { openFirstTicket, openWallet, shownCode } from './wallet.ts';

const press = (page: Page, name: string) => page.getByRole('button', { name }).click();

async function signIn(page: Page) {
  await openSignedIn(page);
  await expectSignedIn(page);
}

const expectSignedIn = (page: Page) => expect(page.getByTestId('tab-wallet')).toBeVisible();
const expectSignedOut = (page: Page) =>
  expect(page.getByRole('heading', { name: 'Sign In or Sign Up' })).toBeVisible();

/**
 * Hears only responses that arrive after the call, so call it before the page load in question.
 * The returned array keeps filling, so read it at the end.
 */
const refreshes = (page: Page) => {
  const statuses: number[] = [];
  page.on('response', (response) => {
    if (response.url().endsWith('/api/auth/refresh')) statuses.push(response.status());
  });
  return statuses;
};

test('a signed-in visitor is still signed in after a restart', async ({ page }) => {
  await signIn(page);
  await page.reload();
  await expectSignedIn(page);
});

test('an expired access token signs nobody out while the phone is offline', async ({
  page,
  sandbox,
}) => {
  // Applies to new tokens only, so it must precede the sign-in. With -1 the token has expired as
  // soon as it is issued.
  await sandbox.setTokenLifetime(-1);
  await signIn(page);
  await goOffline(page);
  await page.reload();
  await expectSignedIn(page);

  // The app is closed while the network returns: interrupting a refresh would lose the session.
  await page.goto('/outbox');
  await goOnline(page);
  // The refresh now brings a token valid for an hour, so the second reload has no need of another.
  await sandbox.setTokenLifetime(3600);
  const answers = refreshes(page);
  // Awaited only after the navigation, but created before it, so that a quick answer isn't missed.
  const welcome = page.waitForResponse('**/api/auth/session');
  await page.goto('/');
  await welcome;
  await page.waitForLoadState('networkidle');
  await expectSignedIn(page);
  await page.reload();
  await expectSignedIn(page);
  // Two page loads, one refresh: the first load renewed the expired token and the second found it
  // still valid.
  expect(answers).toEqual([200]);
});

test('a visitor whose session the back end has ended is told to sign in again', async ({
  page,
  sandbox,
}) => {
  await signIn(page);
  await sandbox.signOutEverybody();
  await page.reload();
  await expect(
    page.getByRole('dialog', { name: 'Session expired. Please log in again.' }),
  ).toBeVisible();
  await press(page, 'OK');
  await expectSignedOut(page);
  // The dialog could have changed the screen alone. A second start shows that the old session
  // isn't picked up again.
  await page.reload();
  await expectSignedOut(page);
});

test('a sign-out leaves nothing of the visitor on the phone', async ({ page }) => {
  await openWallet(page);
  await openFirstTicket(page);
  await expect(shownCode(page)).toBeVisible();
  // IndexedDB returns keys in ascending order, so one pattern can ask for the names
  // alphabetically.
  const before = (await storedKeys(page)).secure.join();
  // Proves that there was something to delete; without it, the empty list below would mean little.
  expect(before).toMatch(/access_token.*active_qr_presentation_.*user_data.*v3_ticket_payload_/);

  await press(page, 'Close');
  // Written by hand, to show that this key survives the sign-out.
  await page.evaluate(() => localStorage.setItem('last_login_identifier', '{}'));

  await signOut(page);
  await expectSignedOut(page);
  const { secure, plain } = await storedKeys(page);
  expect(secure.filter((key) => /token|user|owner|pending|payload|qr/i.test(key))).toEqual([]);
  // CMS content is the same for everybody, and the next screen may have loaded some already.
  expect(plain.filter((key) => !key.startsWith('sanity_cache_')).sort()).toEqual([
    'auth_schema_version',
    'is_first_launch',
    'last_login_identifier',
  ]);
});

test('a sign-out needs no back end', async ({ page }) => {
  await signIn(page);
  await goOffline(page);
  await signOut(page);
  await expectSignedOut(page);
  await page.reload();
  await expectSignedOut(page);
});

test('a sign-out that was cut short is finished at the next start', async ({ page }) => {
  await openWallet(page);
  await openFirstTicket(page);
  await expect(shownCode(page)).toBeVisible();
  await press(page, 'Close');

  const isPending = page.waitForRequest('**/push/unregister');
  // The handler neither answers nor aborts, so the request hangs and the sign-out stops halfway.
  await page.route('**/push/unregister', () => undefined);
  await signOut(page);
  await isPending;
  // The ticket payload is still stored, so the sign-out really was interrupted before its
  // clean-up.
  expect((await storedKeys(page)).secure.join()).toMatch(/v3_ticket_payload_/);

  // The route outlives the reload, so the clean-up must succeed without an answer to this request.
  await page.reload();
  await expectSignedOut(page);
  expect((await storedKeys(page)).secure.join()).not.toMatch(/payload|owner|due/);
});
