import { answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { pricingService } from './pricingService';

beforeEach(() => jest.spyOn(console, 'error').mockReturnValue());
afterEach(() => jest.restoreAllMocks());

test('an id is one path segment, and a second price is refused with our own message', async () => {
  const sent = answerWith(apiClient, () => ({ status: 409, body: { error: 'Duplicate' } }));
  await expect(pricingService.submitPrice('a/b?c', 5)).rejects.toMatchObject({
    status: 409,
    message: 'You have already submitted a price for this session',
  });
  expect(sent[0]?.url).toBe('/api/pricing/sessions/a%2Fb%3Fc/submit');
});

const withdrawn = { hasPurchaseRight: false, purchaseRight: { id: 'p9' } };
test.each([
  ['getPurchaseRight', { body: { success: true, data: withdrawn } }],
  ['getMySubmission', { status: 404 }],
  ['checkInvitation', { body: { success: false } }],
] as const)('%s finds nothing in %j, but fails without an answer', async (call, answer) => {
  answerWith(apiClient, () => answer);
  expect(await pricingService[call]('s1')).toBeNull();
  answerWith(apiClient, () => ({ body: {} }));
  await expect(pricingService[call]('s1')).rejects.toThrow('Network Error');
});

test.each([
  ['succeeded', 15, true, 1],
  ['failed', 15, false, 1],
  ['succeeded', 0, false, 0],
])(
  'polling a payment that has %s, %d times at most',
  async (status, maxAttempts, isPaid, asked) => {
    const sent = answerWith(apiClient, () => ({ body: { payment: { status } } }));
    expect(await pricingService.pollPaymentStatus('p9', 'pay', { maxAttempts })).toBe(isPaid);
    expect(sent).toHaveLength(asked);
  },
);

test.each([{}, { success: true, data: {} }])('%j isn’t a pending payment', async (body) => {
  answerWith(apiClient, () => ({ body }));
  await expect(pricingService.getPaymentVerdict('p9', 'pay')).rejects.toThrow();
});

test.each([
  [-1, ''],
  [59, '59s'],
  [60, '1m 0s'],
  [3600, '1h 0m'],
  [86_700, '1 day 5m'],
  [90_061, '1 day 1h 1m'],
  [172_800, '2 days'],
])('%d seconds read "%s"', (seconds, text) => {
  expect(pricingService.formatTimeRemaining(seconds)).toBe(text);
});

test('a session is open from its first moment until just before its last', () => {
  const [opens, closes] = ['2026-05-01T00:00:00Z', '2026-05-02T00:00:00Z'];
  const isOpenAt = (time: string, status = 'collecting') => {
    jest.spyOn(Date, 'now').mockReturnValue(Date.parse(time));
    const times = { submission_opens_at: opens, submission_closes_at: closes };
    return pricingService.isSessionOpen({ status, ...times });
  };
  expect([isOpenAt(opens), isOpenAt(closes), isOpenAt(opens, 'draft')]).toEqual([
    true,
    false,
    false,
  ]);
});
