/*
 * Takes visitors through the sign-in by code, by link and as guests, along with the refusals,
 * outages and hasty taps on the way. Most tests submit an address or number with `identify`, which
 * makes the back end send a message, then read that message from the sandbox and enter its code.
 * The screen reached tells the outcome: known visitors land in the app, newcomers at the choice of
 * a first password.
 */
import type { Page } from '@playwright/test';

import { identify, signOut } from './signIn.ts';
import { expect, readyMadeVisitor, test } from './test.ts';

const NEWCOMER = 'lee@fair.example';

/**
 * Skips elements of the same name that are in the page but hidden, which would make the locator
 * ambiguous.
 */
const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name }).locator('visible=true');
const press = (page: Page, name: string) =>
  page.getByRole('button', { name }).locator('visible=true').click();
const boxes = (page: Page) => page.getByRole('textbox', { name: 'Enter Code' });

/** Pastes the whole text at once into the focused box. */
async function paste(page: Page, code: string) {
  // The text goes to whatever has the focus, so pasting before the box is ready would lose it.
  await expect(boxes(page).first()).toBeFocused();
  await page.keyboard.insertText(code);
}

const expectApp = (page: Page) => expect(page.getByTestId('tab-wallet')).toBeVisible();
const expectFirstPassword = (page: Page) => expect(heading(page, 'Set up Password')).toBeVisible();

test('a new visitor confirms an e-mail address with a code', async ({ page, sandbox }) => {
  await identify(page, NEWCOMER);
  const { code = '' } = await sandbox.lastMessage(NEWCOMER);
  // Puts a space after every second digit, so '12345678' is pasted as '12 34 56 78 '. The boxes
  // have to ignore the spaces.
  await paste(page, code.replace(/../g, '$& '));
  await expectFirstPassword(page);
});

test('a new visitor confirms an e-mail address with a link, which works once', async ({
  page,
  context,
  sandbox,
}) => {
  await identify(page, NEWCOMER);
  await press(page, 'Email me a link instead');
  await expect(page.getByText('Email verification link has been sent to you!')).toBeVisible();
  const { path = '' } = await sandbox.lastMessage(NEWCOMER);

  // A tab of the same context shares its storage with the first, as when a link from an e-mail
  // opens beside the app.
  const tab = await context.newPage();
  await tab.goto(path);
  await expectFirstPassword(tab);
  // The token is as good as a password, so it must not stay in the address bar.
  expect(new URL(tab.url()).pathname + new URL(tab.url()).search).toBe('/');

  // The same link again: the first visit used up its token.
  await tab.goto(path);
  await expect(heading(tab, 'Verification Failed')).toBeVisible();
  await press(tab, 'Try Again');
  await expect(heading(tab, 'Sign In or Sign Up')).toBeVisible();
});

test('a known visitor signs in by text message, and the app remembers the number', async ({
  page,
  sandbox,
}) => {
  const { phoneNumber } = readyMadeVisitor;
  await page.setViewportSize({ width: 320, height: 568 });
  await identify(page, phoneNumber);
  const { code = '' } = await sandbox.lastMessage(phoneNumber);
  // Even on the narrowest phone, the boxes keep the screen's margin.
  expect((await boxes(page).first().boundingBox())?.x).toBeGreaterThanOrEqual(16);
  await paste(page, code);
  await expectApp(page);

  await signOut(page);
  // The number outlives the sign-out, and the form comes back in its phone mode, ready to submit.
  await expect(page.getByTestId('auth-phone-input')).toHaveValue(phoneNumber);
  await expect(page.getByTestId('auth-next-button')).toBeEnabled();
});

test('a wrong code can be corrected repeatedly', async ({ page, sandbox }) => {
  await identify(page, readyMadeVisitor.email);
  const { code = '' } = await sandbox.lastMessage(readyMadeVisitor.email);
  // The sandbox might send the very code used as the wrong one, so there is a second to fall back
  // on.
  const wrong = code === '12345678' ? '87654321' : '12345678';
  for (let time = 0; time < 3; time++) {
    // After each refusal the boxes must be empty with the focus back in the first, or the next
    // attempt would be typed into the wrong place.
    await expect(boxes(page).first()).toBeFocused();
    await page.keyboard.type(wrong);
    await expect(page.getByText('That code is wrong or has expired.')).toBeVisible();
    await expect(boxes(page).first()).toHaveValue('');
  }
  await paste(page, code);
  await expectApp(page);
});

test('a mistyped digit can be corrected in its place', async ({ page, sandbox }) => {
  const { email } = readyMadeVisitor;
  await identify(page, email);
  const { code = '' } = await sandbox.lastMessage(email);
  await expect(boxes(page).first()).toBeFocused();
  // Always differs from the true third digit: '7', or '1' if that digit is itself a 7.
  const mistyped = code[2] === '7' ? '1' : '7';
  // Types seven of the eight digits. For '12345678' that is '1274567', which leaves the last box
  // empty, so the code isn't complete while it is wrong.
  await page.keyboard.type(code.slice(0, 2) + mistyped + code.slice(3, 7));

  await boxes(page).nth(2).click();
  // Typing into a filled box replaces its digit and moves on to the fourth box, leaving the later
  // digits alone.
  await page.keyboard.type(code.slice(2, 3));
  await expect(boxes(page).nth(3)).toBeFocused();
  await boxes(page).last().click();
  // The eighth digit completes the corrected code, and no button is needed to send it.
  await page.keyboard.type(code.slice(7));
  await expectApp(page);
});

test('only the newest code counts', async ({ page, sandbox }) => {
  await identify(page, NEWCOMER);
  const { code: old = '' } = await sandbox.lastMessage(NEWCOMER);
  await press(page, 'Email me a link instead');
  await page.waitForTimeout(600);
  // Going to the link and back requests another code. The first one was never used, but it no
  // longer counts.
  await press(page, 'Email me a code instead');
  await paste(page, old);
  await expect(page.getByText('That code is wrong or has expired.')).toBeVisible();
});

test('a visitor whose account is inactive is told whom to contact', async ({ page }) => {
  await identify(page, 'bo@festival.example');
  await expect(heading(page, 'Unable to send link')).toBeVisible();
  await press(page, 'OK');
  const alert = page.getByRole('alert');
  await expect(alert).toContainText('may have been inactivated');
  await expect(alert.getByRole('button', { name: 'Contact us' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeEnabled();
  // The alert is already on show when the language changes, so its text has to be translated in
  // place.
  await page.getByRole('radio', { name: '繁' }).locator('visible=true').click();
  await expect(alert).toContainText('您的帳戶可能已被停用');
});

test('somebody who asks too often is told to wait', async ({ page, sandbox }) => {
  // Only the first request is refused, so 'Try Again' succeeds without the address being entered
  // anew.
  await sandbox.misbehave({
    kind: 'refuse',
    path: '/api/user-service/magiclink/request',
    status: 429,
    times: 1,
  });
  await identify(page, NEWCOMER);
  await expect(page.getByText('Too many requests.')).toBeVisible();
  await press(page, 'Try Again');
  await expect(page.getByText('A sign-in code has been sent to you!')).toBeVisible();
});

test('a guest is led to the sign-in', async ({ page }) => {
  await page.goto('/');
  await page.getByTestId('auth-guest-button').click();
  await page.getByTestId('tab-wallet').click();
  await expect(heading(page, 'Join Us Now!')).toBeVisible();
  await press(page, 'Sign In or Sign Up');
  await expect(heading(page, 'Sign In or Sign Up')).toBeVisible();
});

test('a double tap sends one request', async ({ page }) => {
  const requests: string[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/magiclink/request')) requests.push(request.method());
  });
  await page.goto('/');
  await page.getByTestId('auth-email-input').fill(NEWCOMER);
  await page.getByTestId('auth-next-button').dblclick();
  await page.getByRole('button', { name: 'Email me a link instead' }).dblclick();
  await expect(page.getByRole('button', { name: 'Email me a code instead' })).toBeVisible();
  // Two double taps on two buttons, hence two requests: one for the code and one for the link.
  // Four would mean that second taps got through.
  expect(requests.filter((method) => method === 'POST')).toHaveLength(2);
});

test('leaving while the code is being checked prevents the sign-in', async ({ page, sandbox }) => {
  const { email } = readyMadeVisitor;
  await identify(page, email);
  const { code = '' } = await sandbox.lastMessage(email);
  // The delay leaves time to press 'Back' while the answer is still on its way.
  await sandbox.misbehave({ kind: 'slow', path: '/api/user-service/magiclink/login', delay: 700 });
  // Set up before the code is pasted, because pasting sends it at once.
  const answer = page.waitForResponse((response) => response.url().endsWith('/magiclink/login'));
  await paste(page, code);
  await press(page, 'Back');
  await answer;
  // The code was right, so a late answer could still sign the visitor in. Without this pause the
  // check would pass before the app had a chance to react.
  await page.waitForTimeout(700);
  await expect(heading(page, 'Sign In or Sign Up')).toBeVisible();
});

test('a correct code stays in the boxes during an outage, and is accepted afterwards', async ({
  page,
  sandbox,
}) => {
  await identify(page, 'new@festival.example');
  const { code } = await sandbox.lastMessage('new@festival.example');
  await sandbox.misbehave({
    kind: 'refuse',
    status: 502,
    path: '/api/user-service/magiclink/login',
    times: 1,
  });
  // The label ending in 1 belongs to the first box, which is given the whole code and spreads it
  // over the others.
  await page.getByLabel(/ 1$/).fill(code!);
  // Nothing is typed again, so success shows that the boxes kept the code through the failure.
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'Set up Password' })).toBeVisible();
});
