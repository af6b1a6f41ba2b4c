/*
 * Buys tickets from the event page through to the wallet, and tries what can go wrong on the way:
 * cards that fail, holds that run out, answers that get lost, visitors who leave. Checkout
 * reserves the tickets and creates a payment before any card is entered, and the statuses and
 * releases read from the sandbox show what became of it. openCart builds on openEvent, and payWith
 * follows with a test card. Short holds and spoiled answers have to be set up before the step they
 * are meant to affect.
 */
import type { Page } from '@playwright/test';

import { TEST_CARDS, type Payment } from '../sandbox/payments.ts';
import { chooseTickets, DAY_ONE, payWith, ticketType } from './discover.ts';
import { enterPrefix } from './payment.ts';
import { tapMessage } from './push.ts';
import { button, dismiss, press } from './screen.ts';
import { openSignedIn } from './signIn.ts';
import { expect, test, type Sandbox } from './test.ts';
import { openFirstTicket, scan, showCode } from './wallet.ts';

const BUYER = 'wing@festival.example';

const cart = (page: Page) => page.getByTestId('cart');

/**
 * One status per payment, in the order in which the payments were made. Changing a cart makes a
 * new payment, so a single purchase can leave several.
 */
const statuses = async (sandbox: Sandbox) =>
  (await sandbox.call<Payment[]>('GET', '/payments')).map(({ status }) => status);
const releases = (sandbox: Sandbox) => sandbox.call<string[]>('GET', '/discover/releases');

async function openEvent(page: Page) {
  // The app waits between its reads of a payment's status, up to a minute in all. This shortens it.
  await page.addInitScript(() => {
    const setTimer = window.setTimeout;
    Object.assign(window, {
      // Only a delay of exactly 2000 ms is cut. A minute holds 30 such waits, which now take 1.2
      // seconds together; other timers keep their time.
      setTimeout: (run: () => void, delay?: number, ...rest: unknown[]) =>
        setTimer(run, delay === 2000 ? 40 : delay, ...rest),
    });
  });
  await openSignedIn(page, BUYER);
  await page.getByTestId('tab-wallet').click();
  await press(page, 'Purchase Ticket');
}

async function openCart(page: Page, name = DAY_ONE, quantity = 1) {
  await openEvent(page);
  await chooseTickets(page, name, quantity);
  await press(page, 'Checkout');
  await expect(cart(page)).toBeVisible();
}

async function applyCode(page: Page, code: string) {
  await page.getByPlaceholder('Discount code').fill(code);
  await press(page, 'Apply');
}

test('two tickets are bought with a code, and one passes the gate', async ({ page, sandbox }) => {
  await openCart(page, DAY_ONE, 2);
  await expect(page.getByTestId('cart-total')).toContainText('$378');
  await applyCode(page, 'NOSUCH');
  await expect(page.getByText('This code isn’t valid.')).toBeVisible();
  await press(page, 'Pay Now');
  await expect(page.getByText('Apply the code before paying, or clear it.')).toBeVisible();
  await applyCode(page, 'tide10');
  // Two tickets cost 378, and a tenth less is 340.20, of which the check reads only $340. The code
  // is accepted in lower case.
  await expect(page.getByTestId('cart-total')).toContainText('$340');

  await payWith(page, TEST_CARDS.pays);
  await dismiss(page, 'Tickets confirmed!', 'View My Tickets');
  await expect(page.getByTestId('ticket-item')).toHaveCount(2);
  await openFirstTicket(page);
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
  // The accepted code led to a second reservation: the first payment was cancelled and its tickets
  // released, while the refused code left no payment behind.
  expect(await statuses(sandbox)).toEqual(['cancelled', 'succeeded']);
  expect(await releases(sandbox)).toHaveLength(1);
});

test('a card that fails leaves the cart payable by the next one', async ({ page, sandbox }) => {
  await openCart(page);
  await payWith(page, TEST_CARDS.declined);
  await dismiss(page, 'Payment cancelled');
  await payWith(page, TEST_CARDS.refused);
  await dismiss(page, /The payment was returned/);
  await payWith(page, TEST_CARDS.delayed);
  await dismiss(page, /appear in your wallet in a few minutes/, 'View My Tickets');
  // Three cards, three payments: a failed attempt is followed by a new payment. The delayed card
  // counts as succeeded although its tickets come later.
  expect(await statuses(sandbox)).toEqual(['failed', 'refunded', 'succeeded']);
});

test('paid tickets that are gone lead to the help desk, not to the wallet', async ({ page }) => {
  await openCart(page);
  await payWith(page, TEST_CARDS.undelivered);
  await dismiss(page, /contact you about a refund/, 'Got it');
  await expect(page.getByTestId('tab-wallet')).toBeVisible();
});

test('what is sold out, short or over a limit is not held', async ({ page }) => {
  await openEvent(page);
  await expect(ticketType(page, 'Captain’s Table')).toContainText('SOLD OUT');
  await chooseTickets(page, 'Night Owl', 3);
  await press(page, 'Checkout');
  await dismiss(page, 'Only 2 left for Night Owl. Please reduce the quantity.', 'Got it');
  await ticketType(page, 'Night Owl').getByTestId('quantity-minus').click();
  await chooseTickets(page, 'All Six Tides', 4);
  await expect(ticketType(page, 'All Six Tides').getByTestId('quantity-plus')).toBeDisabled();
  await press(page, 'Checkout');
  await payWith(page, TEST_CARDS.pays);
  await dismiss(page, 'Tickets confirmed!', 'View My Tickets');

  // The page knows the limits, but not what the visitor has bought before.
  await page.getByTestId('tab-home').click();
  await page.getByTestId('discover-event-card').first().click();
  await chooseTickets(page, 'All Six Tides');
  await press(page, 'Checkout');
  // The four bought above count too, so a further one exceeds the limit although the choice on
  // this page alone doesn't.
  await dismiss(page, 'You can buy at most 4 All Six Tides per person.', 'Got it');
});

test('a card rule refuses one prefix, accepts another, and checks the card that pays', async ({
  page,
}) => {
  await openEvent(page);
  await chooseTickets(page, 'Front Deck');
  await enterPrefix(page, '55554444');
  await dismiss(page, "This card isn't eligible for this purchase.");
  await chooseTickets(page, 'Front Deck');
  await enterPrefix(page, '41111111');
  await expect(page.getByTestId('order-total')).toContainText('$612');

  await press(page, 'Checkout');
  await expect(cart(page)).toBeVisible();
  await expect(page.getByPlaceholder('Discount code')).toBeHidden();
  // This number starts with 55554444, the prefix refused above, while the cart was opened with
  // 41111111. The rule is thus applied again to the card that really pays, and the money goes
  // back.
  await payWith(page, { number: '5555 4444 3333 2222' });
  await dismiss(page, /The payment was returned/);

  // Leaving the cart also deletes the card's digits.
  await press(page, 'Back');
  await expect(cart(page)).toBeHidden();
  await press(page, 'Checkout');
  await enterPrefix(page, '41111111');
  await payWith(page, TEST_CARDS.pays);
  await expect(page.getByText('Tickets confirmed!')).toBeVisible();
});

test('a cart whose hold has run out can’t be paid', async ({ page, sandbox }) => {
  // Set before the cart opens, since the hold begins with the reservation. Three seconds must
  // still be enough for openCart to find the cart.
  await sandbox.call('POST', '/discover/terms', { holdSeconds: 3 });
  await openCart(page);
  await expect(page.getByText(/^Reservation expired/)).toBeVisible();
  await expect(cart(page).getByTestId('quantity-plus')).toBeDisabled();
  await press(page, 'Back to tickets');
  // The choice survives the expired hold. One ticket counts 180 on this page, whereas the cart
  // asks 378 for two, or 189 each, so the two totals can't be compared directly.
  await expect(page.getByTestId('order-total')).toContainText('$180');
});

test('a cart that is left or emptied releases its tickets', async ({ page, sandbox }) => {
  await openCart(page, 'Night Owl', 2);
  await press(page, 'Back');
  await expect.poll(() => statuses(sandbox)).toEqual(['cancelled']);

  await press(page, 'Checkout');
  await cart(page).getByTestId('quantity-minus').click();
  await expect(page.getByTestId('cart-total')).toContainText('$126');
  await cart(page).getByTestId('quantity-minus').click();
  await expect(cart(page)).toBeHidden();
  // The first payment ended with Back. The second Checkout made one for two tickets, the first
  // minus replaced it with one for a single ticket, and the second minus emptied the cart: three
  // payments, all cancelled, with three releases.
  expect(await statuses(sandbox)).toEqual(['cancelled', 'cancelled', 'cancelled']);
  expect(await releases(sandbox)).toHaveLength(3);
});

test('a discount code that no longer applies is removed, and the tickets stay', async ({
  page,
}) => {
  await openCart(page, DAY_ONE, 3);
  await applyCode(page, 'CREW3');
  await expect(page.getByText('Discount (CREW3)')).toBeVisible();
  await cart(page).getByTestId('quantity-minus').click();
  await expect(page.getByText('You have 2 of the 3 eligible tickets')).toBeVisible();
  await expect(page.getByTestId('cart-total')).toContainText('$378');
});

test('a reservation that is confirmed after the visitor has left is released', async ({
  page,
  sandbox,
}) => {
  await openEvent(page);
  await chooseTickets(page, DAY_ONE);
  const left = Promise.withResolvers<void>();
  // Holds the reservation back until the visitor is gone. The total must have vanished before the
  // request goes on, or the answer could still meet the open page.
  await page.route('**/start-purchase', (route) => left.promise.then(() => route.continue()));
  await press(page, 'Checkout');
  await press(page, 'Back');
  await expect(page.getByTestId('order-total')).toBeHidden();
  left.resolve();
  await expect.poll(() => statuses(sandbox)).toEqual(['cancelled']);
  await expect(cart(page)).toBeHidden();
});

test.describe('a payment that is still processing', () => {
  // Leaves the cart open with a payment that is undecided. The tests below either settle it
  // through the sandbox or replace it with another.
  test.beforeEach(async ({ page }) => {
    await openCart(page);
    await payWith(page, TEST_CARDS.hangs);
    await dismiss(page, 'Still processing');
  });

  test('is not asked for again once it has settled', async ({ page, sandbox }) => {
    // The cart can't change while its payment is undecided, so this tap brings the message back
    // and adds nothing: the wallet holds one ticket at the end.
    await cart(page).getByTestId('quantity-plus').click();
    await dismiss(page, 'Still processing');
    await sandbox.call('POST', '/payments/settle');
    await press(page, 'Pay Now');
    await dismiss(page, 'Tickets confirmed!', 'View My Tickets');
    await expect(page.getByTestId('ticket-item')).toHaveCount(1);
    expect([await statuses(sandbox), await releases(sandbox)]).toEqual([['succeeded'], []]);
  });

  test('isn’t made twice when the cart is left, and is told once', async ({ page, sandbox }) => {
    await press(page, 'Back');
    await press(page, 'Checkout');
    await dismiss(page, 'Still processing');
    // Leaves the app altogether while the payment settles, so that only the next start can find
    // the outcome.
    await page.goto('about:blank');
    await sandbox.call('POST', '/payments/settle');
    await page.goto('/');
    await dismiss(page, 'Tickets confirmed!');
    expect([await statuses(sandbox), await releases(sandbox)]).toEqual([['succeeded'], []]);

    await page.reload();
    await page.getByTestId('tab-wallet').click();
    // The ticket is awaited first, because a check that a text is absent passes at once on a page
    // that is still loading.
    await expect(page.getByTestId('ticket-item')).toHaveCount(1);
    await expect(page.getByText('Tickets confirmed!')).toBeHidden();
  });

  test('gives way to another test card', async ({ page, sandbox }) => {
    await payWith(page, TEST_CARDS.pays);
    await expect(page.getByText('Tickets confirmed!')).toBeVisible();
    expect(await statuses(sandbox)).toEqual(['cancelled', 'succeeded']);
  });
});

test('double taps make one order', async ({ page, sandbox }) => {
  // Both taps happen before the button can be disabled.
  const tapTwice = (name: string) =>
    button(page, name)
      .last()
      .evaluate((element: HTMLElement) => {
        // Both clicks run in one script task, so the browser handles no other event in between.
        // Playwright's own click would wait for an enabled button.
        element.click();
        element.click();
      });
  await openEvent(page);
  await chooseTickets(page, DAY_ONE);
  await tapTwice('Checkout');
  await tapTwice('Pay Now');
  await page.getByTestId('test-card-input').fill(TEST_CARDS.pays.number);
  await tapTwice('Pay');
  await expect(page.getByText('Tickets confirmed!')).toBeVisible();
  await expect(page.getByText('Payment cancelled')).toBeHidden();
  expect(await statuses(sandbox)).toEqual(['succeeded']);
});

test('an answer without data neither opens the cart nor confirms an order', async ({
  page,
  sandbox,
}) => {
  await openEvent(page);
  await chooseTickets(page, DAY_ONE);
  for (const kind of ['empty', 'page', 'refuse', 'lost'] as const) {
    await sandbox.misbehave({ kind, path: '/api/discover/start-purchase', times: 1 });
    await press(page, 'Checkout');
    await dismiss(page, 'Unable to reserve', 'Got it');
  }
  // Four attempts left one payment: 'lost' lets the request do its work and drops only the answer.
  expect(await statuses(sandbox)).toEqual(['pending']);

  await press(page, 'Checkout');
  // Without times this lasts until behave(), so reading the status again doesn't help the app
  // before then.
  await sandbox.misbehave({ kind: 'empty', path: '/api/discover/status' });
  await payWith(page, TEST_CARDS.pays);
  await dismiss(page, 'Still processing');
  await sandbox.behave();
  await cart(page).getByTestId('quantity-minus').click();
  await expect(page.getByText('Tickets confirmed!')).toBeVisible();
  expect(await releases(sandbox)).toEqual([]);
});

test.describe('the answer to a card that paid is lost', () => {
  test.beforeEach(async ({ page, sandbox }) => {
    await openCart(page);
    // Loses one answer only, so that a second attempt hears back. It is set once the cart is open
    // and before the card is used.
    await sandbox.misbehave({ kind: 'lost', path: '/api/checkout/test-card', times: 1 });
    await payWith(page, TEST_CARDS.pays);
    await expect(page.getByText('Connection issue')).toBeVisible();
  });

  test('a second attempt doesn’t pay twice', async ({ page, sandbox }) => {
    await press(page, 'Pay');
    await expect(page.getByText('Tickets confirmed!')).toBeVisible();
    expect(await statuses(sandbox)).toEqual(['succeeded']);
  });

  test('a visitor who gives up is told that they have paid', async ({ page }) => {
    await press(page, 'Cancel');
    await expect(page.getByText('Tickets confirmed!')).toBeVisible();
  });

  test('a visitor who closes the app is told at the next start', async ({ page }) => {
    await page.reload();
    await dismiss(page, 'Tickets confirmed!');
    await page.reload();
    await expect(page.getByTestId('tab-wallet')).toBeVisible();
    await expect(page.getByText('Tickets confirmed!')).toBeHidden();
  });
});

test('a visitor who leaves while paying is still told the outcome', async ({ page, sandbox }) => {
  await openCart(page);
  const left = Promise.withResolvers<void>();
  await press(page, 'Pay Now');
  await page.getByTestId('test-card-input').fill(TEST_CARDS.undelivered.number);
  // Keeps the outcome back until the push message has taken the visitor away from the cart.
  // Otherwise it could show there first, and the test would prove nothing about leaving.
  await page.route('**/discover/status/*', (route) => left.promise.then(() => route.continue()));
  await press(page, 'Pay');
  await expect(page.getByText('Processing your payment…')).toBeVisible();
  await tapMessage(page, { screen: 'HomeScreen' });
  await expect(cart(page)).toBeHidden();
  left.resolve();
  await dismiss(page, /contact you about a refund/);
  // Leaving must not release the tickets of a cart whose payment is under way.
  expect(await releases(sandbox)).toEqual([]);
});

test('a guest who is asked to join can go back instead', async ({ page }) => {
  await page.goto('/');
  await page.getByTestId('auth-guest-button').click();
  await page.getByTestId('discover-event-card').first().click();
  // Back is offered here because the guest came from another screen. On the wallet tab the same
  // invitation stands without it.
  await dismiss(page, 'Join Us Now!', 'Back');
  await page.getByTestId('tab-wallet').click();
  await expect(page.getByText('Join Us Now!')).toBeVisible();
  await expect(button(page, 'Back')).toBeHidden();
});
