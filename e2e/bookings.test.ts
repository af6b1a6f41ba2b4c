import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

import { TEST_CARDS } from '../sandbox/payments.ts';
import { guestOfHonour } from '../sandbox/visitors.ts';
import { booking, choice, chooseSlot, openSlots, reserveFromSchedule } from './bookings.ts';
import { enterCard, enterPrefix } from './payment.ts';
import { button, text } from './screen.ts';
import { openSignedIn } from './signIn.ts';
import { expect, goOffline, type Sandbox, test } from './test.ts';
import { openWallet, scan, showCode } from './wallet.ts';

/** The path of the link in the guest of honour's e-mail. */
async function invitationLink(sandbox: Sandbox, token: string): Promise<string> {
  const mails = await sandbox.call<{ path: string }[]>('GET', `/outbox?to=${guestOfHonour.email}`);
  return mails.find(({ path }) => path.includes(`invite_token=${token}`))!.path;
}

async function answer(page: Page, word: 'Yes' | 'No') {
  await choice(page, word).click();
  await button(page, 'Confirm').click();
  await expect(text(page, 'Form Submitted!')).toBeVisible();
}

async function openBookings(page: Page) {
  await openWallet(page);
  await page.getByTestId('wallet-tab-bookings').click();
}

test('a guest of honour says yes from her link while signed out, and then no', async ({
  page,
  sandbox,
}) => {
  const link = await invitationLink(sandbox, 'open');
  await page.goto(link);
  await expect(page.getByTestId('rsvp-date-card')).toContainText('9:00 am');
  await button(page, 'RSVP Now!').click();
  await answer(page, 'Yes');
  await button(page, 'Sign In / Sign Up').click();
  await expect(page.getByTestId('auth-email-input')).toBeVisible();

  await page.goto(link);
  await button(page, 'RSVP Now!').click();
  await expect(text(page, 'You have already responded "Yes"')).toBeVisible();
  await expect(choice(page, 'Yes')).toBeDisabled();
  await answer(page, 'No');
  await button(page, 'Close').click();
  await expect(page.getByTestId('auth-email-input')).toBeVisible();
});

test('signed in, every link has a way into the app, and a yes is among her bookings', async ({
  page,
  sandbox,
}) => {
  await openSignedIn(page, guestOfHonour.email);
  await page.goto(await invitationLink(sandbox, 'issued'));
  await expect(button(page, 'RSVP Now!')).toBeDisabled();
  await button(page, 'Back').click();
  await expect(page.getByTestId('home-screen')).toBeVisible();

  await page.goto(`/rsvp/invite/26?invite_token=open&user_id=${guestOfHonour.id}`);
  await answer(page, 'Yes');
  await button(page, 'Go to My Bookings').click();
  await expect(booking(page, 'Pantry')).toBeVisible();
  await expect(page.getByTestId('wallet-tab-bookings')).toContainText('3');
  const audit = new AxeBuilder({ page }).withTags('wcag2a');
  expect((await audit.analyze()).violations.map(({ id }) => id)).toEqual([]);
});

test('the last place goes to somebody else; another slot is booked, and its code opens the door', async ({
  page,
  sandbox,
}) => {
  await openSignedIn(page);
  await openSlots(page);
  await expect(choice(page, '04:30 - 05:20')).toBeDisabled();
  await chooseSlot(page, '05:20 - 06:10');
  await sandbox.call('POST', '/slots/24031/fill');
  const usualSize = page.viewportSize()!;
  await page.setViewportSize({ width: 320, height: 568 });
  await page.getByTestId('booking-confirm').click();
  await expect(text(page, 'This time slot is fully booked')).toBeInViewport({ ratio: 1 });
  await page.setViewportSize(usualSize);
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click();
  await expect(choice(page, '05:20 - 06:10')).toBeDisabled();
  await expect(page.getByTestId('slot-confirm')).toBeDisabled();

  await chooseSlot(page, '06:10 - 07:00');
  await page.getByTestId('booking-confirm').dblclick();
  await expect(text(page, 'Booking Confirmed')).toBeVisible();
  await button(page, 'View Booking').click();
  await expect(text(page, '06:10 - 07:00 (GMT +8)')).toBeVisible();
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('at the limit a visitor is led to her booking, cancels it, and may book again', async ({
  page,
}) => {
  await openSignedIn(page);
  await openSlots(page);
  await chooseSlot(page, '06:10 - 07:00');
  await page.getByTestId('booking-confirm').click();
  await expect(text(page, 'Booking Confirmed')).toBeVisible();
  // A dialog takes the back key only once it has faded in.
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0, { timeout: 1000 });
  }).toPass();
  await expect(choice(page, '06:10 - 07:00')).toContainText('Booked');

  await chooseSlot(page, '05:20 - 06:10');
  await page.getByTestId('booking-confirm').click();
  await expect(text(page, 'Booking Unavailable')).toBeVisible();
  await button(page, 'View Booking').click();
  await booking(page, 'Fold at Dawn').click();
  await button(page, 'Cancel Reservation').click();
  await button(page, 'Yes, Cancel Reservation').click();
  await button(page, 'Okay').click();
  await expect(booking(page, 'Long Table')).toBeVisible();
  await expect(booking(page, 'Fold at Dawn')).toHaveCount(0);

  await button(page, 'Back').click();
  await page.getByTestId('tab-schedule').click();
  await reserveFromSchedule(page);
  await chooseSlot(page, '05:20 - 06:10');
  await page.getByTestId('booking-confirm').click();
  await button(page, 'Close').click();
  await expect(booking(page, 'Fold at Dawn')).toContainText('5:20');
});

test('the code of a reservation shows without a network', async ({ page }) => {
  await openBookings(page);
  await goOffline(page);
  // This booking is upcoming until 14:00.
  await expect(booking(page, 'Long Table')).toBeVisible();
  if ((await booking(page, 'Lantern Clinic').count()) === 0) {
    await page.getByRole('tab', { name: 'Past' }).click();
  }
  await booking(page, 'Lantern Clinic').click();
  expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
});

test('an invitation is paid for two; a lost answer of the checkout makes no second order', async ({
  page,
  sandbox,
}) => {
  const pay = async () => {
    await button(page, 'Pay HKD $2,400').click();
    await enterPrefix(page, '41111111');
  };
  await openBookings(page);
  await expect(booking(page, 'Long Table')).toContainText('Unpaid');
  await booking(page, 'Long Table').click();
  await button(page, 'More tickets').click();

  const path = '/api/rsvp/invites/invite-pairing/checkout';
  await sandbox.misbehave({ kind: 'lost', path, method: 'POST', times: 1 });
  await pay();
  await expect(text(page, 'Payment could not start')).toBeVisible();
  await button(page, 'OK').click();
  await pay();
  await enterCard(page, TEST_CARDS.pays);
  await expect(text(page, 'Find your tickets in the My Wallet tab.')).toBeVisible();
  await button(page, 'OK').click();
  expect(await sandbox.call('GET', '/payments')).toMatchObject([{ amount: 2400 }]);

  await expect(booking(page, 'Long Table')).toContainText('2 tickets · find them in My Wallet');
  await booking(page, 'Long Table').click();
  await expect(page.getByTestId('ticket-item').first()).toBeVisible();
});
