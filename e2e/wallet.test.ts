import type { Page } from '@playwright/test';

import { visitorWithManyTickets } from '../sandbox/visitors.ts';
import { installCamera, showToCamera } from './camera.ts';
import { amountField, boothCode, openHistory, openScanner, vote } from './points.ts';
import { button } from './screen.ts';
import { openSignedIn } from './signIn.ts';
import { storedKeys } from './stored.ts';
import { expect, goOffline, test } from './test.ts';
import { scan, showCode } from './wallet.ts';

const voucher = (page: Page, title: string) =>
  page.getByTestId('voucher-item').filter({ hasText: title });

async function openPayment(page: Page) {
  await openScanner(page);
  await showToCamera(page, await boothCode(page));
  await expect(page.getByRole('heading', { name: 'Lemon Ferry' })).toBeVisible();
}

async function openBenefits(page: Page) {
  await page.getByTestId('tab-wallet').click();
  await page.getByTestId('wallet-tab-benefits').click();
}

/** Mei's open card had 44 points. Checks that 2 were paid, once. */
async function expectOnePayment(page: Page) {
  const receipt = page.getByTestId('points-receipt');
  await expect(receipt).toContainText(/You Paid- 2Lemon FerryTransaction ID \w{9}.*#\w{8}42/);
  await button(page, 'Back to Home Page').click();
  await expect(page.getByTestId('points-home-card')).toContainText('67');
  await openHistory(page);
  await expect(page.getByTestId('history-row').first()).toContainText(/^Lemon Ferry.*- 2$/);
  await expect(page.getByTestId('history-row')).toHaveCount(5);
}

test('a visitor scans a booth’s code and pays, and the history has the receipt', async ({
  page,
}) => {
  await openPayment(page);
  await page.getByTestId('amount-chip-2').click();
  await button(page, 'Pay Now').dblclick();
  await expectOnePayment(page);

  await page.getByTestId('history-row').last().click();
  await expect(page.getByTestId('points-receipt')).toContainText('You Received+ 50');
});

for (const next of ['presses again', 'scans again', 'restarts the app']) {
  test(`if the answer is lost after the charge, a visitor who ${next} pays once`, async ({
    page,
    sandbox,
  }) => {
    await sandbox.misbehave({ kind: 'lost', path: '/api/wallet/payments', times: 1 });
    await openPayment(page);
    await amountField(page).fill('2');
    await button(page, 'Pay Now').click();
    await expect(page.getByText('Payment failed')).toBeVisible();
    await button(page, 'OK').click();

    if (next !== 'presses again') {
      if (next === 'scans again') await button(page, 'Back').click();
      else await page.goto('/');
      await button(page, 'Pay with TAVO Tokens').click();
      await showToCamera(page, await boothCode(page));
      await expect(page.getByTestId('balance-card')).toContainText('42');
      await amountField(page).fill('2');
    }
    await button(page, 'Pay Now').click();
    await expectOnePayment(page);
  });
}

test('a balance that failed to load is there after a return to Home', async ({ page, sandbox }) => {
  const balance = page.getByTestId('points-home-card');
  await sandbox.misbehave({ kind: 'refuse', path: '/api/wallet/cards', times: 2 });
  await openSignedIn(page);
  await expect.poll(() => sandbox.call('GET', '/misbehave')).toEqual([]);
  await expect(balance).toContainText('–');
  await page.getByTestId('tab-schedule').click();
  await page.getByTestId('tab-home').click();
  await expect(balance).toContainText('69');
});

test('too few points, and a card that is not open yet, pay nothing', async ({ page }) => {
  const payments: string[] = [];
  page.on('request', (call) => call.url().endsWith('/payments') && payments.push(call.url()));
  await openPayment(page);
  await amountField(page).fill('4x5');
  await button(page, 'Pay Now').click();
  await expect(page.getByText('Points Balance is Insufficient')).toBeVisible();
  await button(page, 'Close').click();

  await page.getByTestId('balance-card').click();
  await page.getByRole('radio', { name: /25 TAVO Tokens.*opens on \d\d\// }).click();
  await expect(button(page, 'Pay Now')).toBeDisabled();
  await page.getByTestId('amount-field').click();
  await expect(page.getByText(/they cannot be used until \d\d\/\d\d\/\d{4}/)).toBeVisible();
  expect(payments).toEqual([]);
});

test('a forged code is refused, and the real one is taken right after', async ({ page }) => {
  await openScanner(page);
  await showToCamera(page, await boothCode(page, 'sticker'));
  await expect(page.getByText('This vendor QR code could not be verified.')).toBeVisible();

  // Pastes the code instead, as on a machine without a camera.
  await showToCamera(page);
  await page.evaluate(
    (text) => {
      const clipboardData = new DataTransfer();
      clipboardData.setData('text/plain', text);
      document.dispatchEvent(new ClipboardEvent('paste', { clipboardData }));
    },
    await boothCode(page),
  );
  await expect(amountField(page)).toBeVisible();
});

test('a code can be redeemed once, and its queued voucher arrives', async ({ page }) => {
  await openSignedIn(page);
  await openBenefits(page);
  await page.getByTestId('wallet-redeem').click();
  for (const [code, answer] of [
    ['NOPE', 'Invalid or expired code'],
    ['LASTDROP', 'This voucher has run out.'],
    ['LEMONTEA', 'Voucher code redeemed successfully.'],
    ['LEMONTEA', 'You have already claimed this voucher.'],
  ] as const) {
    await page.getByPlaceholder('Voucher Code').fill(code);
    await button(page, 'Redeem').click();
    await expect(page.getByText(answer)).toBeVisible();
    await button(page, 'OK').click();
  }
  await button(page, 'Cancel').click();
  await expect(voucher(page, 'A Lemon Tea on Us')).toBeVisible();
  await expect(page.getByTestId('wallet-tab-benefits')).toHaveText('My Benefits (7)');
});

test('the general scanner redeems a code, and the Benefits tab waits for a slow voucher', async ({
  page,
}) => {
  test.slow();
  await installCamera(page);
  await openSignedIn(page);
  await page.getByTestId('tab-actions').click();
  await button(page, 'Scan').click();
  await showToCamera(page, 'SLOWBOAT');
  await button(page, 'OK').click();
  await expect(page.getByTestId('wallet-tab-benefits')).toHaveAttribute('aria-selected', 'true');
  await expect(voucher(page, 'The Ferry Home')).toHaveCount(2);
});

test('a voucher shows as used once the counter has scanned it', async ({ page }) => {
  await openSignedIn(page);
  await openBenefits(page);
  await voucher(page, 'One Egg Tart').click();
  const text = await showCode(page);
  expect(await scan(page, text)).toMatchObject({ accepted: true });
  expect(await scan(page, text)).toMatchObject({ accepted: false });
  await expect(page.getByText('✓ Scanned')).toBeVisible();
  await button(page, 'Close').click();
  await expect(page.getByTestId('voucher-code')).toContainText('USED');
  await button(page, 'Back').click();
  await expect(page.getByRole('tab', { name: '(2) Used' })).toBeVisible();
});

test('vouchers work offline, though nobody has opened the wallet before', async ({ page }) => {
  await openSignedIn(page);
  const isPayload = (key: string) => key.startsWith('v3_voucher_payload_');
  await expect.poll(async () => (await storedKeys(page)).secure.filter(isPayload)).toHaveLength(3);

  await goOffline(page);
  await page.reload();
  await openBenefits(page);
  await voucher(page, 'Lucky Dip').click();
  await expect(page.getByTestId('voucher-code')).toHaveText(/^SG-\w{8}$/);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/SG-[\dA-F]{8}/);
  await button(page, 'Back').click();
  await voucher(page, 'One Egg Tart').click();
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('a long history loads page by page', async ({ page }) => {
  await openSignedIn(page, visitorWithManyTickets.email);
  await openHistory(page);
  await page.getByTestId('history-row').first().hover();
  let hasSecondPage = false;
  page.on('response', (answer) => (hasSecondPage ||= answer.url().includes('history?page=2')));
  await expect
    .poll(async () => page.mouse.wheel(0, 1500).then(() => hasSecondPage), { intervals: [100] })
    .toBe(true);
});

test('a visitor votes once, with consent', async ({ page }) => {
  await openSignedIn(page);
  await vote(page);

  await page.goto('/charity-vote');
  await expect(page.getByRole('radio', { name: /First Apron/ })).toBeChecked();
  await expect(page.getByText(/^Your vote is recorded/)).toBeVisible();
  await expect(button(page, 'Confirm')).toBeHidden();
});
