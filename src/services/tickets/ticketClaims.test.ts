/** @jest-environment node */
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { ticketsService } from './ticketsService';

/**
 * Gives the answers in order and repeats the last one for as long as requests come.
 */
const answering = (...answers: FakeAnswer[]) =>
  answerWith(apiClient, () => (answers.length > 1 ? answers.shift() : answers[0]));
const data = (payload: unknown) => ({ body: { success: true, data: payload } });
const TOM = { firstName: 'Tom', lastName: 'Yip', email: 'tom@festival.example' };

/**
 * Keeps the console quiet and records what is logged, which the token test below reads.
 */
const logs = (['warn', 'error'] as const).map((method) =>
  jest.spyOn(console, method).mockImplementation(() => undefined),
);
// Clears the recorded calls but keeps the silent implementations.
beforeEach(() => jest.clearAllMocks());

describe.each([
  ['a transfer', () => ticketsService.transferTicket('g', TOM)],
  ['a claim', () => ticketsService.confirmClaim('g')],
  ['a decline', () => ticketsService.declineTransfer('g')],
  ['a take-back', () => ticketsService.cancelTransfer('g')],
])('%s', (_name, call: () => Promise<unknown>) => {
  const no = { success: false, message: 'Too late' };
  // The refusal comes once as the whole body and once inside an envelope that itself says
  // `success: true`. Both must reject with the back end's message.
  test.each([{ body: no }, data(no)])('has failed when it is answered with %j', async (answer) => {
    answering(answer);
    await expect(call()).rejects.toMatchObject({
      name: 'TicketsServiceError',
      message: 'Too late',
    });
  });

  // The test passes if the call doesn't reject, although the answer has no data.
  test('needs no more than a yes', async () => {
    answering({ body: { success: true } });
    await call();
  });
});

test.each([
  () => ticketsService.transferTicket('g', TOM),
  () => ticketsService.confirmClaim('g'),
  () => ticketsService.declineTransfer('g'),
  () => ticketsService.cancelTransfer('g'),
  () => ticketsService.getNextTransferFee('g'),
  () => ticketsService.getPendingClaims(),
  () => ticketsService.listPendingTransferOffers(),
])('an empty answer counts as no answer: %#', async (call: () => Promise<unknown>) => {
  answering({ body: {} });
  await expect(call()).rejects.toThrow('Network Error');
});

// In the first id the slash and the question mark are encoded, so it stays one segment. Encoding
// leaves ".." as it is, and a URL would resolve it to the parent path, so that call must reject
// without a request.
test('an id is one path segment, or nothing is sent', async () => {
  const sent = answering(data(null));
  await ticketsService.declineTransfer('../confirm?x');
  await expect(ticketsService.cancelTransfer('..')).rejects.toThrow();
  expect(sent.map(({ url }) => url)).toEqual(['/api/ticket-claim/decline/..%2Fconfirm%3Fx']);
});

test('a token that can’t be checked passes, and reaches no log', async () => {
  // A failed check must not block the user, so the token is reported as existing, with a reason
  // that tells it apart from a real yes.
  answering({ status: 500 });
  expect(await ticketsService.validateClaimToken('5ec4e7')).toMatchObject({
    exists: true,
    is_for_current_user: true,
    reason: 'validation_unavailable',
  });
  expect(JSON.stringify(logs.map(({ mock }) => mock.calls))).not.toContain('5ec4e7');
});

// A 404 with a JSON body is an answer about the account and resolves. A 404 with an HTML page says
// nothing about the account, so it rejects, like a 500.
test.each([
  [{ status: 404, body: { error: 'No account' } }, ''],
  [{ status: 400, body: { code: 'USER_MIXUP' } }, 'USER_MIXUP'],
  [{ status: 404, body: '<html>Not here</html>' }, 'fails'],
  [{ status: 500 }, 'fails'],
])('a lookup answered with %j: "%s"', async (answer, expected) => {
  answering(answer);
  const lookup = ticketsService.lookupUserForTransfer(TOM.email);
  expect(await lookup.then(({ code }) => code).catch(() => 'fails')).toBe(expected);
});

// Rows that are null or have no guid are dropped without losing the others, and an answer without
// a list counts as no offers.
test.each([
  [data({ data: [{ ticketGuid: 'a' }, null, {}] }), ['a']],
  [data({ count: 0 }), []],
])('the offers of %j are %j', async (answer, expected) => {
  answering(answer);
  const offers = await ticketsService.listPendingTransferOffers();
  expect(offers.map(({ ticketGuid }) => ticketGuid)).toEqual(expected);
});

// The last column is the number of requests. `isConfirmed` settles the fee even while the status
// is "pending". A missing answer and a 500 don't end the polling, so the second case needs three
// requests. In the last case the status stays pending in capitals, and after the four permitted
// reads the result is undefined, which means undecided, not unpaid.
test.each([
  [[data({ status: 'pending', isConfirmed: true })], true, 1],
  [[undefined, { status: 500 }, data({ status: 'succeeded' })], true, 3],
  [[data({ status: 'cancelled' })], false, 1],
  [[data({ status: 'PENDING' })], undefined, 4],
])('a fee that is answered with %j is paid: %p', async (answers, expected, reads) => {
  const sent = answering(...answers);
  expect(await ticketsService.pollTransferFeePaymentStatus('p', 4, 0)).toBe(expected);
  expect(sent).toHaveLength(reads);
});
