/*
 * Drives the seat map in a browser against the sandbox: swapping the seat of a ticket the visitor
 * already has, and picking other seats for a cart. The map sits in an iframe, while the buttons
 * that confirm a choice are on the app's own page, so each choice crosses from one to the other.
 * The tests sell seats or lose answers between two clicks, so the order of the steps is what is
 * being tested. Success is read from the tickets, not only from the messages.
 */
import type { Page } from '@playwright/test';

import { TEST_CARDS } from '../sandbox/payments.ts';
import { enterCard } from './payment.ts';
import { button, press } from './screen.ts';
import { openSignedIn } from './signIn.ts';
import { expect, test } from './test.ts';

const SUPPER = 'A Chair at the Long Table';

/**
 * `exact` is needed because names otherwise match as substrings: 'A-2-1' would also find a seat
 * called 'A-2-10'.
 */
const seat = (page: Page, name: string) =>
  page.getByTestId('seat-map').frameLocator('iframe').getByRole('checkbox', { name, exact: true });
const card = (page: Page, text: string) =>
  page.getByTestId('ticket-item').filter({ hasText: text });

/**
 * Needs a visitor who holds Row 5 Seat 12 with its one free change unused, so it can't run again
 * after a successful change in the same test.
 */
async function openSeatChange(page: Page) {
  await openSignedIn(page);
  await page.getByTestId('tab-wallet').click();
  await card(page, 'A · Row 5 · Seat 12').click();
  await page.getByTestId('ticket-qr-header').first().click();
  await expect(page.getByTestId('seat-change-bar')).toContainText('1 free change left.');
  await press(page, 'Change Seat');
}

/**
 * Doesn't wait for the outcome, since callers use it for refused and accepted changes alike. Each
 * must check the message that follows.
 */
async function moveTo(page: Page, name: string) {
  await seat(page, name).click();
  await press(page, 'Review Change');
  await press(page, 'Confirm Change');
}

test('a seat that was just taken can’t be chosen, another can, and then no change is left', async ({
  page,
  sandbox,
}) => {
  await openSeatChange(page);
  await expect(page.getByText('Available Supper')).toBeVisible();
  await expect(seat(page, 'B-2-1')).toBeDisabled();
  // Chosen first, so that the refusal below has to leave this earlier choice unchecked as well.
  await seat(page, 'A-2-1').click();
  // Sold after the map was loaded. The seat can still be clicked there, and the refusal comes only
  // on confirming.
  await sandbox.call('POST', '/seats/sell', { labels: ['A-3-1'] });
  await moveTo(page, 'A-3-1');
  await expect(page.getByText('That seat was just taken. Pick another seat.')).toBeVisible();
  await expect(seat(page, 'A-2-1')).not.toBeChecked();
  await expect(seat(page, 'A-3-1')).not.toBeChecked();
  await expect(button(page, 'Review Change')).toBeDisabled();

  await moveTo(page, 'A-4-6');
  await expect(page.getByText('Your new seat is A · Row 4 · Seat 6.')).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByTestId('ticket-detail')).toContainText('A · ROW 4 · 6');
  await expect(page.getByTestId('seat-change-bar')).toContainText('No free changes left.');
  await expect(page.getByTestId('change-seat-button')).toBeHidden();
  // Exactly one card carries the new seat, so the ticket was moved and not doubled.
  await expect(card(page, 'A · Row 4 · Seat 6')).toHaveCount(1);
});

test('a chart that failed to load can be retried, and a change whose answer was lost is found', async ({
  page,
  sandbox,
}) => {
  // The first chart times out after one second instead of twenty.
  await page.addInitScript(() => {
    const setTimer = window.setTimeout;
    Object.assign(window, {
      setTimeout: (run: () => void, delay?: number, ...rest: unknown[]) => {
        // Only a timer of exactly 20,000 ms, set while the page has an iframe, is shortened.
        // Others pass through with their arguments.
        if (delay !== 20_000 || !document.querySelector('iframe')) {
          return setTimer(run, delay, ...rest);
        }
        // The real function returns at the first match, so the chart loaded by 'Try again' gets
        // its full twenty seconds.
        window.setTimeout = setTimer;
        return setTimer(run, 1000);
      },
    });
  });
  await sandbox.misbehave({ kind: 'silent', path: '/seat-map/' });
  await openSeatChange(page);
  await expect(page.getByText("The seat map didn't load.")).toBeVisible();
  // Has to come before the retry, which would otherwise go unanswered too.
  await sandbox.behave();
  await press(page, 'Try again');

  await page.route('**/seat-change', async (route) => {
    // The request reaches the sandbox and is completed there; only then is the connection dropped.
    // The app sees a network failure although the seat has changed.
    await route.fetch();
    await route.abort();
  });
  await moveTo(page, 'A-4-6');
  await expect(page.getByText('Your new seat is A · Row 4 · Seat 6.')).toBeVisible();
  await press(page, 'OK');
  await expect(page.getByTestId('ticket-detail')).toContainText('A · ROW 4 · 6');
});

test('a buyer changes the seats in the cart, and the tickets have the new ones', async ({
  page,
  sandbox,
}) => {
  await openSignedIn(page, 'wing@festival.example');
  await page.getByTestId('home-discover').getByText('The Long Table Supper').click();
  await press(page, `Add to Cart: ${SUPPER}`);
  await page.getByTestId('quantity-plus').click();
  await press(page, 'Checkout');
  const held = page.getByTestId('checkout-seats');
  await expect(held).toContainText(/Row 1 · Seat 5.*Row 1 · Seat 6.*Seated together/);

  await press(page, 'Choose other seats');
  await expect(page.getByText('Available Supper')).toBeVisible();
  await expect(button(page, 'Confirm Seats')).toBeDisabled();
  for (const number of [1, 2]) {
    await seat(page, `A-3-${number}`).click();
    // Waiting for the button shows that the app has heard of the choice made in the iframe before
    // the next seat is clicked.
    await expect(button(page, `Remove A · Row 3 · Seat ${number}`)).toBeVisible();
  }
  // Only one of the two chosen seats is lost. Seat 1 stays chosen, so a single click on A-4-6
  // completes the pair again.
  await sandbox.call('POST', '/seats/sell', { labels: ['A-3-2'] });
  await press(page, 'Confirm Seats');
  await expect(page.getByText(/just taken.*\s+A · Row 3 · Seat 2/)).toBeVisible();
  await seat(page, 'A-4-6').click();
  await press(page, 'Confirm Seats');
  // 'Seat 6' must run straight into 'Held', which leaves no room for the 'Seated together' shown
  // for the first pair.
  await expect(held).toContainText(/Row 3 · Seat 1.*Row 4 · Seat 6Held with your tickets/);

  await press(page, 'Pay Now');
  await enterCard(page, TEST_CARDS.pays);
  await press(page, 'View My Tickets');
  await expect(card(page, 'A · Row 3 · Seat 1')).toBeVisible();
  await expect(card(page, 'A · Row 4 · Seat 6')).toBeVisible();
});
