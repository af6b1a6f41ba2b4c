import type { Page } from '@playwright/test';

import type { Wishlist } from '../sandbox/families/shop.ts';
import { TOP_UPS } from '../sandbox/festival/topUps.ts';
import type { Entry } from '../sandbox/pages.ts';
import { type Payment, TEST_CARDS } from '../sandbox/payments.ts';
import { booking, chooseSlot, openSlots } from './bookings.ts';
import { installCamera, showToCamera } from './camera.ts';
import { sendTicket } from './claim.ts';
import { chooseTickets, payWith } from './discover.ts';
import { walkTutorial } from './home.ts';
import {
  addCamera,
  chooseInterests,
  choosePassword,
  fillProfile,
  takeSelfie,
} from './onboarding.ts';
import { amountField, boothCode, openHistory, vote } from './points.ts';
import { avatar, openFromProfile } from './profile.ts';
import { tapMessage } from './push.ts';
import { all, button, dismiss, goBack, press, see } from './screen.ts';
import { addToWishlist, openCard, openShop } from './shop.ts';
import { identify, openSignedIn, signIn, signOut } from './signIn.ts';
import { selfieFiles, storedEntries, storedKeys } from './stored.ts';
import { expect, goOffline, goOnline, type Sandbox, test } from './test.ts';
import { addButton, checkOut, payTopUp } from './topup.ts';
import { openFirstTicket, scan, showCode } from './wallet.ts';

const LEE = 'lee@fair.example';
const FRIEND = 'tom@festival.example';
/** She has bought nothing, so any purchase on her screens would be Lee's. */
const NEXT_VISITOR = 'wing@festival.example';

/** The entries that stay on the phone after a sign-out: its own, and the last visitor's address. */
const KEPT = {
  secure: [
    'app_version',
    'deferred_link_checked',
    'device_key_generation_status',
    'language',
    'push_notification_prompted',
  ],
  plain: ['auth_schema_version', 'is_first_launch', 'last_login_identifier'],
};

const tickets = (page: Page) => all(page, 'ticket-item');
const openTab = (page: Page, tab: string) => page.getByTestId(`tab-${tab}`).click();

async function openWalletTab(page: Page, tab: string) {
  await openTab(page, 'wallet');
  await page.getByTestId(`wallet-tab-${tab}`).click();
}

async function answerFirstQuestions(page: Page) {
  await page.getByTestId('cookie-agree-button').click();
  await walkTutorial(page);
}

/** Everything that identifies the visitor who is signed in: name, ids, tokens, tickets. */
async function tracesOfVisitor(page: Page): Promise<string[]> {
  const { secure, plain } = await storedEntries(page);
  const { id, _sfId, lastName } = JSON.parse(secure.user_data ?? '');
  const ticketIds = plain.v3_user_ticket_list?.match(/(?<="ticketGuid":")[^"]+/g) ?? [];
  expect(ticketIds.length).toBeGreaterThan(1);
  const tokens = [secure.access_token, secure.refresh_token].map(String);
  return [LEE, id, _sfId, `"${lastName}"`, 'Harbour-99', FRIEND, ...tokens, ...ticketIds];
}

/** The keys and file names whose name or value contains one of the traces. */
async function placesOf(page: Page, traces: string[]): Promise<string[]> {
  const { secure, plain } = await storedEntries(page);
  const files = (await selfieFiles(page)).map((name) => [name ?? '', ''] as const);
  return [...Object.entries(secure), ...Object.entries(plain), ...files]
    .filter((entry) => traces.some((trace) => entry.join().includes(trace)))
    .map(([name]) => name);
}

async function signUp(page: Page, sandbox: Sandbox) {
  await addCamera(page);
  await identify(page, LEE);
  await choosePassword(page, (await sandbox.lastMessage(LEE)).code);
  await fillProfile(page);
  await press(page, 'Next');
  await chooseInterests(page);
  await takeSelfie(page);
  await answerFirstQuestions(page);
}

test('a visitor’s whole day leaves nothing for the next one to see', async ({
  page,
  browser,
  sandbox,
}) => {
  test.setTimeout(240_000);
  page.setDefaultTimeout(20_000);
  const uncaught: Error[] = [];
  page.on('pageerror', (error) => uncaught.push(error));

  await test.step('signs up and completes the profile', () => signUp(page, sandbox));

  await test.step('buys two tickets', async () => {
    await openTab(page, 'wallet');
    await press(page, 'Purchase Ticket');
    await chooseTickets(page, 'All Six Tides', 2);
    await press(page, 'Checkout');
    await payWith(page, TEST_CARDS.pays);
    await dismiss(page, 'Tickets confirmed!', 'View My Tickets');
    await expect(tickets(page)).toHaveCount(2);
  });

  await test.step('gives one to a friend', async () => {
    await tickets(page).last().click();
    await sendTicket(page, FRIEND);
    const friend = await browser.newPage();
    await openSignedIn(friend, FRIEND);
    await see(friend, 'From Lee Wong');
    await press(friend, 'Accept');
    await press(friend, 'View Now');
    await expect(tickets(friend)).toHaveCount(1);
    await friend.close();
    await button(page, 'Refresh').last().press('Enter');
    await expect(tickets(page)).toHaveCount(1);
  });

  await test.step('buys points', async () => {
    await openTab(page, 'home');
    await press(page, 'Top Up TAVO Tokens');
    await checkOut(page, TOP_UPS.points25);
    await payTopUp(page, TEST_CARDS.pays);
    await press(page, 'View my TAVO Tokens');
    await expect(all(page, 'voucher-item', '25')).toBeVisible();
  });

  await test.step('books a slot', async () => {
    await openSlots(page);
    await chooseSlot(page, '06:10 - 07:00');
    await page.getByTestId('booking-confirm').click();
    await dismiss(page, 'Booking Confirmed', 'Close');
    await expect(booking(page, 'Fold at Dawn')).toBeVisible();
  });

  await test.step('keeps a favourite', async () => {
    await openTab(page, 'schedule');
    const saved = page.waitForResponse(
      (answer) => answer.url().endsWith('/favorites') && answer.request().method() === 'PUT',
    );
    await all(page, 'schedule-card', 'Fold at Dawn').getByRole('checkbox').click();
    await saved;
  });

  await test.step('passes the gate without a network, after a restart', async () => {
    await goOffline(page);
    // From the next start on, the camera films QR codes instead of a face.
    await installCamera(page);
    await page.reload();
    await openWalletTab(page, 'tickets');
    await openFirstTicket(page);
    expect(await scan(page, await showCode(page))).toMatchObject({ accepted: true });
    await goOnline(page);
    await dismiss(page, '✓ Scanned', 'Close');
    await press(page, 'Close');
  });

  await test.step('pays at a booth', async () => {
    await openTab(page, 'home');
    await press(page, 'Pay with TAVO Tokens');
    await showToCamera(page, await boothCode(page));
    await amountField(page).fill('7');
    await showToCamera(page);
    await press(page, 'Pay Now');
    await expect(page.getByTestId('points-receipt')).toContainText(/You Paid- 7Lemon Ferry.*18/);
    await press(page, 'Back to Home Page');
    await expect(all(page, 'points-home-card')).toContainText('18');
    await openHistory(page);
    await expect(all(page, 'history-row')).toHaveText([/^Lemon Ferry.*- 7$/, /\+ 25$/]);
    await goBack(page);
  });

  await test.step('submits a wishlist', async () => {
    await openShop(page);
    await openCard(page, 'The Galley');
    const [door] = await sandbox.call<Entry[]>('GET', '/sandbox/shop-doors');
    await showToCamera(page, door?.qr);
    await addToWishlist(page, 'Third Bowl');
    await press(page, 'View Wishlist Summary (1)');
    await press(page, 'Submit');
    const atTill = await sandbox.call<Wishlist>('POST', '/till/scan', {
      text: await showCode(page),
    });
    expect(atTill.items).toMatchObject([{ product_title: 'Third Bowl', quantity: 1 }]);
    await press(page, 'Close');
    await goBack(page);
    await expect(all(page, 'shop-screen')).toBeVisible();
    await goBack(page);
  });

  await test.step('votes', () => vote(page));

  const traces = await test.step('leaves a cart behind, and signs out', async () => {
    await press(page, 'Top Up TAVO Tokens');
    await addButton(page, TOP_UPS.points25).click();
    await goBack(page);
    await openFromProfile(page, 'My Favourites');
    await page.getByRole('tab', { name: 'Events' }).click();
    await expect(all(page, 'schedule-card')).toHaveText([/Fold at Dawn/]);
    await goBack(page);
    await expect(avatar(page)).toBeVisible();
    await expect.poll(() => selfieFiles(page)).toHaveLength(1);
    const found = await tracesOfVisitor(page);
    expect((await placesOf(page, found)).join()).toMatch(/user_data.*v3_ticket_payload_.*\.jpg/);
    await signOut(page);
    return found;
  });

  await test.step('the phone keeps her address, and nothing else of her', async () => {
    await expect(page.getByTestId('auth-email-input')).toHaveValue(LEE);
    expect(await placesOf(page, traces)).toEqual(['last_login_identifier']);
    expect(await selfieFiles(page)).toEqual([]);
    const { secure, plain } = await storedKeys(page);
    // CMS content is the same for everybody, and the sign-in has loaded some already.
    const own = plain.filter((key) => !key.startsWith('sanity_cache_'));
    expect({ secure, plain: own.sort() }).toEqual(KEPT);
  });

  // Without a restart, which would clear the app's memory by itself.
  await test.step('the next visitor sees nothing of her', async () => {
    const sent: string[] = [];
    page.on('request', (call) =>
      sent.push(JSON.stringify([call.url(), call.headers(), call.postData()])),
    );

    await signIn(page, NEXT_VISITOR);
    await answerFirstQuestions(page);
    await expect(all(page, 'points-home-card')).not.toContainText('18');
    await press(page, 'Top Up TAVO Tokens');
    await expect(page.getByTestId('topup-order-summary')).toContainText('$0');
    await goBack(page);
    await openHistory(page);
    await see(page, 'No TAVO Tokens activity yet.');
    await goBack(page);
    // Her home screen has no card that leads to the vote, since she has no points.
    await tapMessage(page, { screen: 'CharityVote' });
    await expect(page.getByRole('radio', { name: /First Apron/ })).not.toBeChecked();
    await press(page, 'Close');

    for (const [tab, words] of [
      ['tickets', 'No tickets yet'],
      ['benefits', 'No vouchers yet'],
      ['bookings', 'No RSVP & Bookings available'],
    ] as const) {
      await openWalletTab(page, tab);
      await see(page, words);
    }
    await openFromProfile(page, 'My Wishlist');
    await see(page, 'No Wishlist available');
    await goBack(page);
    await openFromProfile(page, 'My Favourites');
    await page.getByRole('tab', { name: 'Events' }).click();
    await see(page, 'No events favourited yet');
    await goBack(page);
    await see(page, 'Wing Yip');
    await expect.poll(() => selfieFiles(page)).toEqual([expect.stringContaining('003WING')]);

    // The page still contains every tab that she has opened.
    await expect(page.locator('body')).not.toContainText(/Lee Wong|fair\.example/);
    expect(await placesOf(page, traces)).toEqual([]);
    expect(traces.filter((trace) => sent.some((call) => call.includes(trace)))).toEqual([]);
  });

  const payments = await sandbox.call<Payment[]>('GET', '/payments');
  expect(payments.map(({ status }) => status)).toEqual(['succeeded', 'succeeded']);
  expect(uncaught).toEqual([]);
});
