import { act, renderHook, waitFor } from '@testing-library/react-native';

import * as alerts from '../../../components/dialogs/AppAlert';
import { apiClient } from '../../../services/api/apiClient';
import * as tickets from '../../../services/discover/ticketPayment';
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

startAfresh();
afterEach(() => jest.restoreAllMocks());

const INVITE = { paymentDue: true, inviteId: 'supper', maxTicketsPerGuest: 3 };
const CHECKOUT = {
  body: {
    payment: { paymentIntentId: 'intent', clientSecret: 'secret', paymentId: 'payment' },
    order: { currency: 'HKD', totalAmount: 300 },
    hold: { ticketPaymentIntentId: 'hold' },
  },
};

async function setUp(checkout: FakeAnswer | Promise<FakeAnswer>, end = 'issued') {
  const sent = answerWith(apiClient, ({ url }) =>
    url.endsWith('/checkout') ? checkout : undefined,
  );
  const bodies = (call: string) =>
    sent.filter(({ url }) => url.endsWith(call)).map(({ body }) => body as Record<string, unknown>);
  const sheet = jest.spyOn(tickets, 'payForTickets').mockResolvedValue(end as never);
  const alert = jest.spyOn(alerts, 'showAppAlert').mockImplementation();
  const onPaid = jest.fn();
  const { result, unmount } = await renderHook(useInvitePayment, { wrapper: TestProviders });
  const tap = (quantity = 1, invite: object = {}) =>
    result.current.pay({ ...INVITE, ...invite }, onPaid, quantity);
  const ended = () => waitFor(() => expect(result.current.isPaying()).toBe(false));
  const pay = async (...given: Parameters<typeof tap>) => {
    await act(async () => tap(...given));
    await ended();
  };
  const keys = () => bodies('/checkout').map(({ idempotencyKey }) => idempotencyKey);
  const told = () => alert.mock.calls.map(([title, message]) => `${title}: ${message}`);
  return { tap, pay, ended, unmount, bodies, keys, told, sheet, onPaid };
}

const refusal = (body: object) => ({ status: 409, body });
const IN_PROGRESS = 'INVITE_PAYMENT_IN_PROGRESS';

test.each<[string | FakeAnswer, string, 'paid' | 'released' | 'key kept' | 'key dropped']>([
  ['issued', 'Payment received: Find your tickets', 'paid'],
  ['delayed', 'Payment received: Your tickets will appear', 'paid'],
  ['failed', "we couldn't issue your ticket yet", 'paid'],
  ['manual_intervention', 'about a refund', 'paid'],
  ['processing', "We're confirming your payment", 'key kept'],
  ['refused', 'The payment was returned', 'released'],
  ['declined', 'Payment cancelled', 'released'],
  ['aborted', 'Payment cancelled', 'released'],
  [refusal({ error: 'INVITE_ALREADY_PAID' }), "You've already paid", 'paid'],
  [refusal({ code: IN_PROGRESS, reservedUntil: '2026-03-21T06:05:00Z' }), '14:05', 'key kept'],
  [refusal({ error: IN_PROGRESS }), 'in a few minutes', 'key kept'],
  [refusal({ error: 'CONDITION_FAILED' }), "isn't eligible for this purchase", 'key dropped'],
  [refusal({ error: 'SOLD_OUT', message: 'None is left' }), 'start: None is left', 'key kept'],
])('%j shows "%s": %s', async (end, words, effect) => {
  const flow = await (typeof end === 'string' ? setUp(CHECKOUT, end) : setUp(end));
  await flow.pay();
  expect(flow.told()).toEqual([expect.stringContaining(words)]);
  expect(flow.onPaid).toHaveBeenCalledTimes(effect === 'paid' ? 1 : 0);
  expect(flow.bodies('/cancel')).toHaveLength(effect === 'released' ? 1 : 0);
  await flow.pay();
  expect(new Set(flow.keys()).size).toBe(effect === 'key kept' ? 1 : 2);
});

test.each(NOT_ACCEPTED)(
  'after %j there is no automatic retry, and the guest’s retry has the same key',
  async (answer) => {
    const { pay, keys, told, sheet } = await setUp(answer);
    await pay(2);
    expect(told()).toEqual([expect.stringContaining('Payment could not start')]);
    await pay(2);
    await pay(3);
    const [first, second, third] = keys();
    expect([keys().length, second === first, third === first]).toEqual([3, true, false]);
    expect(sheet).not.toHaveBeenCalled();
  },
);

test('a double tap pays once, and a guest who leaves meanwhile still gets the result', async () => {
  const { answer, give } = heldAnswer();
  const { tap, ended, unmount, bodies, told } = await setUp(answer);
  await act(async () => [tap(7.9), tap(7.9)]);
  await waitFor(() => expect(bodies('/checkout')).not.toEqual([]));
  await unmount();
  give(CHECKOUT);
  await ended();
  expect(bodies('/checkout')).toEqual([
    { quantity: 3, idempotencyKey: expect.any(String), customer: { language: 'en' } },
  ]);
  expect(told()).toEqual([expect.stringContaining('Payment received')]);
});

test('a rule that applies to the payment only asks for no digits, and allows only cards', async () => {
  const { pay, bodies, sheet } = await setUp(CHECKOUT);
  const rule = { conditionId: 'card', type: 'card_bin', checkpoints: ['payment'] };
  await pay(1, { purchaseConditions: [rule] });
  expect(bodies('/precheck')).toEqual([]);
  expect(sheet.mock.calls[0]?.[0].session.paymentMethods).not.toContain('wechatpay');
});

test('a second test card releases the hold and starts a new order', async () => {
  const { pay, bodies, keys, sheet } = await setUp(CHECKOUT);
  sheet.mockImplementation(({ onReplace }) => onReplace!().then(() => 'issued'));
  await pay();
  expect(bodies('/cancel')).toEqual([{ ticketPaymentIntentId: 'hold' }]);
  expect(new Set(keys()).size).toBe(2);
});

test.each([
  [5, 3, 3],
  [2.5, 3, 1],
  [-2, 3, 1],
  [2, null, 1],
])('%s preselected tickets with a maximum of %s become %s', (preselected, limit, quantity) => {
  expect(startingQuantity(preselected, limit)).toBe(quantity);
});
