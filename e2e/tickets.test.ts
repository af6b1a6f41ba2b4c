import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

import { openSignedIn } from './signIn.ts';
import { storedKeys } from './stored.ts';
import { expect, goOffline, goOnline, test } from './test.ts';
import { openFirstTicket, openWallet, readCode, scan, showCode, shownCode } from './wallet.ts';

const close = (page: Page) => page.getByRole('button', { name: 'Close' }).last().click();

test('a ticket opens the gate once', async ({ page }) => {
  await openWallet(page);
  await openFirstTicket(page);
  const text = await showCode(page);
  const changed = text.replace(/.$/, (last) => (last === '0' ? '1' : '0'));

  expect(await scan(page, changed)).toMatchObject({ accepted: false });
  expect(await scan(page, text)).toMatchObject({ accepted: true });
  expect(await scan(page, text)).toMatchObject({ accepted: false, reason: 'NOT_VALID' });

  await expect(page.getByText('✓ Scanned')).toBeVisible();
  await close(page);
  await expect(page.getByText('USED', { exact: true }).last()).toBeVisible();
  await expect(page.getByText(/^Reload/)).toBeHidden();
});

test('a QR code renews itself offline, also after a restart', async ({ page, sandbox }) => {
  await sandbox.setTicketTerms({ window: 4 });
  await openWallet(page);
  await goOffline(page);
  await openFirstTicket(page);
  const first = await showCode(page);
  await expect.poll(async () => (await readCode(page)) ?? first).not.toBe(first);

  await page.reload();
  await page.getByTestId('tab-wallet').click();
  await openFirstTicket(page);
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('a ticket opens the gate offline, though nobody has opened the wallet before', async ({
  page,
}) => {
  await openSignedIn(page);
  await expect
    .poll(async () => (await storedKeys(page)).secure.join())
    .toContain('v3_ticket_payload_');
  await goOffline(page);
  await page.reload();
  await page.getByTestId('tab-wallet').click();
  await openFirstTicket(page);
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('payloads that didn’t reach the phone are fetched with the next list', async ({
  page,
  sandbox,
}) => {
  await sandbox.misbehave({ kind: 'refuse', path: '/api/tickets/batch-qr-payload', times: 1 });
  const visits = openWallet(page);
  await page.waitForResponse((answer) => answer.status() === 500);
  await page.getByTestId('tab-home').click();
  await page.getByTestId('tab-wallet').click();
  await visits;
});

test('an expired payload shows no code until the network is back', async ({ page, sandbox }) => {
  await sandbox.setTicketTerms({ window: 2, validity: 4 });
  await openWallet(page);
  await goOffline(page);
  await openFirstTicket(page);
  await expect(shownCode(page)).toBeVisible();
  await expect(page.getByText('Could not load QR code')).toBeVisible();
  await expect(shownCode(page)).toBeHidden();

  await goOnline(page);
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('a code shows at once, even if the back end never answers', async ({ page, sandbox }) => {
  await sandbox.setTokenLifetime(1);
  await openWallet(page);
  await sandbox.misbehave({ kind: 'silent' });
  await page.reload();
  await page.getByTestId('tab-wallet').click();
  await expect(page.getByTestId('ticket-item').first()).toBeVisible({ timeout: 4000 });

  await openFirstTicket(page);
  await expect(shownCode(page)).toBeVisible({ timeout: 4000 });
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('tickets that failed to load can be retried, and stay when a refresh fails', async ({
  page,
  sandbox,
}) => {
  await sandbox.misbehave({ kind: 'refuse', path: '/api/tickets/user-events', status: 503 });
  await openSignedIn(page);
  await page.getByTestId('tab-wallet').click();
  await expect(page.getByText('Failed to load tickets')).toBeVisible();
  await sandbox.behave();
  await page.getByRole('button', { name: 'Try Again' }).click();
  await expect(page.getByTestId('ticket-item').first()).toBeVisible();

  await goOffline(page);
  await page.getByRole('button', { name: 'Refresh' }).press('Enter');
  await expect(page.getByRole('button', { name: 'Refresh' })).toHaveAttribute('aria-busy', 'false');
  await expect(page.getByTestId('ticket-item').first()).toBeVisible();
});

test('the wallet sends no CMS query twice', async ({ page }) => {
  const LIST = 'v3_user_ticket_list';
  // The list is stored once the CMS has answered.
  const waitForList = () => page.waitForFunction((key) => key in localStorage, LIST);
  await openSignedIn(page);
  await waitForList();
  await page.evaluate((key) => localStorage.removeItem(key), LIST);

  const asked: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/data/query/')) asked.push(request.url() + request.postData());
  });
  await page.getByTestId('tab-wallet').click();
  await waitForList();
  expect(asked).not.toEqual([]);
  expect(asked.filter((one, index) => asked.indexOf(one) !== index)).toEqual([]);
});

test('a ticket fits on the narrowest phone, and passes the accessibility check', async ({
  page,
}) => {
  const faults = async () =>
    (await new AxeBuilder({ page }).withTags('wcag2a').analyze()).violations.map(({ id }) => id);
  await page.setViewportSize({ width: 320, height: 568 });
  await openWallet(page);
  expect(await faults()).toEqual([]);

  await openFirstTicket(page);
  const code = await shownCode(page).boundingBox();
  // The margins of the sheet, the card and the white frame add up to this.
  expect(code?.x).toBeGreaterThanOrEqual(48);
  // The sheet has scrolled to the code, and its close button covers nothing.
  const sheet = page.getByTestId('ticket-detail');
  const close = (await sheet.getByRole('button', { name: 'Close' }).boundingBox())!;
  const content = (await sheet.locator('> div').first().boundingBox())!;
  expect(content.y).toBeGreaterThanOrEqual(close.y + close.height - 1);
  await showCode(page);
  expect(await faults()).toEqual([]);
});
