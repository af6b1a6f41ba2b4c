import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { isRefusal } from '../api/errors';
import { sanityService } from '../content/sanityService';
import { topUpService } from './topUpService';

const answer = (given: FakeAnswer) => answerWith(apiClient, () => given);

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe('the list', () => {
  const grants = [{ kind: 'ticket', tickettype_id: 'FRONT' }];
  const top_ups = [
    { id: 7, grants },
    { id: 'points', grants: [{ kind: 'monetary' }] },
    { id: 'no price to read', pricing: { amount: 'ask us' } },
    { display: 'no id' },
    null,
  ];
  const names = async () =>
    (await topUpService.getAvailableTopUps()).map(({ id, cmsName, hasCmsData }) => [
      id,
      cmsName,
      hasCmsData,
    ]);

  beforeEach(() => {
    answer({ body: { top_ups } });
    jest
      .spyOn(sanityService, 'getTicketTypeByCode')
      .mockResolvedValue({ name: 'The ticket type' } as never);
  });

  test('prefers the top-up’s own document, and leaves out rows that can’t be sold', async () => {
    const document = { _id: 'a', topupId: '7', name: 'Its own', tags: [] };
    jest.spyOn(sanityService, 'getAllTopUps').mockResolvedValue(new Map([['7', document]]));
    expect(await names()).toEqual([
      [7, 'Its own', true],
      ['points', undefined, false],
    ]);
  });

  test('falls back on the granted ticket type when the documents fail', async () => {
    jest.spyOn(sanityService, 'getAllTopUps').mockRejectedValue(new Error('down'));
    expect((await names())[0]).toEqual([7, 'The ticket type', true]);
  });

  test.each<FakeAnswer>([undefined, { body: {} }, { body: { data: { top_ups } } }])(
    'is not known after %j',
    async (given) => {
      answer(given);
      await expect(topUpService.fetchTopUps()).rejects.toThrow();
      expect(await topUpService.getAvailableTopUps()).toEqual([]);
    },
  );
});

describe('an order', () => {
  const customer = { email: 'mei@festival.example', firstName: 'Mei', lastName: 'Lam', phone: '' };
  const start = () => topUpService.startTopUp({ topUpId: 7, customer, conditionInputs: {} });

  test('sends only what it has', async () => {
    const payment = { paymentId: 'p', paymentIntentId: 'i', clientSecret: 's' };
    const sent = answer({ body: { data: { orderKey: 'TU-1', payment } } });
    expect(await start()).toMatchObject({ orderKey: 'TU-1', payment });
    expect(sent[0]?.body).toEqual({
      topupId: 7,
      quantity: 1,
      eventId: 24,
      customer: { ...customer, language: 'en', returnUrl: 'roruvuveva://payment/return' },
    });
  });

  test.each([{}, { data: { orderKey: 'TU-1' } }])('%j is no order', async (body) => {
    answer({ body });
    expect(await start().catch(isRefusal)).toBe(false);
  });
});

describe('the payment', () => {
  test.each<[object, string]>([
    [{ status: 'paid', fulfillment: { status: 'fulfilled' } }, 'fulfilled'],
    [{ fulfillment: { status: 'failed' }, conditionStatus: 'fail' }, 'fulfillment_failed'],
    [{ conditionStatus: 'fail', payment: { status: 'refunded' } }, 'card_refused'],
    [{ payment: { status: 'REFUNDED' } }, 'payment_failed'],
  ])('%j is %s', async (data, outcome) => {
    const sent = answer({ body: { data } });
    expect(await topUpService.pollPaymentStatus('a/b')).toBe(outcome);
    expect(sent.map(({ url }) => url)).toEqual(['/api/topup/status/a%2Fb']);
  });

  test.each([{}, { success: true, data: {} }])('%j isn’t a pending payment', async (body) => {
    answer({ body });
    await expect(topUpService.getPaymentOutcome('p')).rejects.toThrow();
  });

  test.each<FakeAnswer>([undefined, { status: 404 }, { body: {} }])(
    'is asked for 15 times while the answer is %j',
    async (given) => {
      jest.useFakeTimers();
      const sent = answer(given);
      const outcome = topUpService.pollPaymentStatus('p');
      await jest.advanceTimersByTimeAsync(30_000);
      expect([await outcome, sent.length]).toEqual(['timeout', 15]);
    },
  );
});
