/*
 * Tests the payment hook against a fake back end and a mocked payment sheet. `setUp` connects the
 * two and returns helpers that press the button, wait for the end and read back requests, alerts
 * and keys. The tests check what the guest is told, whether `onPaid` runs, whether the hold is
 * released and whether the next attempt reuses the idempotency key. The last one covers the
 * starting quantity.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';

import * as alerts from '../../../components/dialogs/AppAlert';
import { apiClient } from '../../../services/api/apiClient';
import { presentEntirePaymentFlow } from '../../../services/payments/paymentFlow';
import { stateRegistry } from '../../../services/session/stateRegistry';
import {
  answerWith,
  type FakeAnswer,
  heldAnswer,
  NOT_ACCEPTED,
} from '../../../testing/fakeBackEnd';
import { startAfresh } from '../../../testing/fakeCms';
import { TestProviders } from '../../../testing/renderScreen';
import { startingQuantity } from './inviteQuantity';
import { useInvitePayment } from './useInvitePayment';

jest.mock('../../../services/payments/paymentFlow');

startAfresh();
// With fake timers, `waitFor` moves the clock itself, so a minute of status polling takes no real
// time.
beforeEach(async () => {
  await stateRegistry.clearAll();
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/**
 * Meets the conditions of `pay`: payment is due and the id is filled. The maximum of 3 makes the
 * limiting of quantities visible.
 */
const INVITE = { paymentDue: true, inviteId: 'supper', maxTicketsPerGuest: 3 };
/**
 * The id in `hold` is the one that a cancel request must send back.
 */
const CHECKOUT = {
  body: {
    payment: { paymentIntentId: 'intent', clientSecret: 'secret', paymentId: 'payment' },
    order: { currency: 'HKD', totalAmount: 300 },
    hold: { ticketPaymentIntentId: 'hold' },
  },
};
const statusOf = (status: string, ticketStatus?: string) => ({ body: { status, ticketStatus } });
const PAID = statusOf('paid');
const PENDING = statusOf('pending');

/** How a payment sheet ends, and the payment's status from then on. */
type Sheet = [result: string | Error, status: FakeAnswer];

/** Waits until the running payment has ended. The status may be polled for up to a minute. */
const endOf = (hook: { current: ReturnType<typeof useInvitePayment> }) =>
  waitFor(() => expect(hook.current.isPaying()).toBe(false), { timeout: 120_000, interval: 1000 });

async function setUp(checkout: FakeAnswer | Promise<FakeAnswer>, sheets: Sheet[] = []) {
  // Shared by the two mocks: the sheet writes it when it ends, and later status requests read it.
  let status: FakeAnswer;
  const sent = answerWith(apiClient, ({ url }) => {
    if (url.endsWith('/checkout')) return checkout;
    return url.endsWith('/status/payment') ? status : undefined;
  });
  const bodies = (call: string) =>
    sent.filter(({ url }) => url.endsWith(call)).map(({ body }) => body as Record<string, unknown>);
  const sheet = jest.mocked(presentEntirePaymentFlow).mockReset();
  // Takes one scripted end per call. When the script is used up, the payment succeeds, so an extra
  // press at the end of a test needs no entry.
  sheet.mockImplementation(async () => {
    const [result, next] = sheets.shift() ?? ['success', PAID];
    status = next;
    if (result instanceof Error) throw result;
    return { status: result, source: 'sdk' };
  });
  const alert = jest.spyOn(alerts, 'showAppAlert').mockImplementation();
  const onPaid = jest.fn();
  const { result, unmount } = await renderHook(useInvitePayment, { wrapper: TestProviders });
  // Reads `result.current` at the time of the press, and so uses the `pay` of the latest render.
  const tap = (quantity = 1, invite: object = {}) =>
    result.current.pay({ ...INVITE, ...invite }, onPaid, quantity);
  const ended = () => endOf(result);
  const pay = async (...given: Parameters<typeof tap>) => {
    await act(async () => tap(...given));
    await ended();
  };
  // One entry per checkout request, repeats included. A `Set` of them gives the number of distinct
  // orders.
  const keys = () => bodies('/checkout').map(({ idempotencyKey }) => idempotencyKey);
  const told = () => alert.mock.calls.map(([title, message]) => `${title}: ${message}`);
  return { tap, pay, ended, unmount, bodies, keys, told, sheet, onPaid };
}

const CONFIRMING = "Payment received: We're confirming your payment";
const SOON = 'already in progress. Please try again in a few minutes';

// Each row has the ends of successive sheets, a part of the last alert and the effect. A paid
// status outweighs a cancelled sheet. A cancelled sheet with a pending status releases the hold,
// but not if an earlier sheet had succeeded: that payment may still arrive, so the hold is kept.
test.each<[Sheet[], string, 'paid' | 'released' | 'kept']>([
  [[['success', PAID]], 'Payment received: Find your tickets', 'paid'],
  [[['cancelled', statusOf('paid', 'delayed')]], 'Your tickets will appear', 'paid'],
  [[['success', statusOf('paid', 'failed')]], "we couldn't issue your ticket yet", 'paid'],
  [[['success', statusOf('paid', 'manual_intervention')]], 'about a refund', 'paid'],
  [[['success', statusOf('refunded')]], 'The payment was returned', 'released'],
  [[['success', statusOf('failed')]], 'Payment cancelled', 'released'],
  [[['cancelled', PENDING]], 'Payment cancelled', 'released'],
  [[['failure', PENDING]], 'Payment cancelled', 'released'],
  [[['success', PENDING]], CONFIRMING, 'kept'],
  [[['success', undefined]], SOON, 'kept'],
  [[[new Error('payment_failure'), undefined]], SOON, 'kept'],
  [
    [
      ['success', PENDING],
      ['cancelled', PENDING],
    ],
    CONFIRMING,
    'kept',
  ],
  [
    [
      ['success', PENDING],
      ['failure', undefined],
    ],
    SOON,
    'kept',
  ],
  [
    [
      ['success', PENDING],
      ['cancelled', statusOf('failed')],
    ],
    'Payment cancelled',
    'released',
  ],
])('after %j the guest is told "%s", and the tickets are %s', async (sheets, words, effect) => {
  const presses = sheets.length;
  // A copy, because the sheet mock removes the entries it uses and the row should stay intact.
  const flow = await setUp(CHECKOUT, [...sheets]);
  for (let press = 0; press < presses; press += 1) await flow.pay();
  expect(flow.told().at(-1)).toContain(words);
  expect(flow.onPaid).toHaveBeenCalledTimes(effect === 'paid' ? 1 : 0);
  expect(flow.bodies('/cancel')).toHaveLength(effect === 'released' ? 1 : 0);
  // One more press shows what became of the order: after a release it gets a second key, otherwise
  // all requests share one.
  await flow.pay();
  expect(new Set(flow.keys()).size).toBe(effect === 'released' ? 2 : 1);
});

const refusal = (body: object) => ({ status: 409, body });
const IN_PROGRESS = 'INVITE_PAYMENT_IN_PROGRESS';

// The numbers are the calls of `onPaid` after one press and the distinct keys after two. The code
// may arrive as `error` or as `code`, and 06:05 in UTC is shown to the guest as 14:05.
test.each([
  [{ error: 'INVITE_ALREADY_PAID' }, "You've already paid", 1, 2],
  [{ code: IN_PROGRESS, reservedUntil: '2026-03-21T06:05:00Z' }, '14:05', 0, 1],
  [{ error: IN_PROGRESS }, SOON, 0, 1],
  [{ error: 'CONDITION_FAILED' }, "isn't eligible for this purchase", 0, 2],
  [{ error: 'SOLD_OUT', message: 'None is left' }, 'start: None is left', 0, 1],
])('the refusal %j shows "%s"', async (body, words, paid, keys) => {
  const flow = await setUp(refusal(body));
  await flow.pay();
  expect(flow.told()).toEqual([expect.stringContaining(words)]);
  expect(flow.onPaid).toHaveBeenCalledTimes(paid);
  await flow.pay();
  expect(new Set(flow.keys()).size).toBe(keys);
});

test.each(NOT_ACCEPTED)(
  'after %j there is no automatic retry, and the guest’s retry has the same key',
  async (answer) => {
    const { pay, keys, told, sheet } = await setUp(answer);
    await pay(2);
    expect(told()).toEqual([expect.stringContaining('Payment could not start')]);
    await pay(2);
    await pay(3);
    // The same quantity repeats the key, so the retry can be recognised as the same order. Three
    // tickets instead of two are a different order and need a new key.
    const [first, second, third] = keys();
    expect([keys().length, second === first, third === first]).toEqual([3, true, false]);
    expect(sheet).not.toHaveBeenCalled();
  },
);

test('a double tap pays once, and a guest who leaves meanwhile still gets the result', async () => {
  const { answer, give } = heldAnswer();
  const { tap, ended, unmount, bodies, told } = await setUp(answer);
  // Both taps come before a render, so only the ref can stop the second. The quantity 7.9 is
  // rounded down to 7 and then limited to 3.
  await act(async () => [tap(7.9), tap(7.9)]);
  // The guest must leave only once the checkout is under way, or the test would not cover a
  // payment in progress.
  await waitFor(() => expect(bodies('/checkout')).not.toEqual([]));
  await unmount();
  give(CHECKOUT);
  await ended();
  expect(bodies('/checkout')).toEqual([
    { quantity: 3, idempotencyKey: expect.any(String), customer: { language: 'en' } },
  ]);
  expect(told()).toEqual([expect.stringContaining('Payment received')]);
});

test('a guest who returns during a payment can’t start another, which would cancel it', async () => {
  const sheets: Sheet[] = [['cancelled', PENDING]];
  const { tap, unmount, sheet } = await setUp(CHECKOUT, sheets);
  await act(async () => tap());
  await waitFor(() => expect(sheet).toHaveBeenCalledTimes(1));
  await unmount();

  // The new mount has its own ref and state, so it can know of the running payment only through
  // the shared mutation state.
  const { result } = await renderHook(useInvitePayment, { wrapper: TestProviders });
  expect(result.current.payingInviteId).toBe('supper');
  await act(async () => result.current.pay(INVITE));
  expect(sheet).toHaveBeenCalledTimes(1);
  await endOf(result);
  // Once the first payment has ended, the same press works again.
  await act(async () => result.current.pay(INVITE));
  await waitFor(() => expect(sheet).toHaveBeenCalledTimes(2));
});

test('a rule that applies to the payment only asks for no digits, and allows only cards', async () => {
  const { pay, bodies, sheet } = await setUp(CHECKOUT);
  const rule = { conditionId: 'card', type: 'card_bin', checkpoints: ['payment'] };
  await pay(1, { purchaseConditions: [rule] });
  // The rule is not checked before the payment, yet it still narrows the payment methods given to
  // the sheet.
  expect(bodies('/precheck')).toEqual([]);
  expect(sheet.mock.calls[0]?.[0].paymentMethods).not.toContain('wechatpay');
});

test('a second test card releases the hold and starts a new order', async () => {
  const { pay, bodies, keys, sheet } = await setUp(CHECKOUT);
  // Applies to the first sheet only; the next call falls back to the scripted success. A single
  // press therefore leads to two checkouts with different keys.
  sheet.mockResolvedValueOnce({ status: 'replace', source: 'fake_form' });
  await pay();
  expect(bodies('/cancel')).toEqual([{ ticketPaymentIntentId: 'hold' }]);
  expect(new Set(keys()).size).toBe(2);
});

// 2.5 is not a whole number, so it is ignored and gives 1, not 2. A maximum of null counts as 1.
test.each([
  [5, 3, 3],
  [2.5, 3, 1],
  [-2, 3, 1],
  [2, null, 1],
])('%s preselected tickets with a maximum of %s become %s', (preselected, limit, quantity) => {
  expect(startingQuantity(preselected, limit)).toBe(quantity);
});
