import type { Page } from '@playwright/test';

import { addCamera, expectHeading, field, pick, shutter, takeSelfie } from './onboarding.ts';
import { avatar } from './profile.ts';
import { tapMessage } from './push.ts';
import { all, button, facesOf } from './screen.ts';
import { openSignedIn, signOut } from './signIn.ts';
import { selfieFiles, storedKeys } from './stored.ts';
import { expect, readyMadeVisitor as mei, test } from './test.ts';

const NEW_PASSWORD = 'Harbour-99';

const profile = (page: Page) => page.getByTestId('profile-screen');
const choose = (page: Page, name: string) => profile(page).getByRole('button', { name }).click();
const answer = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).click();

async function openProfile(page: Page) {
  await openSignedIn(page);
  await page.getByTestId('tab-profile').click();
}

async function reloadProfile(page: Page) {
  const checked = page.waitForResponse('**/api/auth/session');
  await page.reload();
  await checked;
  await page.getByTestId('tab-profile').click();
}

const signIn = (page: Page, password = mei.password) =>
  page.request.post('/api/auth/login/email', { data: { email: mei.email, password } });

/** Reads Mei's account from the sandbox. */
const recordOfMei = async (page: Page) => (await (await signIn(page)).json()).data.user;

async function expectNothingOfMei(page: Page) {
  await expect(page.getByTestId('auth-next-button')).toBeVisible();
  await expect(page.getByText(/session.*expired/i)).toHaveCount(0);
  expect(await selfieFiles(page)).toEqual([]);
  const { secure, plain } = await storedKeys(page);
  const personal = [...secure, ...plain].filter((key) =>
    /token|user|owner|ticket|voucher|login/i.test(key),
  );
  expect(personal.filter((key) => key !== 'last_login_identifier')).toEqual([]);
}

test('changes of names, answers, interests and language survive a reload', async ({ page }) => {
  await openProfile(page);
  await choose(page, 'Account Information');
  await expect(field(page, 'Email*')).not.toBeEditable();
  await field(page, 'First Name*').fill('Mei Ling');
  await field(page, 'Phone Number').fill('852 6000 1111');
  await pick(page, 'Age Range', '35-44');
  await button(page, 'Save').click();
  await answer(page, 'OK');
  await expectHeading(page, 'Mei Ling Lam');

  const interest = (name: string) => page.getByRole('checkbox', { name, exact: true });
  await choose(page, 'My Preferences');
  await interest('EDM').click();
  await expect(button(page, 'Save')).toBeDisabled();
  await interest('Rock').click();
  await button(page, 'Save').click();

  await choose(page, 'Language');
  // The Traditional Chinese font has no "简".
  await expect
    .poll(() => facesOf(page.getByText('简体中文')))
    .toContainEqual(expect.stringContaining('Noto Sans SC'));
  await page.getByRole('radio', { name: '繁體中文' }).click();
  await expect(profile(page).getByRole('button', { name: '繁體中文' })).toBeVisible();
  await expect(page.getByText(/Sign Out|Account Information|My Wallet/)).toHaveCount(0);
  expect(await recordOfMei(page)).toMatchObject({
    firstName: 'Mei Ling',
    phoneNumber: '+85260001111',
    languagePreference: 'zh-Hant',
  });

  await reloadProfile(page);
  await expectHeading(page, 'Mei Ling Lam');
  await choose(page, '繁體中文');
  await page.getByRole('radio', { name: 'English' }).click();
  await choose(page, 'My Preferences');
  await expect(interest('Rock')).toBeChecked();
  await expect(interest('EDM')).not.toBeChecked();
  await button(page, 'Back').click();
  await choose(page, 'Account Information');
  await expect(page.getByRole('combobox', { name: 'Age Range' })).toContainText('35-44');
  await expect(page.getByTestId('country-picker')).toContainText('Hong Kong');
});

test('messages are switched off and on, and a failed switch rolls back', async ({
  page,
  sandbox,
}) => {
  const messages = page.getByRole('switch', { name: 'Notifications' });
  const flip = async () => {
    const sent = page.waitForResponse('**/notification-opt-in');
    await messages.click();
    await sent;
  };
  // Home asks for the permission once, shortly after it opens.
  const asked = page.waitForResponse('**/notification-opt-in');
  await openSignedIn(page);
  await asked;
  await page.getByTestId('tab-profile').click();
  await expect(messages).toBeChecked();

  await sandbox.misbehave({
    kind: 'refuse',
    path: `/api/user-service/enduser/${mei._sfId}/notification`,
  });
  await flip();
  await expect(messages).toBeChecked();
  await sandbox.behave();

  await flip();
  expect((await recordOfMei(page)).notificationOptIn).toBe(false);
  await reloadProfile(page);
  await expect(profile(page).getByText('We use notifications')).toBeVisible();
  await expect(messages).not.toBeChecked();

  await flip();
  await expect(messages).toBeChecked();
  expect((await recordOfMei(page)).notificationOptIn).toBe(true);
  expect(JSON.stringify(await sandbox.call('GET', '/sandbox/phones'))).toContain(mei.id);
});

test('a new selfie shows after its processing, and a deleted one is gone', async ({ page }) => {
  await addCamera(page);
  await openProfile(page);
  await expect(avatar(page)).toBeVisible();
  const before = await avatar(page).getAttribute('src');
  await choose(page, 'Update Photo');
  await takeSelfie(page);
  await expect(avatar(page)).toBeVisible({ timeout: 30_000 });
  await expect(avatar(page)).not.toHaveAttribute('src', before ?? '');
  await expect.poll(() => selfieFiles(page)).toEqual([`${mei._sfId}_v2_256.jpg`]);

  await tapMessage(page, { screen: 'SelfieManagement' });
  await button(page, 'Delete Photo').click();
  await answer(page, 'Delete');
  await expect(page.getByText('Photo deleted successfully')).toBeVisible();
  await answer(page, 'OK');
  await expect(shutter(page)).toBeVisible();
  expect(await selfieFiles(page)).toEqual([]);
  expect((await recordOfMei(page)).pictureVersion).toBe(0);
  await page.reload();
  await expect(shutter(page)).toBeVisible();
});

for (const way of ['code', 'link', 'code, and a second sign-in']) {
  test(`the password is reset by ${way}, and then signs in`, async ({ page, sandbox }) => {
    const favorites = ['gid://shopify/Collection/7002'];
    await page.route('**/me/favorites', (route) => route.fulfill({ json: { favorites } }));
    await page.route('**/reset-password-after-magic-link', async (route) => {
      const response = await route.fetch();
      // The back end may answer without tokens. Then the app signs in with the new password.
      const withoutTokens = { response, json: { success: true } };
      await route.fulfill(way.includes('sign-in') ? withoutTokens : { response });
    });
    await openProfile(page);
    await choose(page, 'Reset Password');
    await expect(page.getByText('A password reset code has been sent to you!')).toBeVisible();
    if (way === 'link') {
      await button(page, 'Email me a link instead').click();
      await expect(page.getByText('A password reset link has been sent to you!')).toBeVisible();
      await page.goto((await sandbox.lastMessage(mei.email)).path ?? '');
    } else {
      await field(page, 'Enter Code 1').fill('00000000');
      await expect(page.getByText('That code is wrong or has expired.')).toBeVisible();
      await field(page, 'Enter Code 1').fill((await sandbox.lastMessage(mei.email)).code ?? '');
    }

    await field(page, 'Password').fill(NEW_PASSWORD);
    await field(page, 'Re-enter Password').fill(NEW_PASSWORD);
    await button(page, 'Confirm').click();
    await button(page, 'Back to Profile').click();
    await expectHeading(page, 'Mei Lam');
    await expect(page.locator('input[type=password]')).toHaveCount(0);
    await expect(all(page, 'notification-bell')).toContainText('3');
    await choose(page, 'My Favourites');
    await page.getByRole('tab', { name: 'Merch' }).click();
    await expect(all(page, 'merch-card')).toHaveCount(1);

    expect((await signIn(page)).status()).toBe(401);
    expect((await signIn(page, NEW_PASSWORD)).status()).toBe(200);
    await reloadProfile(page);
    await expect(avatar(page)).toBeVisible();
  });
}

for (const way of ['a sign-out', 'a deletion', 'a deletion whose notice was never read']) {
  test(`after ${way} the phone holds nothing of the visitor`, async ({ page }) => {
    await openProfile(page);
    await expect.poll(() => selfieFiles(page)).toHaveLength(1);
    if (way === 'a sign-out') {
      // The picture must come from the copy on the phone.
      await page.route('**/selfie/url*', (route) => route.abort());
      await reloadProfile(page);
      await expect(avatar(page)).toBeVisible();
      await signOut(page);
    } else {
      await choose(page, 'Delete Account');
      await button(page, 'Next').click();
      await answer(page, 'Delete Account');
      if (way === 'a deletion') await answer(page, 'Okay');
      else {
        await expect(page.getByText('Account Deleted')).toBeVisible();
        await page.reload();
      }
      expect((await signIn(page)).ok()).toBe(false);
    }
    await expectNothingOfMei(page);
  });
}
