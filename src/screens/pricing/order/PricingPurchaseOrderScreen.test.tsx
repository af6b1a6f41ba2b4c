/*
 * Runs the order screen against a fake back end, with a mocked payment sheet and fake timers.
 * openOrder starts from a turn that is ready to be paid; each test changes a few answers, presses
 * buttons, lets time pass and then looks at the visible text, the open routes and the number of
 * requests. Those counts matter most for accept, since a second one would mean a second order. The
 * groups cover paying, the end of a turn or session, and declining, followed by the queue and a
 * missing turn.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { queryClient } from '../../../config/queryClient';
import { QUERY_KEYS } from '../../../config/queryKeys';
import { systemDialog } from '../../../platform/systemDialog';
import { navigate, navigationRef } from '../../../routing/navigationRef';
import { presentEntirePaymentFlow } from '../../../services/payments/paymentFlow';
import type { PaymentFlowResult } from '../../../services/payments/paymentSession';
import { stateRegistry } from '../../../services/session/stateRegistry';
import { type FakeAnswer, heldAnswer } from '../../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../../testing/fakeCms';
import { fakePricing, ok, renderPricing } from '../../../testing/renderPricing';
import { openRoutes, pass, press } from '../../../testing/renderRoutes';
import { tapTwice } from '../../../testing/tapTwice';

jest.mock('../../../services/payments/paymentFlow');

const ORDER = 'PricingPurchaseOrder';
const IDS = { sessionId: 's1', purchaseRightId: 'p9' };
const DECLINE = "I don't want it — pass it on";
/**
 * The turn lasts two minutes of fake time, long enough for a payment to be polled to its end (31
 * seconds) before the turn is over.
 */
const TURN_MS = 120_000;
/**
 * Longer than the polling of a payment: by then a pending one has been read its full 16 or 9
 * times.
 */
const POLL_MS = 31_000;
/**
 * A web page in place of the expected data, as a public network's login page would send. It has to
 * count as a missing answer, although it isn't an error by status.
 */
const PAGE = { body: '<!doctype html><h1>Hall Wi-Fi</h1>', contentType: 'text/html' };

const sheet = jest.mocked(presentEntirePaymentFlow);
/**
 * Jest's fake timers also replace the clock behind Date.now(), so letting time pass really brings
 * such a deadline nearer.
 */
const inMs = (milliseconds: number) => new Date(Date.now() + milliseconds).toISOString();
const session = (status: string) => ok({ session: { status, currency: 'HKD' } });
const payment = (status: string) => ok({ payment: { status } });
/**
 * A function, so that the deadline is counted from the moment of the call. The fields come last
 * and override the defaults, even with undefined.
 */
const right = (fields?: object) =>
  ok({
    hasPurchaseRight: true,
    purchaseRight: { status: 'notified', grace_expires_at: inMs(TURN_MS), ...fields },
  });

/**
 * By default everything succeeds: the turn is open, 6 tickets are left and the payment goes
 * through. A test passes only what differs, and an answer of undefined stands for one that was
 * lost.
 */
async function openOrder(answers?: Record<string, FakeAnswer>) {
  const backEnd = fakePricing({
    s1: session('purchasing'),
    'purchase-right': right(),
    availability: ok({ available: 6 }),
    accept: ok({
      payment: { paymentId: 'pay', paymentIntentId: 'intent', clientSecret: 'secret' },
      pricing: { currency: 'HKD', amount: 840, orderId: 'order' },
    }),
    'payment-status': payment('succeeded'),
    decline: ok(),
    ...answers,
  });
  await renderPricing({ name: ORDER, params: IDS });
  return backEnd;
}

/** Presses the pay button. Returns a function that closes the payment sheet. */
async function openSheet() {
  // The promise's callback runs at once, so "end" is assigned before the button is pressed, and
  // the sheet stays open until the test calls it.
  let end: (result: PaymentFlowResult) => void;
  sheet.mockReturnValueOnce(new Promise((resolve) => (end = resolve)));
  await press('Submit');
  return async (status: string) => {
    end({ status, source: 'sdk' });
    await pass();
  };
}

/**
 * The refetch isn't awaited directly; pass lets it run under the fake timers and the screen
 * update.
 */
const reload = async () => {
  void queryClient.invalidateQueries();
  await pass();
};

startAfresh();
beforeEach(async () => {
  await stateRegistry.clearAll();
  jest.useFakeTimers();
  fakeCms([]);
  // The reset also removes one-time results left by an earlier test. After it, the sheet succeeds
  // and the next line confirms each dialog unless a test says otherwise.
  sheet.mockReset().mockResolvedValue({ status: 'success', source: 'sdk' });
  jest.spyOn(systemDialog, 'ask').mockResolvedValue(true);
});
afterEach(() => jest.useRealTimers());

describe('paying', () => {
  test('a double tap pays once, and the buyer’s tickets and cards are refetched', async () => {
    const backEnd = await openOrder();
    const held = [QUERY_KEYS.tickets('mei'), QUERY_KEYS.pricingEligibleSessions('mei')];
    // A query without an entry has no state to inspect, so empty lists are stored first and can
    // then be seen to become invalidated.
    for (const key of held) queryClient.setQueryData(key, []);
    // A failed refetch must not affect the purchase.
    backEnd.answers['purchase-right'] = undefined;
    await tapTwice('Submit');
    await pass();

    expect(backEnd.count('accept')).toBe(1);
    expect(openRoutes()).toEqual(['PricingSuccess']);
    expect(held.map((key) => queryClient.getQueryState(key)?.isInvalidated)).toEqual([true, true]);
  });

  const NO_ANSWER = /^Connection issue/;
  const atLimit = { status: 409, body: { error: 'Limit reached', code: 'HOLDER_LIMIT_REACHED' } };
  // Each row gives the answer to accept and the title, words and button of the dialog. An empty
  // object and an order without a payment are failures too, although neither has an error status.
  test.each([
    ['a lost answer', undefined, 'Purchase Failed', NO_ANSWER, 'Try Again'],
    ['a 500', { status: 500 }, 'Purchase Failed', 'Pricing request failed', 'Try Again'],
    ['a page with status 200', PAGE, 'Purchase Failed', NO_ANSWER, 'Try Again'],
    ['{}', {}, 'Purchase Failed', 'Failed to accept purchase right', 'Try Again'],
    ['an order without a payment', ok({}), 'Purchase Failed', NO_ANSWER, 'Try Again'],
    ['a limit', atLimit, 'You already have this ticket', 'Limit reached', 'OK'],
  ])('after %s there is no automatic retry', async (_name, accept, title, words, button) => {
    const backEnd = await openOrder({ accept });
    await press('Submit');
    // Ten seconds give an automatic retry the time to show up in the count.
    await pass(10_000);

    expect(screen.getByText(title)).toBeOnTheScreen();
    expect(screen.getByText(words)).toBeOnTheScreen();
    await press(button);
    // "Try Again" only closes the dialog: there is still one accept request, the sheet hasn't
    // opened and the order screen remains.
    expect([backEnd.count('accept'), sheet.mock.calls, openRoutes()]).toEqual([1, [], [ORDER]]);
  });

  test.each([
    ['has ended', { accept: { status: 410 } }, 'PricingExpired'],
    [
      'was paid elsewhere',
      { accept: atLimit, 'purchase-right': right({ status: 'paid' }) },
      'PricingSuccess',
    ],
    [
      'ended with its session',
      { accept: { status: 409 }, s1: session('closed') },
      'PricingSessionStatus',
    ],
  ])('a press on the pay button detects that the turn %s', async (_name, answers, route) => {
    // The screen opens with a valid turn and the answers change afterwards, so the news reaches it
    // through the press. The same limit that showed a dialog above leads to the success screen if
    // the right turns out to be paid.
    const backEnd = await openOrder();
    Object.assign(backEnd.answers, answers);
    await press('Submit');
    expect(openRoutes()).toEqual([route]);
  });

  // QUIET is undefined because the test reads the title with optional chaining, which gives
  // undefined if no dialog is found.
  const [FAILED, PROCESSING, QUIET] = ['Purchase Failed', 'Payment Processing', undefined];
  // The last two columns are the number of status reads and the title. A final answer stops the
  // polling at the first read. An open or unreadable one is read 16 times after a success, 9 times
  // after a cancellation, and once for the source "fake_form". The back end outranks the sheet: a
  // cancelled sheet with a succeeded payment is a purchase, and a successful sheet with a failed
  // payment isn't.
  test.each([
    ['success', 'sdk', { body: { status: 'fulfilled' } }, 1, 'Purchase Confirmed!'],
    ['success', 'sdk', payment('failed'), 1, FAILED],
    ['success', 'sdk', payment('cancelled'), 1, FAILED],
    ['success', 'sdk', payment('pending'), 16, PROCESSING],
    ['success', 'sdk', undefined, 16, PROCESSING],
    ['success', 'sdk', { status: 500 }, 16, PROCESSING],
    ['success', 'sdk', PAGE, 16, PROCESSING],
    ['cancel', 'return_url', payment('pending'), 9, PROCESSING],
    ['cancel', 'return_url', payment('failed'), 1, FAILED],
    ['cancel', 'sdk', payment('succeeded'), 1, 'Purchase Confirmed!'],
    ['cancelled', 'sdk', payment('pending'), 9, QUIET],
    ['canceled', 'sdk', payment('cancelled'), 1, QUIET],
    ['cancel', 'fake_form', payment('pending'), 1, QUIET],
  ] as const)(
    'after the sheet’s result %s (%s), the back end answers %j',
    async (status, source, answer, reads, told) => {
      sheet.mockResolvedValue({ status, source });
      const backEnd = await openOrder({ 'payment-status': answer });
      await press('Submit');
      await pass(POLL_MS);
      await pass();

      const title = screen.queryByText(/^(Purchase (Failed|Confirmed!)|Payment Processing)$/);
      expect(title?.props.children).toBe(told);
      expect([backEnd.count('accept'), backEnd.count('payment-status')]).toEqual([1, reads]);
    },
  );

  // The buyer leaves either after the polling has ended and its dialog is closed, or at once,
  // while the payment is still being polled.
  test.each([
    ['its end', POLL_MS],
    ['the sheet', 0],
  ])(
    'a buyer who left after %s and returns sees the open payment’s quantity',
    async (_name, stay) => {
      const backEnd = await openOrder({ 'payment-status': payment('pending') });
      const choose = async (quantity: string) => {
        await fireEvent.press(screen.getByRole('combobox'));
        await fireEvent.press(screen.getByRole('option', { name: quantity }));
      };
      await choose('2');
      await press('Submit');
      await pass(stay);
      if (stay > 0) await press('OK');
      await press('Back');

      // The open payment holds 2 tickets, so none are left for others. The quantity must come from
      // that payment, not from the 0 reported here.
      backEnd.answers.availability = ok({ available: 0 });
      await act(() => navigate(ORDER, IDS));
      await pass(POLL_MS);
      expect(screen.getByRole('combobox', { name: 'Quantity*, 2' })).toBeOnTheScreen();
      await press('Submit');
      await pass(POLL_MS);
      await press('OK');
      // Submitting again opens the sheet a second time for the order already accepted, so there
      // are two sheets but one accept request.
      expect([backEnd.count('accept'), sheet.mock.calls.length]).toEqual([1, 2]);

      // Another quantity can't use the open payment, so this press sends a second accept request,
      // now with 1.
      await choose('1');
      await press('Submit');
      expect(backEnd.calls('accept').map(({ body }) => body)).toEqual([
        { quantity: 2 },
        { quantity: 1 },
      ]);
    },
  );

  test('a paid order isn’t paid again while its purchase right still reads as open', async () => {
    const defaults = queryClient.getDefaultOptions();
    // Cached queries now expire after one second without use. The 10 seconds below empty the
    // cache, so knowledge of the payment can't come from there.
    queryClient.setDefaultOptions({ ...defaults, queries: { ...defaults.queries, gcTime: 1000 } });
    const backEnd = await openOrder();
    await press('Submit');
    await press('Back to Home');
    await pass(10_000);
    // The query client is shared by the tests, so the earlier defaults are put back.
    queryClient.setDefaultOptions(defaults);

    await act(() => navigate(ORDER, IDS));
    await pass();
    // The purchase right still reads "notified", which would allow a payment. The press must find
    // the earlier one and lead to success without another accept.
    await press('Submit');
    expect([backEnd.count('accept'), openRoutes()]).toEqual([1, ['PricingSuccess']]);
  });

  test('a turn that was paid for on another phone isn’t paid again', async () => {
    const backEnd = await openOrder({ 'payment-status': payment('pending') });
    const endSheet = await openSheet();
    await endSheet('cancelled');
    await pass(POLL_MS);
    // The payment from this phone stays pending, and only the right shows that the turn is paid.
    // The sheet count of 1 proves that the press read it before opening the sheet again.
    backEnd.answers['purchase-right'] = right({ status: 'paid' });
    await press('Submit');
    expect([sheet.mock.calls.length, openRoutes()]).toEqual([1, ['PricingSuccess']]);
  });

  test('a payment continues after the screen has closed, and opens no screen', async () => {
    await openOrder();
    queryClient.setQueryData(QUERY_KEYS.tickets('mei'), []);
    const endSheet = await openSheet();
    await press('Back');
    await endSheet('success');

    // The late result still invalidates the tickets, but with the order screen gone it must not
    // open the success screen.
    expect(openRoutes()).toEqual([]);
    expect(queryClient.getQueryState(QUERY_KEYS.tickets('mei'))?.isInvalidated).toBe(true);
  });

  test('a buyer who returns during a payment can’t start another, and sees its outcome', async () => {
    const backEnd = await openOrder({ 'payment-status': payment('pending') });
    await press('Submit');
    await press('Back');
    await act(() => navigate(ORDER, IDS));
    await pass();
    // The first payment is still being polled, so this press must do nothing, and the count below
    // stays at 1.
    await press('Submit');

    backEnd.answers['payment-status'] = payment('succeeded');
    backEnd.answers['purchase-right'] = right({ status: 'paid' });
    await pass(3000);
    expect([backEnd.count('accept'), openRoutes()]).toEqual([1, ['PricingSuccess']]);
  });

  test('the quantity stays after a payment that failed, although it held the last tickets', async () => {
    const backEnd = await openOrder({ 'payment-status': payment('failed') });
    await fireEvent.press(screen.getByRole('combobox'));
    await fireEvent.press(screen.getByRole('option', { name: '2' }));
    const endSheet = await openSheet();
    // While the sheet is open, the payment's own 2 tickets bring the availability down to 0. After
    // the failure the quantity must still be 2, so that the same order can be tried again.
    backEnd.answers.availability = ok({ available: 0 });
    await reload();
    await endSheet('success');
    await press('Try Again');
    expect(screen.getByRole('combobox', { name: 'Quantity*, 2' })).toBeOnTheScreen();
  });

  test('after a refused order, the quantity falls to the tickets that are left', async () => {
    const backEnd = await openOrder({ accept: { status: 409, body: { error: 'Only 2 left' } } });
    await fireEvent.press(screen.getByRole('combobox'));
    await fireEvent.press(screen.getByRole('option', { name: '4' }));
    await press('Submit');
    await press('Try Again');
    // A refused order holds no tickets, unlike a failed payment, so here the availability does
    // limit the choice: 4 becomes 2.
    backEnd.answers.availability = ok({ available: 2 });
    await reload();
    expect(screen.getByRole('combobox', { name: 'Quantity*, 2' })).toBeOnTheScreen();
  });

  // What the buyer sees and what is sent must agree: 4 was chosen, 2 are left, and both the field
  // and the request say 2.
  test('the shown quantity is the one ordered when fewer tickets are left', async () => {
    const backEnd = await openOrder();
    await fireEvent.press(screen.getByRole('combobox'));
    await fireEvent.press(screen.getByRole('option', { name: '4' }));
    backEnd.answers.availability = ok({ available: 2 });
    await reload();

    expect(screen.getByRole('combobox', { name: 'Quantity*, 2' })).toBeOnTheScreen();
    await press('Submit');
    expect(backEnd.calls('accept')[0]?.body).toEqual({ quantity: 2 });
  });
});

describe('the end of the turn or the session', () => {
  const past = () => ({ grace_expires_at: inMs(-1000) });

  // The rows show which fact wins. A paid or completed right beats a closed session, and a closed
  // session beats a turn that has run out. "forfeited" ends the turn even with time left, whereas
  // "expired" with two minutes left keeps the order open.
  test.each([
    ['purchasing', 'notified', -1000, 'PricingExpired'],
    ['closed', 'notified', -1000, 'PricingSessionStatus'],
    ['closed', 'paid', -1000, 'PricingSuccess'],
    ['purchasing', 'completed', -1000, 'PricingSuccess'],
    ['purchasing', 'forfeited', TURN_MS, 'PricingExpired'],
    ['purchasing', 'expired', undefined, 'PricingExpired'],
    ['purchasing', 'expired', TURN_MS, ORDER],
  ])(
    'a session that is %s, and a turn that is %s and ends in %s ms',
    async (state, status, end, route) => {
      // Passing undefined explicitly overrides the default deadline in right, which gives a turn
      // without an end.
      const grace_expires_at = end === undefined ? undefined : inMs(end);
      const turn = right({ status, grace_expires_at });
      await openOrder({ s1: session(state), 'purchase-right': turn });
      expect(openRoutes()).toEqual([route]);
    },
  );

  test.each([
    ['success', 'succeeded', 'PricingSuccess'],
    ['success', 'failed', 'PricingSessionStatus'],
    ['cancel', 'cancelled', 'PricingSessionStatus'],
  ])(
    'are handled only after the payment sheet (%s) and its payment (%s)',
    async (ended, status, route) => {
      const backEnd = await openOrder({ 'payment-status': payment(status) });
      const endSheet = await openSheet();
      // With the sheet open, giving up the turn is blocked, as the buyer could be paying for it at
      // that moment.
      expect(screen.getByRole('button', { name: DECLINE })).toBeDisabled();
      backEnd.answers.s1 = session('closed');
      // Now both the session and the turn are over, yet the route must not change below an open
      // sheet. Only its end decides: success if the payment went through, the session's status if
      // not.
      await pass(TURN_MS);
      await reload();
      expect(openRoutes()).toEqual([ORDER]);

      await endSheet(ended);
      expect(openRoutes()).toEqual([route]);
    },
  );

  test.each([
    ['notified', []],
    ['paid', ['PricingSuccess']],
  ])(
    'are handled only after the processing dialog is closed, when the right is %s',
    async (status, routes) => {
      const backEnd = await openOrder({ 'payment-status': payment('pending') });
      await press('Submit');
      await pass(POLL_MS);
      // Together with the polling, 151 seconds have gone by, so the turn of 120 seconds ended
      // while the dialog was open.
      await pass(TURN_MS);
      expect(openRoutes()).toEqual([ORDER]);

      backEnd.answers['purchase-right'] = right({ ...past(), status });
      // Closing the dialog lets the end take effect. A paid right leads to success; otherwise the
      // order closes and no pricing screen remains.
      await press('OK');
      expect(openRoutes()).toEqual(routes);
    },
  );

  const SHOWN = 'Payment Processing';
  // The turn ends with a payment still open. A succeeded payment leads to success after either
  // result. A pending one brings the dialog back if the sheet reported progress, but after a
  // cancellation the turn counts as expired.
  test.each([
    ['inProgress', 'succeeded', null, 'PricingSuccess'],
    ['inProgress', 'failed', null, 'PricingExpired'],
    ['inProgress', 'pending', SHOWN, ORDER],
    ['cancelled', 'succeeded', null, 'PricingSuccess'],
    ['cancelled', 'pending', null, 'PricingExpired'],
  ])(
    'after the sheet’s result %s, its payment is checked first: %s',
    async (ended, status, dialog, route) => {
      sheet.mockResolvedValue({ status: ended, source: 'sdk' });
      const backEnd = await openOrder({ 'payment-status': payment('pending') });
      await press('Submit');
      await pass(POLL_MS);
      if (ended === 'inProgress') await press('OK');

      backEnd.answers['payment-status'] = payment(status);
      await pass(TURN_MS);
      expect([screen.queryByText(SHOWN)?.props.children ?? null, openRoutes()]).toEqual([
        dialog,
        [route],
      ]);
      // Only the row with a dialog goes on: closing it leaves the order for good.
      if (dialog === null) return;
      await press('OK');
      expect(openRoutes()).toEqual([]);
    },
  );

  async function endWhileProcessing() {
    const backEnd = await openOrder({ 'payment-status': payment('pending') });
    await press('Submit');
    await pass(POLL_MS);
    await pass(TURN_MS);
    return backEnd;
  }

  test('an order that has ended is replaced even below a screen opened by a link', async () => {
    const backEnd = await endWhileProcessing();
    // The status check is held back so that the visitor can open another screen before it is
    // answered. The order below must then disappear without taking the new screen with it.
    const status = heldAnswer();
    backEnd.answers['payment-status'] = status.answer;
    await press('OK');
    await act(() => navigate('PricingNotOpen', IDS));
    status.give(payment('pending'));
    await pass();
    expect(openRoutes()).toEqual(['PricingNotOpen']);
  });

  test('the rules screen doesn’t report the turn as expired while its payment is open', async () => {
    const backEnd = await endWhileProcessing();
    await press('OK');
    // The rules screen takes the right from the session's details, not from the right's own
    // request, so both answers must report it as lost. Its button still leads to the order, where
    // the open payment is shown.
    const lost = { id: IDS.purchaseRightId, ...past(), status: 'expired' };
    backEnd.answers['purchase-right'] = right(lost);
    backEnd.answers.s1 = ok({ session: { status: 'purchasing' }, purchaseRight: lost });
    await act(() => navigate('PricingUnderstanding', { sessionId: IDS.sessionId }));
    await pass();
    await press('Proceed');
    expect(screen.getByText(SHOWN)).toBeOnTheScreen();
  });
});

describe('declining the turn', () => {
  test('needs a confirmation, and disables the pay button meanwhile', async () => {
    const backEnd = await openOrder();
    jest.mocked(systemDialog.ask).mockResolvedValueOnce(false);
    await press(DECLINE);
    expect(backEnd.count('decline')).toBe(0);

    // The answer takes a second, so the second press falls within the first request and must not
    // send another.
    backEnd.answers.decline = new Promise((answer) => setTimeout(() => answer(ok()), 1000));
    await press(DECLINE);
    await press(DECLINE);
    expect(screen.getByRole('button', { name: 'Submit' })).toBeDisabled();
    await pass(1000);
    expect(backEnd.count('decline')).toBe(1);
    // The params tell a declined turn from one that ran out, since both end on the same screen.
    expect(navigationRef.getCurrentRoute()?.params).toEqual({ declined: true });
  });

  // The middle column counts decline requests. A succeeded payment means the turn was used, so
  // none is sent, while a pending one doesn't prevent declining.
  test.each([
    ['succeeded', 0, 'PricingSuccess'],
    ['pending', 1, 'PricingExpired'],
  ])('first checks an open payment, which is %s', async (status, declines, route) => {
    const backEnd = await openOrder({ 'payment-status': payment('pending') });
    await press('Submit');
    await pass(POLL_MS);
    await press('OK');
    backEnd.answers['payment-status'] = payment(status);
    await press(DECLINE);
    expect([backEnd.count('decline'), openRoutes()?.at(-1)]).toEqual([declines, route]);
  });

  // With another pricing screen on top, the order below it is replaced and the visitor stays put.
  // After a return to Main, the answer opens nothing.
  test.each([
    ['PricingNotOpen', ['PricingExpired', 'PricingNotOpen']],
    ['Main', []],
  ] as const)('is answered after the visitor has gone to %s', async (route, routes) => {
    const backEnd = await openOrder();
    backEnd.answers.decline = new Promise((answer) => setTimeout(() => answer(ok()), 1000));
    await press(DECLINE);
    await act(() => (route === 'Main' ? navigate(route) : navigate(route, IDS)));
    await pass(1000);
    expect(openRoutes()).toEqual(routes);
  });

  // The right is read again after the lost answer, and "forfeited" shows that the request had
  // arrived.
  test('ends it although the answer was lost', async () => {
    const backEnd = await openOrder({ decline: undefined });
    backEnd.answers['purchase-right'] = right({ status: 'forfeited' });
    await press(DECLINE);
    expect(screen.getByText('You passed on this one')).toBeOnTheScreen();
  });

  // The right still reads as open in these cases, so the turn isn't taken as given up. One request
  // in 10 seconds shows that declining isn't repeated automatically.
  test.each([[undefined], [{ status: 500 }], [PAGE], [{}]])('fails with %j', async (decline) => {
    const backEnd = await openOrder({ decline });
    await press(DECLINE);
    await pass(10_000);
    expect(screen.getByText("Couldn't give up your turn")).toBeOnTheScreen();
    expect([backEnd.count('decline'), openRoutes()]).toEqual([1, [ORDER]]);
  });
});

test('the queue stays visible after an empty answer, and polling stops on the visitor’s turn', async () => {
  const waiting = right({ status: 'waiting', live_position: 1234, grace_expires_at: null });
  const backEnd = await openOrder({ 'purchase-right': waiting });
  backEnd.answers['purchase-right'] = {};
  await pass(15_000);
  expect(screen.getByLabelText('Number 1234 in line')).toHaveTextContent('#1,234');

  backEnd.answers['purchase-right'] = right();
  await pass(15_000);
  await pass(45_000);
  expect(screen.getByRole('button', { name: 'Submit' })).toBeEnabled();
  // The three reads are the first one, the empty answer after 15 seconds and the turn after 30.
  // The 45 seconds that follow add none.
  expect(backEnd.count('purchase-right')).toBe(3);
});

test.each([[undefined], [null]])(
  'a link without a purchase right sends no requests (user: %s)',
  async (user) => {
    const backEnd = fakePricing({});
    await renderPricing({ name: ORDER, params: { sessionId: 's1' } }, { user });
    expect(screen.getByText("It's not your turn yet")).toBeOnTheScreen();
    // Only addresses with "pricing" count, as the app may send other requests while it starts.
    expect(backEnd.sent.filter(({ url }) => url.includes('pricing'))).toEqual([]);
  },
);

// Only an explicit "no" may tell the visitor that it isn't their turn. A lost answer says nothing
// about the turn and is shown as a connection problem.
test.each([
  [ok({ hasPurchaseRight: false }), "It's not your turn yet"],
  [undefined, /^Connection issue/],
])('a missing turn is reported only if the back end says so (%j)', async (answer, words) => {
  await openOrder({ 'purchase-right': answer });
  await pass(10_000);
  expect(screen.getByText(words)).toBeOnTheScreen();
});
