import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import type { CmsAppConfig } from '../content/edition/appConfig';
import type { DiscoverItem } from '../content/sales/discoverItems';
import { sanityService } from '../content/sanityService';
import { discoverService } from './discoverService';

const wrapped = (data: unknown): FakeAnswer => ({ body: { success: true, data } });

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
});

describe('the feed', () => {
  const item = (_id: string, fields: Partial<DiscoverItem>) =>
    ({
      _id,
      mode: 'sellable',
      eventId: 1,
      eventRef: 'main',
      ticketTypeIds: [],
      ...fields,
    }) as never;
  const ticketTypes = [
    { id: 7, code: 'CHEAP', price: 50, currency: 'USD', available: false },
    { id: 8, code: 'DAY', price: '180', currency: 'HKD', available: true },
    null,
  ];

  function readFeed(config: Partial<CmsAppConfig> | null, catalogue: FakeAnswer) {
    jest
      .spyOn(sanityService, 'getDiscoverItems')
      .mockResolvedValue([
        item('on sale', { ticketTypeIds: ['CHEAP', 'DAY', 'UNKNOWN'] }),
        item('sold out', { ticketTypeIds: ['7'] }),
        item('secondary', { eventId: '2', eventRef: 'other' }),
        item('card', { discoverVisibility: 'card' }),
        item('cancelled', { eventStatus: 'cancelled' }),
        item('hidden', { discoverVisibility: 'hidden' }),
        item('unlisted', { eventId: 3 }),
        item('no event', { eventId: null }),
      ]);
    jest.spyOn(sanityService, 'getAppConfig').mockResolvedValue(config as CmsAppConfig);
    answerWith(apiClient, ({ url }) => {
      if (url === '/api/events') return catalogue;
      return url.endsWith('/1') ? wrapped({ ticketTypes }) : undefined;
    });
    return discoverService.getDiscoverFeed();
  }
  const catalogue = wrapped({ data: [{ id: 1 }, { id: 'x', eventServiceId: 2 }] });

  test('holds what both sides know, with the lowest price that can be had', async () => {
    expect(await readFeed({ activeEventId: 'main' }, catalogue)).toMatchObject([
      { _id: 'on sale', availableTicketTypeIds: ['8'], fromPrice: 180, currency: 'HKD' },
      { _id: 'sold out', canPurchase: true, soldOut: true, fromPrice: 50, currency: 'USD' },
      { _id: 'secondary', canPurchase: false, soldOut: false },
      { _id: 'card', canPurchase: false, fromPrice: null },
    ]);
  });

  test('without settings sells other events too; one that is unreadable is sold out', async () => {
    const [, , secondary] = await readFeed(null, catalogue);
    expect(secondary).toMatchObject({ canPurchase: true, soldOut: true, fromPrice: null });
  });

  test('is empty when it is off', async () => {
    expect(await readFeed({ discoverEnabled: false }, catalogue)).toEqual([]);
  });

  test.each([undefined, { body: {} }])('rejects after the catalogue’s answer %j', (answer) =>
    expect(readFeed(null, answer)).rejects.toThrow('Network Error'),
  );
});

test('a purchase sends no empty members, and a new key each time', async () => {
  const sent = answerWith(apiClient, () => wrapped({ orderKey: 'without a payment' }));
  const request = { cart: [], discountCode: '', conditionInputs: {} };
  await expect(discoverService.startPurchase(request)).rejects.toThrow('Network Error');
  await expect(discoverService.startPurchase(request)).rejects.toThrow();
  expect(sent[0]?.body).toEqual({
    cart: [],
    idempotencyKey: expect.stringMatching(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f-]{16}$/),
    customer: { language: 'en' },
  });
  expect(sent[1]?.body).not.toEqual(sent[0]?.body);
});

describe('after the sheet', () => {
  beforeEach(() => void jest.useFakeTimers());
  afterEach(() => void jest.useRealTimers());

  /** Gives the answers in order and then repeats the last one. Null simulates a network error. */
  async function follow<Result>(answers: (object | null)[], ask: () => Promise<Result>) {
    const sent = answerWith(apiClient, () => {
      const body = answers[Math.min(sent.length, answers.length) - 1];
      return body ? { body } : undefined;
    });
    const result = ask();
    await jest.runAllTimersAsync();
    return [await result, sent.length];
  }
  const paid = { status: 'SUCCEEDED' };

  test.each([
    [[{ status: 'pending' }, null, {}, paid], 'paid', 4],
    [[{ ...paid, conditionStatus: 'fail' }], 'refused', 1],
    [[{ status: 'refunded' }], 'refused', 1],
    [[{ status: 'Cancelled' }], 'declined', 1],
    [[{ status: 'pending' }], undefined, 25],
  ])('a payment that reads %j is %p after %p reads', async (answers, ...expected) => {
    expect(await follow(answers, () => discoverService.pollPaymentVerdict('p'))).toEqual(expected);
  });

  test.each([
    [[paid], 'issued', 1],
    [[{ ticketStatus: 'issued' }, {}, { ...paid, ticketStatus: 'failed' }], 'failed', 3],
    [[{ status: 'refunded', ticketStatus: 'issued' }], 'refused', 1],
    [[{ ...paid, ticketStatus: 'pending' }], 'delayed', 6],
    [[{}], 'delayed', 6],
    [[null, { ...paid, ticketStatus: null }, { ...paid, ticketStatus: 'pending' }], 'refused', 6],
  ])('tickets that read %j are %p after %p reads', async (answers, ...expected) => {
    const wait = () => discoverService.waitForTicketOutcome('p');
    expect(await follow(answers, wait)).toEqual(expected);
  });
});

test('a network that swallows a release doesn’t hold up the next hold', async () => {
  jest.useFakeTimers();
  answerWith(apiClient, () => new Promise(() => undefined));
  const release = discoverService.cancelPurchase('hold');
  await jest.advanceTimersByTimeAsync(10_000);
  jest.useRealTimers();
  await release;
});
