import { presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { answerWith } from '../../testing/fakeBackEnd';
import { upgrade } from '../../testing/sampleTopUps';
import { apiClient } from '../api/apiClient';
import { stateRegistry } from '../session/stateRegistry';
import { startNewSession } from '../session/storedSession';
import { payForTopUp } from './payForTopUp';

// This test only runs with the phone's files, since a browser has no payment sheet.
const sheet = jest.mocked(presentEntirePaymentFlow);

const FRONT = upgrade('front');
const customer = { email: 'mei@festival.example', firstName: 'Mei', lastName: 'Lam', phone: '' };

let status: string;
let orders: number;

async function pay(topUp = FRONT, quantity = 1, originTicketGuid = 'ticket') {
  const payment = payForTopUp({ topUp, quantity }, { customer, originTicketGuid });
  await jest.advanceTimersByTimeAsync(31_000);
  return payment;
}

beforeEach(async () => {
  await stateRegistry.clearAll();
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  sheet.mockReset().mockResolvedValue({ status: 'inProgress' });
  status = 'pending';
  orders = 0;
  answerWith(apiClient, ({ url }) => {
    if (!url.endsWith('/start')) return { body: { data: { status } } };
    orders += 1;
    const id = `payment ${orders}`;
    const payment = { paymentId: id, paymentIntentId: id, clientSecret: 'secret' };
    const topup = { totalAmount: '161.25', currency: 'HKD' };
    return { body: { success: true, data: { orderKey: `order ${orders}`, payment, topup } } };
  });
});
afterEach(() => jest.useRealTimers());

test.each([
  [[], ['card', 'alipaycn', 'alipayhk', 'wechatpay', 'applepay', 'googlepay']],
  [
    [{ conditionId: 'harbour', type: 'card_bin', checkpoints: ['payment'] }],
    ['card', 'applepay', 'googlepay'],
  ],
])(
  'with the conditions %j the sheet offers %j, and asks for the fee too',
  async (conditions, paymentMethods) => {
    await pay(upgrade('front', { conditions }));
    expect(sheet.mock.lastCall?.[0]).toMatchObject({
      amount: 161.25,
      currency: 'HKD',
      paymentMethods,
    });
  },
);

test.each<[string, number, Parameters<typeof pay>, string, number, number]>([
  ['fulfillment_failed', 0, [], 'fulfillment_failed', 1, 1],
  ['pending', 9, [], 'processing', 1, 1],
  ['fulfilled', 11, [], 'fulfilled', 1, 2],
  ['fulfilled', 0, [FRONT, 2], 'fulfilled', 1, 1],
  ['pending', 0, [FRONT, 2], 'processing', 1, 1],
  ['payment_failed', 0, [FRONT, 2], 'payment_failed', 2, 2],
  ['fulfilled', 0, [FRONT, 1, 'another'], 'fulfilled', 1, 2],
])(
  'an open payment that is %s after %i minutes: %j ends as %s, for %i, with %i orders',
  async (becomes, minutes, line, end, quantity, count) => {
    expect(await pay()).toMatchObject({ end: 'processing' });
    status = becomes;
    await jest.advanceTimersByTimeAsync(minutes * 60_000);
    expect([await pay(...line), orders]).toEqual([{ end, quantity }, count]);
  },
);

test('a top-up that was bought can be bought again', async () => {
  status = 'fulfilled';
  await pay();
  await pay();
  expect(orders).toBe(2);
});

test('a payment stays open for ten minutes after its sheet, even if that was open for long', async () => {
  const late = 11 * 60_000;
  const failure = new Error('payment_failure');
  sheet.mockReturnValueOnce(new Promise((_resolve, reject) => setTimeout(reject, late, failure)));
  const first = pay().catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(late);
  expect(await first).toBe(failure);
  status = 'fulfilled';
  expect([await pay(), orders]).toEqual([{ end: 'fulfilled', quantity: 1 }, 1]);
});

test('ten minutes count from the last sheet, even if the app is closed while it is open', async () => {
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
  await pay();
  await jest.advanceTimersByTimeAsync(9 * 60_000);
  sheet.mockReturnValueOnce(new Promise(() => undefined));
  void pay();
  await jest.advanceTimersByTimeAsync(5 * 60_000);
  await stateRegistry.clearAll();
  status = 'fulfilled';
  await pay();
  expect(orders).toBe(1);
});

test('card digits that were entered for another top-up change nothing', async () => {
  const conditionInputs = { another: '12345678' };
  const first = payForTopUp({ topUp: FRONT, quantity: 1 }, { customer, conditionInputs });
  await jest.advanceTimersByTimeAsync(31_000);
  await first;
  await pay(FRONT, 1, '');
  expect([orders, sheet.mock.calls.length]).toEqual([1, 2]);
});

test('while the secure store can’t be read, nothing is ordered, and the open payment is kept', async () => {
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
  await pay();
  await stateRegistry.clearAll();
  jest.spyOn(storage, 'getItemAsync').mockRejectedValueOnce(new Error('Locked'));
  await expect(payForTopUp({ topUp: FRONT, quantity: 1 }, { customer })).rejects.toThrow();
  status = 'fulfilled';
  expect([(await pay()).end, orders]).toEqual(['fulfilled', 1]);
});

test('no sheet opens after a sign-out, even if the secure store is slow', async () => {
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
  jest.spyOn(storage, 'setItemAsync').mockImplementation(async () => void startNewSession());
  expect((await pay()).end).toBe('aborted');
  expect([orders, sheet.mock.calls.length]).toEqual([1, 0]);
});
