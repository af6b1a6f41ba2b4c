import type { Page } from '@playwright/test';

import { deliverMessage, launchByMessage, sendNotice, tapMessage } from './push.ts';
import { openSignedIn, signIn, signOut } from './signIn.ts';
import { expect, readyMadeVisitor, type Sandbox, test } from './test.ts';

const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
const shown = (page: Page, testId: string) => page.getByTestId(testId).filter({ visible: true });
const bell = (page: Page) => shown(page, 'notification-bell');
const rows = (page: Page) => page.getByTestId('inbox-row');
const goBack = (page: Page) => page.getByLabel(/back$/i).filter({ visible: true }).last().click();

const shorten = async (sandbox: Sandbox, url: string | undefined) =>
  (await sandbox.call<{ path: string }>('POST', '/sandbox/short-links', { url })).path;

test.describe('in Chinese', () => {
  test.use({ locale: 'zh-HK' });

  test('the side menu lists the CMS’s entries and opens each', async ({ page }) => {
    await openSignedIn(page);
    const entries = page.getByTestId('side-menu-entries').getByRole('button');
    await shown(page, 'menu-button').click();
    await expect(entries.getByText('常見問題')).toBeVisible();
    const titles = await entries.allInnerTexts();
    expect(titles.length).toBeGreaterThan(5);
    await page.keyboard.press('Escape');

    for (const title of titles) {
      expect(title).toMatch(/\p{Script=Han}/u);
      await shown(page, 'menu-button').click();
      await entries.getByText(title, { exact: true }).click();
      await expect(entries).toHaveCount(0);
      await expect(
        page.getByTestId(/^(pillar|partners|booths|faq|media|home-image)-screen$/),
      ).toBeVisible();
      await page.getByTestId('tab-home').click();
      await expect(page.getByTestId('home-screen')).toBeVisible();
    }
  });
});

test('the centre button leads to the scanner and the upgrades, and leaves the tab', async ({
  page,
}) => {
  await openSignedIn(page);
  await page.getByTestId('tab-wallet').click();
  await page.getByTestId('tab-actions').click();
  await button(page, 'Close').click({ position: { x: 20, y: 20 } });
  await expect(button(page, 'Merch Preview')).toBeHidden();
  await expect(page.getByTestId('wallet-screen')).toBeVisible();

  await page.getByTestId('tab-actions').click();
  await button(page, 'Scan').click();
  await expect(page.getByTestId('wallet-screen')).toBeHidden();
  await goBack(page);

  await page.getByTestId('tab-actions').click();
  await button(page, 'Add On / Upgrade Ticket').click();
  await expect(page.getByTestId('wallet-screen')).toBeHidden();
});

test('a message raises the count, and its tap opens its screen once', async ({ page, sandbox }) => {
  await openSignedIn(page);
  await expect(bell(page)).toContainText('3');
  const message = await sendNotice(sandbox, { screen: 'FAQ' });
  await deliverMessage(page, message);
  await expect(bell(page)).toContainText('4');

  await tapMessage(page, message.data);
  await expect(page.getByTestId('faq-screen')).toBeVisible();
  await page.getByTestId('tab-wallet').click();
  await tapMessage(page, message.data);
  await expect(page.getByTestId('wallet-screen')).toBeVisible();
});

test('a message that starts the app opens its screen after the first sign-in, not the second', async ({
  page,
  sandbox,
}) => {
  await page.addInitScript(() => sessionStorage.setItem('push_permission', 'granted'));
  const phones = () => sandbox.call('GET', '/sandbox/phones');
  await launchByMessage(page, { screen: 'FAQ', params: '{"broken' });
  await signIn(page, readyMadeVisitor.email);
  await expect(page.getByTestId('faq-screen')).toBeVisible();
  await expect.poll(phones).toEqual([readyMadeVisitor.id]);

  await signOut(page);
  await expect.poll(phones).toEqual([]);
  await signIn(page, 'tom@festival.example');
  await expect(page.getByTestId('home-screen')).toBeVisible();
  await expect.poll(phones).toHaveLength(1);
  await expect(page.getByTestId('faq-screen')).toBeHidden();
  await expect(bell(page)).toHaveAccessibleName('Notifications');
});

test('no message, whatever screen it names, crashes the app or signs out', async ({ page }) => {
  await openSignedIn(page);
  for (const screen of [
    'Nowhere',
    'VoucherDetail',
    'NotificationDetail',
    'DiscoverCart',
    'Detail',
  ]) {
    await tapMessage(page, { screen });
    await page.getByTestId('tab-wallet').click();
    await page.getByTestId('tab-home').click();
  }
  await launchByMessage(page, { screen: 'Main', params: '{"screen":"VoucherDetail"}' });
  await page.getByTestId('tab-wallet').click();
  await expect(page.getByTestId('ticket-item').first()).toBeVisible();
});

test('no link, whatever its query, crashes the app or signs out', async ({ page }) => {
  await openSignedIn(page);
  await page.goto('/tickets/claim/ab?mode=cancel-transfer&ticket=x');
  await button(page, 'Go Back').click();
  for (const link of ['/profile/reset/set-password?user=x', '/events?screen=Detail']) {
    await page.goto(link);
    await page.getByTestId('tab-wallet').click();
    await expect(page.getByTestId('ticket-item').first()).toBeVisible();
  }
});

test('a short link to a claim leads there after the sign-in', async ({ page, sandbox }) => {
  const tom = 'tom@festival.example';
  await sandbox.call('POST', '/claims/order', { email: tom });
  const { link } = await sandbox.lastMessage(tom);
  await page.goto(await shorten(sandbox, link));

  const checked = page.waitForRequest(`**/validate/${link?.split('/').at(-1)}*`);
  await signIn(page, tom);
  await checked;
  await expect(button(page, 'Claim for Myself')).toBeVisible();
  expect(new URL(page.url()).pathname).toBe('/');
});

test('a short link to the booths needs no account', async ({ page }) => {
  await page.goto('/go.veltrim.example/eat');
  await expect(page.getByTestId('booth-card').first()).toBeVisible();
});

test('the inbox pages, and marks one and all as read', async ({ page }) => {
  const unread = page.getByRole('img', { name: 'Unread' });
  await openSignedIn(page);
  await bell(page).click();
  await expect(unread).toHaveCount(3);

  const read = page.waitForResponse('**/inbox/notice-43/read');
  await rows(page).getByText('Your vouchers are in').click();
  await read;
  await button(page, 'View Details').click();
  await expect(page.getByTestId('voucher-item').first()).toBeVisible();
  await page.getByTestId('tab-home').click();
  await expect(bell(page)).toContainText('2');

  await bell(page).click();
  await expect(unread).toHaveCount(2);
  await button(page, 'Mark all as read').click();
  await expect(button(page, 'Mark all as read')).toBeHidden();
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(rows(page)).toHaveCount(45, { timeout: 500 });
  }).toPass();

  await page.reload();
  await bell(page).click();
  await expect(rows(page).first()).toBeVisible();
  await expect(unread).toHaveCount(0);
});

test('a notice shows only links and pictures that it may', async ({ page }) => {
  const opened: unknown[] = [];
  await page.exposeFunction('open', (address: string) => void opened.push(address));
  const links = page.getByRole('link').filter({ visible: true, hasText: /\w/ });
  await openSignedIn(page);
  await bell(page).click();

  await rows(page).getByText('Before you come').click();
  await expect(page.getByText('3. Hold the code to the reader.')).toBeVisible();
  await expect(button(page, 'Tap Image to Zoom in')).toBeVisible();
  await expect(links).toHaveText(['House rules', 'www.saltgrove.example/visit']);
  await page.getByText('Ferry times').click();
  await links.last().click();
  await goBack(page);

  await rows(page).getByText('A ride home on us').click();
  await expect(links).toHaveText(['Book a seat']);
  await expect(button(page, 'Tap Image to Zoom in')).toBeHidden();
  await page.getByText('Pier Wi-Fi').click();
  await links.click();
  await expect
    .poll(() => opened)
    .toEqual(['https://www.saltgrove.example/visit', 'https://ferries.example/book']);
});
