import type { Page } from '@playwright/test';

import { button, press } from './screen.ts';
import { identify, openWithSession } from './signIn.ts';
import { expect, readyMadeVisitor as mei, test } from './test.ts';

const NEW_PASSWORD = 'Harbour-99';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name });
const expectInTheApp = (page: Page) => expect(page.getByTestId('tab-wallet')).toBeVisible();

const expectProfileForm = (page: Page) =>
  expect(heading(page, 'Personal Information')).toBeVisible();

async function openPasswordForm(page: Page, email: string) {
  await identify(page, email);
  await press(page, 'Password Sign In');
}

async function typePassword(page: Page, password: string) {
  await field(page, 'Password').fill(password);
  await press(page, 'Confirm');
}

async function chooseNewPassword(page: Page, confirmation: string, submit: string) {
  await field(page, 'Password').fill(NEW_PASSWORD);
  await field(page, confirmation).fill(NEW_PASSWORD);
  await press(page, submit);
}

test('a returning visitor signs in with a password, at the second try', async ({ page }) => {
  await openPasswordForm(page, mei.email);
  await typePassword(page, 'Lantern-89');
  await expect(page.getByText('Incorrect password. Please try again.')).toBeVisible();
  await typePassword(page, mei.password);
  await expectInTheApp(page);
});

test('a forgotten password is replaced by e-mail', async ({ page, sandbox }) => {
  await openPasswordForm(page, mei.email);
  await press(page, 'Forgot Password?');
  await field(page, 'Email').fill(mei.email.toUpperCase());
  await press(page, 'Next');
  await expect(page.getByText('A password reset code has been sent to you!')).toBeVisible();

  const { code = '' } = await sandbox.lastMessage(mei.email);
  await field(page, 'Enter Code 1').fill(code);
  await chooseNewPassword(page, 'Re-enter Password', 'Confirm');
  await expectInTheApp(page);

  const signIn = (password: string) =>
    page.request.post('/api/auth/login/email', { data: { email: mei.email, password } });
  expect((await signIn(mei.password)).status()).toBe(401);
  expect((await signIn(NEW_PASSWORD)).status()).toBe(200);
});

test('a forgotten password is replaced by phone, and the profile is next', async ({
  page,
  sandbox,
}) => {
  const phone = '+85253456789';
  await page.goto('/');
  await press(page, 'Use Phone');
  await press(page, 'Forgot Password?');
  await field(page, 'Phone Number').fill('5345 6789');
  await expect(page.getByText('with country code')).toBeVisible();
  await field(page, 'Phone Number').fill('+852 5345 6789');
  await press(page, 'Next');
  await expect(heading(page, 'Check your SMS')).toBeVisible();

  const { code = '' } = await sandbox.lastMessage(phone);
  await field(page, 'Enter Code 1').fill(code);
  await chooseNewPassword(page, 'Re-enter Password', 'Confirm');
  await expect(heading(page, 'Password Updated!')).toBeVisible();
  await press(page, 'Browse Home');
  await expectProfileForm(page);
});

test('a new visitor chooses a first password, and continues where they stopped', async ({
  page,
  sandbox,
}) => {
  const email = 'new@festival.example';
  await identify(page, email);
  const { code = '' } = await sandbox.lastMessage(email);
  await field(page, 'Enter Code 1').fill(code);
  await chooseNewPassword(page, 'Confirm Password', 'Next');
  await expectProfileForm(page);
  await page.reload();
  await expectProfileForm(page);
});

for (const { who, email, expectNext } of [
  { who: 'a known visitor', email: 'ana@festival.example', expectNext: expectInTheApp },
  { who: 'a new visitor', email: 'new@festival.example', expectNext: expectProfileForm },
]) {
  test(`${who} who is signed in without a password adds one`, async ({ page, sandbox }) => {
    const call = async (path: string, data: object) =>
      (await page.request.post(`/api/user-service/magiclink/${path}`, { data })).json();
    await call('request', { email });
    const { code } = await sandbox.lastMessage(email);
    await openWithSession(page, await call('login', { email, token: code }));

    await chooseNewPassword(page, 'Confirm Password', 'Next');
    await expectNext(page);
    await page.reload();
    await expectNext(page);
  });
}

test('an inactive account is told so on either way in', async ({ page }) => {
  await identify(page, 'bo@festival.example');
  await expect(page.getByText('Your account may have been inactivated.').last()).toBeVisible();
  await press(page, 'OK');
  await press(page, 'Password Sign In');
  await typePassword(page, mei.password);
  await expect(page.getByText('This account is inactive')).toBeVisible();
});

test('too many wrong passwords lock the sign-in for a while', async ({ page }) => {
  const guess = () =>
    page.request.post('/api/auth/login/email', { data: { email: mei.email, password: 'x' } });
  await openPasswordForm(page, mei.email);
  while ((await guess()).status() !== 429);
  await typePassword(page, mei.password);
  await expect(page.getByText('Too many attempts.')).toBeVisible();
});

test('two taps send one password', async ({ page, sandbox }) => {
  let sent = 0;
  page.on('request', (request) => (sent += request.url().endsWith('/login/email') ? 1 : 0));
  await openPasswordForm(page, mei.email);
  await sandbox.misbehave({ kind: 'slow', path: '/api/auth/login', delay: 500 });
  await field(page, 'Password').fill('Lantern-89');
  await button(page, 'Confirm').dblclick();
  await expect(page.getByText('Incorrect password.')).toBeVisible();
  expect(sent).toBe(1);
});

test('an answer that arrives after the visitor has left the screen opens nothing', async ({
  page,
}) => {
  await openPasswordForm(page, mei.email);
  await press(page, 'Forgot Password?');
  await field(page, 'Email').fill(mei.email);

  let answer = () => {};
  const left = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/magiclink/request', async (route) => {
    await left;
    await route.continue();
  });
  await press(page, 'Next');
  await press(page, 'Back');
  await expect(field(page, 'Password')).toBeVisible();
  const answered = page.waitForResponse('**/magiclink/request');
  answer();
  await answered;
  await page.waitForTimeout(300);
  await expect(field(page, 'Password')).toBeVisible();
});
