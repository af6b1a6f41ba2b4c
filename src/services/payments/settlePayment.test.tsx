import { initialize, presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { watchLinks } from '../../platform/incomingLinks';
import { paymentSheet } from '../../platform/paymentSheet';
import { answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { isPaymentReturnUrl } from './paymentFlow';
import { createPaymentSession, readPaymentIntent } from './paymentSession';
import { pollPayment, settlePayment } from './settlePayment';
import { settleFakePayment, stageReplacementCard, takeReplacementCard } from './testPayments';

// This test only runs with the phone's files, since a browser has no payment sheet.
jest.mock('../../platform/incomingLinks', () => ({ watchLinks: jest.fn() }));

const openSheet = jest.mocked(presentEntirePaymentFlow);
const linkListeners = new Set<(link: string) => void>();
const receive = (link: string) => linkListeners.forEach((report) => report(link));

const sessionOf = (paymentId: string, clientSecret = 'secret') =>
  createPaymentSession({
    payment: { paymentId, clientSecret, paymentIntentId: `intent-${paymentId}` },
    orderId: 'order',
    currency: 'HKD',
    amount: 189,
  });
const session = sessionOf('real');
const poll = jest.fn();

beforeEach(() => {
  poll.mockReset();
  jest.spyOn(console, 'log').mockImplementation();
  jest.mocked(watchLinks).mockImplementation((report) => {
    linkListeners.add(report);
    return () => void linkListeners.delete(report);
  });
});
afterEach(() => expect(linkListeners.size).toBe(0));

describe("the provider's sheet", () => {
  test.each([
    ['success', [['real', undefined]], 'processing'],
    ['inProgress', [['real', 8]], 'processing'],
    ['PENDING', [['real', 8]], 'processing'],
    ['cancel', [['real', 8]], 'cancelled'],
    ['cancelled', [['real', 8]], 'cancelled'],
    ['Canceled', [['real', 8]], 'cancelled'],
    [undefined, [['real', 8]], 'processing'],
    ['odd', [['real', undefined]], 'cancelled'],
    ['failure', [], 'aborted'],
    ['failed', [], 'aborted'],
  ])('says %p: polls %j, and without a verdict it is %p', async (status, polls, end) => {
    openSheet.mockResolvedValue((status === undefined ? undefined : { status }) as never);
    expect(await settlePayment({ session, poll })).toBe(end);
    expect(poll.mock.calls).toEqual(polls);
  });

  test('was closed, but the back end has the money', async () => {
    openSheet.mockResolvedValue({ status: 'cancelled' });
    poll.mockResolvedValue('paid');
    expect(await settlePayment({ session, poll })).toBe('paid');
  });

  test('is no longer waited for after the return link, and only after that one', async () => {
    openSheet.mockReturnValue(new Promise(() => undefined));
    const end = settlePayment({ session, poll });
    receive('roruvuveva://tickets/claim/ab12');
    await new Promise((resolve) => setTimeout(resolve));
    expect(poll).not.toHaveBeenCalled();

    receive(openSheet.mock.lastCall![0].returnUrl!);
    expect(await end).toBe('processing');
    expect(poll).toHaveBeenCalledWith('real', 8);
  });

  test('passes on its errors', async () => {
    const failure = new Error('payment_failure');
    openSheet.mockRejectedValue(failure);
    await expect(settlePayment({ session, poll })).rejects.toBe(failure);

    jest.mocked(initialize).mockRejectedValue(failure as never);
    await expect(paymentSheet?.initialise()).rejects.toBe(failure);
  });
});

describe('the test form', () => {
  const first = sessionOf('first', 'fake_secret_1');

  test('is not reconciled when a newer payment takes its place, or it is closed', async () => {
    const older = settlePayment({ session: first, poll });
    const newer = settlePayment({ session: sessionOf('second', 'fake_secret_2'), poll });
    expect(await older).toBe('aborted');
    settleFakePayment({ status: 'cancel', source: 'fake_form' });
    expect(await newer).toBe('aborted');
    expect(poll).not.toHaveBeenCalled();
  });

  test.each([
    [async () => sessionOf('second'), 'second', [{ paymentId: 'second', cardNumber: '4111' }]],
    [undefined, 'first', []],
  ])('hands a second card to the new order, if there is one: %#', async (onReplace, id, posts) => {
    const sent = answerWith(apiClient, () => ({ body: { success: true } }));
    const end = settlePayment({ session: first, poll, onReplace });
    stageReplacementCard('4111');
    settleFakePayment({ status: 'replace', source: 'fake_form' });
    await end;
    expect(sent.map(({ body }) => body)).toEqual(posts);
    expect(poll).toHaveBeenCalledWith(id, undefined);
    expect(takeReplacementCard()).toBeNull();
  });
});

test.each([
  ['answers each read after a second', 1000, 25, 75_000],
  ['swallows the reads', Infinity, 8, 78_000],
])('a network that %s (%d ms): a long poll reads %i times in %i ms', async (_name, ms, ...ends) => {
  jest.useFakeTimers({ now: 0 });
  const read = jest.fn(
    () =>
      new Promise<undefined>((resolve) => {
        if (ms < Infinity) setTimeout(() => resolve(undefined), ms);
      }),
  );
  const ended = pollPayment(read, 25).then(() => Date.now());
  await jest.runAllTimersAsync();
  expect([read.mock.calls.length, await ended]).toEqual(ends);
  jest.useRealTimers();
});

test('a poll goes on after the phone has slept', async () => {
  jest.useFakeTimers({ now: 0 });
  let reads = 0;
  const polled = pollPayment(async () => {
    // The clock runs on, but the timers don't.
    jest.setSystemTime(Date.now() + 3_600_000);
    reads += 1;
    return reads === 3 ? 'paid' : undefined;
  }, 25);
  await jest.runAllTimersAsync();
  expect(await polled).toBe('paid');
  jest.useRealTimers();
});

test.each([
  ['RORUVUVEVA://PAYMENT/RETURN?id=1', true],
  ['https://pay.example/payment/return#done', true],
  ['https://pay.example/payment/returned', false],
  ['https://pay.example/mypayment/return', false],
  [undefined, false],
])('%p is the return link: %p', (url, expected) => {
  expect(isPaymentReturnUrl(url)).toBe(expected);
});

test('a payment without its ids fails like a missing answer', () => {
  expect(() => readPaymentIntent({ paymentIntentId: 'a', clientSecret: 'b' })).toThrow();
});
