import type { Browser, Page } from '@playwright/test';

import { TEST_CARDS } from '../sandbox/payments.ts';
import { fillRecipient, sendTicket } from './claim.ts';
import { payWith } from './discover.ts';
import { goOffline } from './network.ts';
import {
  addCamera,
  chooseInterests,
  choosePassword,
  fillProfile,
  takeSelfie,
} from './onboarding.ts';
import { tapMessage } from './push.ts';
import { button, press, see } from './screen.ts';
import { openSignedIn, signIn } from './signIn.ts';
import { expect, readyMadeVisitor, type Sandbox, test } from './test.ts';
import { openFirstTicket, openWallet, scan, showCode } from './wallet.ts';

const TOM = 'tom@festival.example';
const JOY = 'joy@festival.example';

const tickets = (page: Page) => page.getByTestId('ticket-item');
const flexTicket = (page: Page) => tickets(page).filter({ hasText: 'Front Deck' });

// Most of these journeys run the app on two phones.
test.slow();

test.afterEach(({ browser, context }) =>
  Promise.all(
    browser
      .contexts()
      .filter((one) => one !== context)
      .map((one) => one.close()),
  ),
);

/** Signs another visitor in, on a phone of their own. */
async function secondPhone(browser: Browser, email: string): Promise<Page> {
  const page = await browser.newPage();
  await openSignedIn(page, email);
  return page;
}

async function openLastLink(page: Page, sandbox: Sandbox, email: string) {
  await page.goto((await sandbox.lastMessage(email)).path ?? '');
}

async function giveEmail(page: Page, email: string) {
  await page.getByTestId('auth-email-input').fill(email);
  await page.getByTestId('auth-next-button').click();
}

test('a ticket that was sent and accepted opens the gate for the friend alone', async ({
  page,
  browser,
}) => {
  await openWallet(page);
  await flexTicket(page).click();
  await sendTicket(page, TOM);
  await expect(flexTicket(page)).toContainText('PENDING TRANSFER');
  await goOffline(page);

  const tom = await secondPhone(browser, TOM);
  await see(tom, 'From Mei Lam');
  await press(tom, 'Accept');
  await press(tom, 'View Now');
  await expect(tickets(tom)).toHaveCount(1);

  await flexTicket(page).click();
  await page.getByTestId('ticket-qr-header').first().click();
  expect(await scan(page, await showCode(page))).toMatchObject({ reason: 'NOT_VALID' });
  await openFirstTicket(tom);
  expect(await scan(tom, await showCode(tom))).toMatchObject({ accepted: true });
});

test('the form keeps its entries while the terms are read, and refuses a closed account', async ({
  page,
}) => {
  await openWallet(page);
  await flexTicket(page).click();
  await press(page, 'Transfer Ticket');
  await fillRecipient(page, 'BO@festival.example');
  await page.getByRole('checkbox').click();
  await page.getByRole('link', { name: 'Terms and Conditions of Ticketing Transfers' }).click();
  await expect(page.getByTestId('transfer-form')).toBeHidden();
  await page
    .getByRole('button', { name: /back|close/i })
    .last()
    .click();

  await expect(page.getByLabel('Email address*')).toHaveValue('bo@festival.example');
  await press(page, 'Confirm Transfer');
  await see(page, 'This address belongs to an account that was closed.');
});

test('an offer opens above a ticket’s sheet, which then comes back', async ({ page, sandbox }) => {
  await openWallet(page);
  await flexTicket(page).click();
  await sandbox.call('POST', '/claims/fee', { email: readyMadeVisitor.email });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await see(page, 'Transfer Handling Fee 5%');
  await expect(page.getByTestId('ticket-detail')).toBeHidden();
  await press(page, 'Cancel');
  await expect(page.getByTestId('ticket-detail')).toBeVisible();

  await tapMessage(page, { screen: 'FAQ' });
  await expect(page.getByTestId('ticket-detail')).toBeHidden();
});

test('a declined ticket returns to its sender', async ({ page, browser }) => {
  const joy = await secondPhone(browser, JOY);
  await press(joy, 'Decline');
  await see(joy, 'The ticket will be returned to the sender.');
  await press(joy, 'Decline');
  await see(joy, 'No tickets yet');

  await openWallet(page);
  await expect(page.getByText('PENDING TRANSFER')).toHaveCount(0);
});

test('a ticket that was taken back can’t be accepted from a card that is still open', async ({
  page,
  browser,
}) => {
  const joy = await browser.newPage();
  let reads = 0;
  joy.on('response', (answer) => (reads += Number(answer.url().endsWith('/pending-claims'))));
  await openSignedIn(joy, JOY);
  // The card reads the claims twice: when it loads, and when it is shown.
  await expect.poll(() => reads).toBe(2);

  await openWallet(page);
  await press(page, 'Cancel Transfer');
  await press(page, 'Keep Ticket');
  await expect(page.getByText('Ticket Transfer Pending')).toBeHidden();
  await expect(tickets(page).first()).toBeVisible();
  await expect(page.getByText('PENDING TRANSFER')).toHaveCount(0);

  await press(joy, 'Accept');
  await see(joy, 'The sender cancelled it, or it was already accepted elsewhere.');
});

test('a pending transfer can go to somebody else instead, and only they can use its link', async ({
  page,
  sandbox,
}) => {
  await openWallet(page);
  await press(page, 'Cancel Transfer');
  await press(page, 'Transfer to Friend');
  await fillRecipient(page, TOM);
  await press(page, 'Confirm Transfer');
  await press(page, 'Okay');
  await expect(page.getByText('Ticket Transfer Pending')).toBeHidden();

  await openLastLink(page, sandbox, TOM);
  await see(page, 'This claim link belongs to another user.');
  await press(page, 'Go Back');
  await page.getByTestId('tab-wallet').click();
  await expect(tickets(page).first()).toBeVisible();
});

test('a fee is refused on one card and paid with another', async ({ page, sandbox }) => {
  await sandbox.call('POST', '/claims/fee', { email: TOM });
  await openSignedIn(page, TOM);
  await see(page, 'Transfer Handling Fee 5%');
  await expect(button(page, 'Proceed')).toBeDisabled();
  await page.getByRole('checkbox').click();
  await press(page, 'Proceed');
  await see(page, 'HKD $34');

  await payWith(page, TEST_CARDS.declined);
  await see(page, 'Payment Cancelled');
  await press(page, 'OK');
  await payWith(page, TEST_CARDS.pays);
  await press(page, 'View Now');
  await expect(flexTicket(page)).toBeVisible();
});

test('of three tickets one is passed on, and one is claimed without its bonus', async ({
  page,
  sandbox,
}) => {
  await sandbox.call('POST', '/claims/order', { email: TOM });
  await openSignedIn(page, TOM);
  await openLastLink(page, sandbox, TOM);
  await see(page, 'Ticket 1 out of 3');
  await expect(button(page, 'Claim for Myself')).toBeDisabled();

  await page.getByRole('checkbox').click();
  await press(page, 'Transfer to Friend');
  await fillRecipient(page, JOY);
  await press(page, 'Confirm Transfer');
  await press(page, 'Okay');
  await see(page, 'Ticket 1 out of 2');

  await page.getByRole('checkbox', { checked: false }).click();
  await press(page, 'Claim for Myself');
  await expect(page.getByText(/out of/)).toBeHidden();
  await page.getByRole('checkbox', { checked: false }).click();
  await press(page, 'Claim for Myself');
  await see(page, '1 bonus item(s) missed');
  await press(page, 'I Understand');
  await expect(tickets(page)).toHaveCount(2);
});

test('a refused claim ends in the error view', async ({ page, sandbox }) => {
  const path = '/api/ticket-claim/confirm';
  await sandbox.misbehave({ kind: 'refuse', path, status: 409, message: 'The gates have closed' });
  await openSignedIn(page, JOY);
  await press(page, 'Accept');
  await see(page, 'Oops!');
  await see(page, 'The gates have closed');
});

test('a new visitor opens a claim link, signs up and gets the ticket', async ({
  page,
  browser,
  sandbox,
}) => {
  const email = 'lee@festival.example';
  await openWallet(page);
  await flexTicket(page).click();
  await sendTicket(page, email);

  const lee = await browser.newPage();
  await addCamera(lee);
  await openLastLink(lee, sandbox, email);
  await giveEmail(lee, email);
  await expect.poll(async () => (await sandbox.lastMessage(email)).code).toBeDefined();
  await choosePassword(lee, (await sandbox.lastMessage(email)).code);
  await fillProfile(lee);
  await press(lee, 'Next');
  await chooseInterests(lee);
  await takeSelfie(lee);

  await expect(lee.getByTestId('claim-card')).toContainText('Lee Wong');
  await press(lee, 'Accept');
  await press(lee, 'View Now');
  await expect(flexTicket(lee)).toBeVisible();
});

test('a claim link waits for the sign-in, and its card can be closed', async ({
  page,
  sandbox,
}) => {
  await sandbox.call('POST', '/claims/order', { email: TOM });
  await openLastLink(page, sandbox, TOM);
  await signIn(page, TOM);
  await see(page, 'Ticket 1 out of 3');
  await press(page, 'Close');
  await expect(page.getByTestId('claim-card')).toBeHidden();
  await page.getByTestId('tab-wallet').click();
  await see(page, 'No tickets yet');
});

test('a ticket from the operator is announced once, after the sign-in', async ({
  page,
  sandbox,
}) => {
  const notice = page.getByText(/^Your .*: Night Tide tickets are now in your wallet/);
  await sandbox.call('POST', '/claims/autoclaim', { email: TOM });
  await openLastLink(page, sandbox, TOM);
  await expect(page.getByTestId('auth-email-input')).toBeVisible();
  await expect(notice).toBeHidden();

  await signIn(page, TOM);
  await expect(notice).toBeVisible();
  const markedRead = page.waitForResponse(
    (answer) => answer.url().endsWith('/read') && answer.ok(),
  );
  await press(page, 'View Now');
  await markedRead;
  await expect(tickets(page)).toHaveCount(1);
  await expect(notice).toBeHidden();

  await page.reload();
  await page.getByTestId('tab-wallet').click();
  await expect(tickets(page)).toHaveCount(1);
  await expect(notice).toBeHidden();
});
