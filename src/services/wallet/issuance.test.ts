/*
 * Checks the wait for queued vouchers, the redemption of a code and the marker for a voucher that
 * is on its way. Fake timers let the waits and the time limit pass without real delay.
 */
import { answerWith } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { apiClient } from '../api/apiClient';
import { redeemVoucherCode, waitForIssuance } from './issuance';
import { pendingIssuance } from './pendingIssuance';

startAfresh();
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const failed = (code?: string) => ({ body: { data: { status: 'FAILED', code } } });
const DONE = { body: { data: { status: 'COMPLETED' } } };

// A failure isn't final while another voucher is left, and if both fail, the first code is
// reported. A 404 ends the wait at once: the second voucher isn't asked for.
test.each([
  ['one fails, the other comes', [failed('POOL_EXHAUSTED'), DONE], { kind: 'completed' }, 2],
  ['both fail', [failed('A'), failed('B')], { kind: 'failed', code: 'A' }, 2],
  ['it fails without a reason', [failed()], { kind: 'failed', code: 'ISSUE_FAILED' }, 1],
  ['the queue has forgotten it', [{ status: 404 }, DONE], { kind: 'unknown' }, 1],
  ['one fails, the other has no answer', [failed('A'), undefined], { kind: 'pending' }, 12],
  ['nothing usable is queued', [], { kind: 'unknown' }, 0],
])('waiting for vouchers when %s', async (_case, answers, outcome, calls) => {
  // The url ends with the queue id, so id 2 gets `answers[1]`.
  const sent = answerWith(apiClient, ({ url }) => answers[Number(url.split('/').at(-1)) - 1]);
  // 0 and the text `'7'` are not usable ids. The last row queues nothing else and expects no
  // request.
  const ids = [0, '7', ...answers.map((_, place) => place + 1)];
  const wait = waitForIssuance({ vouchers_queued: ids.map((queue_id) => ({ queue_id })) });
  await jest.runAllTimersAsync();
  expect([await wait, sent.length]).toEqual([outcome, calls]);
});

test.each([
  [
    { status: 409, body: { error: { code: 'X_Y', message: 'No' } } },
    { code: 'X_Y', status: 409 },
  ],
  [
    { status: 400, body: { error: 'Not this one' } },
    { message: 'Not this one', code: undefined },
  ],
  [
    { body: { success: false, error: { code: 'X_Y', message: 'No' } } },
    { message: 'No', code: 'X_Y' },
  ],
  [{ body: {} }, { message: 'Network Error' }],
])('a code that is answered with %j is not redeemed', async (answer, error) => {
  answerWith(apiClient, () => answer);
  await expect(redeemVoucherCode('TART')).rejects.toMatchObject(error);
});

test('the wait for a voucher ends with one coupon more than at first, or after 25 seconds', () => {
  pendingIssuance.mark();
  expect(pendingIssuance.settleIfLanded(9)).toBe(false);
  // The first baseline stays: 3 coupons are one more than 2 and end the wait, so 4 no longer
  // counts.
  [2, 3].forEach(pendingIssuance.setBaseline);
  expect([2, 3, 4].map(pendingIssuance.settleIfLanded)).toEqual([false, true, false]);

  pendingIssuance.mark();
  // At exactly 25,000 ms the wait is still active; it ends one millisecond later.
  jest.advanceTimersByTime(25_000);
  expect(pendingIssuance.isActive()).toBe(true);
  jest.advanceTimersByTime(1);
  expect(pendingIssuance.isActive()).toBe(false);
});
