import type { Page } from '@playwright/test';

import { TEST_CARDS } from '../sandbox/payments.ts';
import { orderPath, sessionPath } from '../sandbox/pricingDesk.ts';
import { sampleIds } from '../sandbox/pricingSamples.ts';
import { enterCard } from './payment.ts';
import { button, see } from './screen.ts';
import { openSignedIn, signIn } from './signIn.ts';
import { expect, type Sandbox, test } from './test.ts';

const PIA = 'pia@festival.example';
const LEA = 'lea@festival.example';
const OPEN = sampleIds('can_submit');
const TURN = sampleIds('your_turn');

const card = (page: Page, { sessionId }: { sessionId: string }) =>
  page.getByTestId(`nap-wallet-card-${sessionId}`);

const move = (sandbox: Sandbox, { sessionId }: { sessionId: string }, to: string) =>
  sandbox.call('POST', `/pricing/${sessionId}/move`, { to });
const payments = async (sandbox: Sandbox) =>
  (await sandbox.call<{ amount: number; status: string }[]>('GET', '/payments')).map(
    ({ amount, status }) => `${amount} ${status}`,
  );

async function openTab(page: Page) {
  await page.getByTestId('tab-wallet').click();
  await page.getByTestId('wallet-tab-pricing').click();
}

/** Opens the order of a turn. From here on, the test can advance the phone's clock. */
async function openOrder(page: Page, ids = TURN) {
  await page.clock.install();
  await openSignedIn(page, PIA);
  await openTab(page);
  await card(page, ids).click();
  await see(page, 'Final price:');
}

async function leaveByBackKey(page: Page) {
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('home-screen')).toBeVisible();
  await expect(page.getByText('Final price:')).toHaveCount(0);
}

test('an invitation leads through the sign-in to the price form, which takes one price', async ({
  page,
  sandbox,
}) => {
  await page.goto((await sandbox.lastMessage(PIA)).path ?? '');
  await signIn(page, PIA);
  await see(page, 'Ten late places beside the Tide Stage');
  await button(page, 'Proceed').click();

  const price = page.getByRole('textbox', { name: 'Price' });
  await price.fill('500');
  await button(page, 'Submit').click();
  await see(page, 'Minimum price is HKD $680.');
  await button(page, 'Try Again').click();
  await price.fill('1,200');
  await button(page, 'Submit').click();
  await see(page, '$1,200 HKD');

  await page.goto(`/pricing/session/${OPEN.sessionId}/enter-price`);
  await price.fill('900');
  await button(page, 'Submit').click();
  await see(page, 'You have already submitted a price');
  await button(page, 'Try Again').click();
  await see(page, '$1,200 HKD');

  await page.goto(sessionPath(OPEN));
  await see(page, '$1,200 HKD');
});

test('an invitation for another account offers to switch to it', async ({ page }) => {
  await openSignedIn(page);
  await page.goto(sessionPath(OPEN));
  await see(page, 'This invite is for p***@festival.example');
  await button(page, 'Switch Account').click();
  await signIn(page, PIA);
  await expect(button(page, 'Proceed')).toBeVisible();
});

test('the holder of a voucher is asked once at home', async ({ page }) => {
  await openSignedIn(page, LEA);
  await button(page, 'Join Now!').click();
  await see(page, 'What would you give for one?');

  await page.reload();
  await openTab(page);
  await expect(card(page, sampleIds('can_submit', 'voucher'))).toContainText('Captain’s Table');
  await page.getByTestId('tab-home').click();
  await expect(button(page, 'Join Now!')).toHaveCount(0);
});

test('the screen notices the turn by itself, and two tickets reach the wallet', async ({
  page,
  sandbox,
}) => {
  const waiting = sampleIds('waiting');
  await openOrder(page, waiting);
  await expect(page.getByTestId('queue-card')).toContainText('Your place in line');
  await expect(button(page, 'Submit')).toHaveCount(0);

  await move(sandbox, waiting, 'turn');
  await page.clock.fastForward(15_000);
  await page.getByRole('combobox').click();
  await page.getByRole('option', { name: '2' }).click();
  await button(page, 'Submit').dblclick();
  await enterCard(page, TEST_CARDS.pays);
  await see(page, 'Purchase Confirmed!');
  expect(await payments(sandbox)).toEqual(['1077 succeeded']);

  await leaveByBackKey(page);
  await page.getByTestId('tab-wallet').click();
  await expect(page.getByTestId('ticket-item')).toHaveCount(2);
  await page.getByTestId('wallet-tab-pricing').click();
  await expect(card(page, waiting)).toContainText('Purchased');
});

test('the link to a turn waits for the sign-in, and the turn is given up', async ({ page }) => {
  await page.goto(orderPath(TURN));
  await signIn(page, PIA);
  page.once('dialog', (question) => void question.accept());
  await button(page, "I don't want it — pass it on").click();
  await see(page, 'You passed on this one');
  await leaveByBackKey(page);
});

test('after a closed sheet and a failed payment, the turn runs out', async ({ page, sandbox }) => {
  await openOrder(page);
  await button(page, 'Submit').click();
  await button(page, 'Cancel').click();
  await expect(button(page, 'Submit')).toBeEnabled();
  await page.clock.fastForward(5000);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await button(page, 'Submit').click();
  await enterCard(page, TEST_CARDS.declined);
  await see(page, 'Payment was not completed. Please try again.');
  await button(page, 'Try Again').click();
  expect(await payments(sandbox)).toEqual(['1029 failed']);

  await page.clock.fastForward('02:00');
  await see(page, 'Your turn has passed');
  await leaveByBackKey(page);
});

test('a payment that began before the turn ran out still succeeds', async ({ page, sandbox }) => {
  await openOrder(page);
  await button(page, 'Submit').click();
  await expect(page.getByTestId('test-card-input')).toBeVisible();
  await move(sandbox, TURN, 'expired');
  await page.clock.fastForward('02:01');
  // The order has noticed the end of the turn, but stays open.
  await expect(page.getByText("I don't want it")).toHaveCount(0);
  await see(page, 'Final price:');

  await enterCard(page, TEST_CARDS.pays);
  await see(page, 'Purchase Confirmed!');
});
