import type { Page } from '@playwright/test';

import { TOP_UPS } from '../sandbox/festival/topUps.ts';
import { TEST_CARDS } from '../sandbox/payments.ts';
import { visitorWithManyTickets } from '../sandbox/visitors.ts';
import { installCamera, showToCamera } from './camera.ts';
import { enterCard, enterPrefix } from './payment.ts';
import { amountField, boothCode } from './points.ts';
import { button, dismiss, text } from './screen.ts';
import { openSignedIn, signIn, signOut } from './signIn.ts';
import { expect, test } from './test.ts';
import { addButton, checkOut, offer, payTopUp } from './topup.ts';

const tickets = (page: Page) => page.getByTestId('ticket-item').filter({ visible: true });

const charged = async (page: Page) =>
  ((await (await page.request.get('/payments')).json()) as { amount: number }[]).map(
    ({ amount }) => amount,
  );

async function pickTicket(page: Page, index = 0) {
  await expect(button(page, 'Next')).toBeDisabled();
  await tickets(page).nth(index).click();
  await button(page, 'Next').click();
  await expect(text(page, 'Current Ticket:')).toBeVisible();
}

async function openUpgrades(page: Page) {
  await page.getByTestId('tab-wallet').click();
  await button(page, /Add On/).click();
  await pickTicket(page);
}

test.beforeEach(({ page }) => openSignedIn(page));

test('a ticket can be upgraded once, and the others still can be', async ({ page }) => {
  await openUpgrades(page);
  const soldOut = { id: 'SGNT-UP-CAPTAIN' };
  await expect(offer(page, soldOut)).toContainText('SOLD OUT');
  await expect(addButton(page, soldOut)).toHaveCount(0);
  await expect(text(page, 'Sunset Cruise')).toHaveCount(0);

  await addButton(page, TOP_UPS.frontDeck).click();
  await expect(button(page, 'Increase quantity')).toBeDisabled();
  await expect(addButton(page, TOP_UPS.breakfast)).toBeDisabled();
  await button(page, 'Checkout').click();
  await payTopUp(page, TEST_CARDS.pays);
  await expect(text(page, 'Ticket Purchased!')).toBeVisible();

  await button(page, 'Add On / Upgrade Ticket').click();
  await tickets(page).first().click();
  await button(page, 'Next').click();
  await expect(offer(page, TOP_UPS.frontDeck)).toContainText('Purchased');
  await expect(addButton(page, TOP_UPS.frontDeck)).toHaveCount(0);

  await button(page, 'Back').click();
  await tickets(page).nth(1).click();
  await button(page, 'Next').click();
  await expect(addButton(page, TOP_UPS.frontDeck)).toBeEnabled();

  await button(page, 'Back').click();
  await button(page, 'Back').click();
  await expect(page.getByTestId('tab-wallet')).toBeVisible();
  await expect(tickets(page).first()).toContainText('2/2');
});

test('what the checkout shows is charged, in one order for a double tap', async ({ page }) => {
  await openUpgrades(page);
  await offer(page, TOP_UPS.breakfast).getByText('Add a Breakfast').click();
  await expect(button(page, 'Add to Cart')).toBeDisabled();
  await page.getByTestId('topup-quantity-plus').click({ clickCount: 4 });
  await button(page, 'Add to Cart').click();
  await button(page, 'Decrease quantity').click();
  await expect(page.getByTestId('topup-totals')).toHaveText(/\$144.*Fee 7\.5%.*\$11.*\$155$/);

  await page.getByTestId('topup-pay').evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await enterCard(page, TEST_CARDS.pays);
  await button(page, 'View My Tickets').click();
  await expect(tickets(page).first()).toContainText('4/4');
  expect(await charged(page)).toEqual([155]);
});

test('a card that isn’t eligible is turned away, before and after it pays', async ({ page }) => {
  await openUpgrades(page);
  await addButton(page, TOP_UPS.nightOwl).click();
  await enterPrefix(page, '55555555');
  await expect(text(page, "This card isn't eligible for this purchase.")).toBeVisible();
  await button(page, 'OK').click();
  await expect(button(page, 'Checkout')).toBeDisabled();

  await addButton(page, TOP_UPS.nightOwl).click();
  await enterPrefix(page, '41111111');
  await button(page, 'Checkout').click();
  await payTopUp(page, TEST_CARDS.refused);
  await expect(text(page, 'The payment was returned.')).toBeVisible();
  await button(page, 'OK').click();

  await page.getByTestId('topup-pay').click();
  await enterPrefix(page, '41111111');
  await enterCard(page, TEST_CARDS.pays);
  await expect(text(page, 'Ticket Purchased!')).toBeVisible();
});

test('no order, a declined card and a failed fulfilment are told apart', async ({
  page,
  sandbox,
}) => {
  await openUpgrades(page);
  await checkOut(page, TOP_UPS.breakfast);

  for (const kind of ['empty', 'page', 'refuse', 'lost'] as const) {
    await sandbox.misbehave({ kind, path: '/api/topup/start', times: 1 });
    await page.getByTestId('topup-pay').click();
    await expect(
      text(page, kind === 'refuse' ? 'asked to refuse' : 'Connection issue'),
    ).toBeVisible();
    await button(page, 'OK').click();
  }
  expect(await charged(page)).toHaveLength(1);

  await payTopUp(page, TEST_CARDS.declined);
  await expect(text(page, 'Payment Cancelled')).toBeVisible();
  await button(page, 'OK').click();

  await payTopUp(page, TEST_CARDS.undelivered);
  await expect(text(page, 'Upgrade not completed')).toBeVisible();
  await expect(text(page, 'do not pay again')).toBeVisible();
});

test('a payment continues after the checkout is left, blocks another, and shows its outcome', async ({
  page,
  sandbox,
}) => {
  await openUpgrades(page);
  await checkOut(page, TOP_UPS.breakfast);
  const ordered = Promise.withResolvers<void>();
  await page.route('**/api/topup/start', (route) => ordered.promise.then(() => route.continue()));
  await page.getByTestId('topup-pay').click();
  await button(page, 'Back').click();
  await button(page, 'Checkout').click();
  await expect(page.getByTestId('topup-pay')).toBeDisabled();

  ordered.resolve();
  await enterCard(page, TEST_CARDS.hangs);
  await expect(page.getByTestId('test-card-form')).toHaveCount(0);
  await expect(page.getByTestId('topup-pay')).toBeDisabled();
  await button(page, 'Back').click();
  await expect(button(page, 'Checkout')).toBeEnabled();

  await sandbox.call('POST', '/payments/settle', {});
  await dismiss(page, 'Ticket Purchased!');
  await expect(button(page, 'Checkout')).toBeDisabled();
  await expect(text(page, 'Current Ticket:')).toBeVisible();
});

test('a list that failed to load isn’t shown as empty', async ({ page, sandbox }) => {
  await sandbox.misbehave({ kind: 'page', path: '/api/topups/available' });
  await page.getByTestId('tab-wallet').click();
  await button(page, /Add On/).click();
  await tickets(page).first().click();
  await button(page, 'Next').click();
  await expect(text(page, 'Failed to load upgrades')).toBeVisible();

  await sandbox.behave();
  await button(page, 'Retry').click();
  await expect(offer(page, TOP_UPS.frontDeck)).toBeVisible();
});

test('points can be bought, and spent at a booth', async ({ page }) => {
  await installCamera(page);
  await page.reload();
  await button(page, 'Top Up TAVO Tokens').click();
  const packages = page.getByTestId(/^topup-card-/);
  await expect(packages.first()).toContainText('Feeds a table');
  await expect(packages.last()).toContainText('SOLD OUT');

  await checkOut(page, TOP_UPS.points100);
  await expect(page.getByTestId('topup-totals')).toHaveText(/Fee 3%.*\$54.*\$1,854$/);
  await payTopUp(page, TEST_CARDS.pays);
  await button(page, 'View my TAVO Tokens').click();
  await expect(page.getByTestId('voucher-item').filter({ hasText: '100' })).toBeVisible();
  expect(await charged(page)).toEqual([1854]);

  await page.getByTestId('tab-home').click();
  await button(page, 'Pay with TAVO Tokens').click();
  await showToCamera(page, await boothCode(page));
  await page.getByTestId('balance-card').click();
  await page.getByRole('radio', { name: /100/ }).click();
  await amountField(page).fill('60');
  await button(page, 'Pay Now').click();
  await expect(page.getByTestId('points-receipt')).toContainText(/You Paid- 60.*40/);
});

test('the cart is kept for its visitor, and empty for the next', async ({ page }) => {
  await button(page, 'Top Up TAVO Tokens').click();
  await addButton(page, TOP_UPS.points25).click();
  await button(page, 'Back').click();
  await button(page, 'Top Up TAVO Tokens').click();
  await expect(page.getByTestId('topup-order-summary')).toContainText('$500');
  await button(page, 'Back').click();

  await signOut(page);
  await signIn(page, visitorWithManyTickets.email);
  await button(page, 'Top Up TAVO Tokens').click();
  await expect(page.getByTestId('topup-order-summary')).toContainText('$0');
});
