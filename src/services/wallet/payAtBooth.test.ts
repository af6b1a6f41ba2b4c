/*
 * Tests `payAtBooth` against a fake back end, mostly by counting the idempotency keys that arrive
 * there. One key for two presses means that both were sent as the same payment, and two keys mean
 * two purchases. A test lines up its answers with `backEnd`, pays with `press`, and looks at the
 * keys or at what the attempts report. Time is a shared counter, which `pass` moves on by whole
 * minutes, and a new session starts before each test.
 */
import { queryClient } from '../../config/queryClient';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { answerWith, type FakeAnswer, heldAnswer } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { apiClient } from '../api/apiClient';
import { startNewSession } from '../session/storedSession';
import { type IntendedPayment, payAtBooth } from './payAtBooth';
import { normalizeWalletCard } from './pointsCards';
import type { WalletPaymentRequest } from './walletService';

startAfresh();

let now = 0;
const pass = async (minutes: number) => void (now += minutes * 60_000);
beforeEach(() => {
  startNewSession();
  // Each reading is a millisecond later than the one before, so no two payments have the same
  // `triedAt`. A charge settles the payments tried up to its own time, and with equal times it
  // would also settle one that was started after it.
  jest.spyOn(Date, 'now').mockImplementation(() => (now += 1));
});

const PAYMENT: IntendedPayment = {
  exhibitorCode: 'veltrim:exhibitor:a',
  exhibitor: { entity_id: 'plum', event_id: 24, booth_label: 'A1' },
  card: normalizeWalletCard({ voucher_id: 'card', cached_balance: 10_000 }),
  amount: 4000,
};
/**
 * Only the booth label differs, which is enough to make it another exhibitor for the payments.
 */
const ELSEWHERE = { exhibitor: { ...PAYMENT.exhibitor, booth_label: 'B2' } };
const CHARGE = { body: { success: true, data: { charge_id: 'c-1' } } };
const REFUSAL = { success: false, error: { code: 'INSUFFICIENT_BALANCE', message: 'Too few' } };

/**
 * A fake back end that gives these answers in order, and then none. `countKeys` is the number of
 * different idempotency keys that it has received.
 */
function backEnd(...answers: (FakeAnswer | Promise<FakeAnswer>)[]) {
  // Once the list is used up, `shift` gives undefined, which is also how a lost answer is written.
  // So `backEnd()` never answers.
  const sent = answerWith(apiClient, () => answers.shift());
  const keys = () => sent.map(({ body }) => (body as WalletPaymentRequest).idempotency_key);
  return { sent, countKeys: () => new Set(keys()).size };
}
/**
 * An error becomes the returned value, so a failed attempt doesn't end the test and can be
 * compared in the same way as a charge.
 */
const press = (change?: Partial<IntendedPayment>) =>
  payAtBooth({ ...PAYMENT, ...change }).catch((error: unknown) => error);

test.each<[string, FakeAnswer]>([
  ['no answer', undefined],
  ['a 502', { status: 502 }],
  ['a page', { body: '<html></html>', contentType: 'text/html' }],
  ["a firewall's page", { status: 403, body: '<html></html>' }],
  ['{}', { body: {} }],
  ['an answer without a charge', { body: { success: true, data: { amount: 4000 } } }],
])('after %s the same payment has the same key, also with a new code', async (_case, answer) => {
  const refresh = jest.spyOn(queryClient, 'invalidateQueries');
  const { sent, countKeys } = backEnd(answer, CHARGE);
  expect(await press()).toMatchObject({ name: 'WalletApiError' });
  expect(sent).toHaveLength(1);
  // The cards and the history are both refreshed, as the charge may have been made although no
  // usable answer came.
  expect(refresh).toHaveBeenCalledTimes(2);

  // The earlier attempt is found by exhibitor, card and amount. The scanned code isn't compared,
  // so a new code for the same booth doesn't cause a second charge.
  expect(await press({ exhibitorCode: 'veltrim:exhibitor:b' })).toMatchObject({ charge_id: 'c-1' });
  expect(countKeys()).toBe(1);
});

test.each<[string, FakeAnswer, object]>([
  ['a charge', CHARGE, { charge_id: 'c-1' }],
  ['a refusal', { status: 402, body: REFUSAL }, { code: 'INSUFFICIENT_BALANCE', status: 402 }],
  ['a refusal with status 200', { body: REFUSAL }, { message: 'Too few' }],
  ['a refusal without a code', { status: 400 }, { code: 'WALLET_ERROR' }],
])('%s ends the key', async (_case, answer, outcome) => {
  const { countKeys } = backEnd(answer);
  expect(await press()).toMatchObject(outcome);
  // No answer is left for this press. Its key still counts, since the request has been received.
  await press();
  expect(countKeys()).toBe(2);
});

test('a retry that is rejected unprocessed leaves the first attempt open', async () => {
  // The first answer is lost, so 429 and 409 leave open whether that attempt was charged. If
  // either ended the key, the fourth press would be sent as a new purchase.
  const { countKeys } = backEnd(undefined, { status: 429 }, { status: 409 }, CHARGE);
  for (let attempt = 0; attempt < 4; attempt += 1) await press();
  expect(countKeys()).toBe(1);
});

test('another amount, card, booth or session is another payment', async () => {
  const { countKeys } = backEnd();
  await press();
  await press({ amount: 2000 });
  await press({ card: { ...PAYMENT.card, voucher_id: 'other' } });
  await press(ELSEWHERE);
  // This repeats the first payment and its key, so five presses have used four keys.
  await press();
  expect(countKeys()).toBe(4);
  startNewSession();
  await press();
  expect(countKeys()).toBe(5);
});

// The number is the count of keys after the last press. A charge at this booth also settles the
// older lost payment, which makes 3: lost, charged and new. A charge elsewhere or a refusal of
// another amount leaves the lost one open, so its key is used again and there are 2. Each try
// restarts the time limit, so 18 minutes with a try in the middle still give 1.
test.each<[string, FakeAnswer[], () => unknown, number]>([
  ['a later charge at this booth', [CHARGE], () => press({ amount: 2000 }), 3],
  ['a charge at another booth', [CHARGE], () => press(ELSEWHERE), 2],
  ['a refusal of another amount', [{ status: 402 }], () => press({ amount: 2000 }), 2],
  [
    'nine minutes, another try and nine more',
    [],
    () =>
      pass(9)
        .then(() => press())
        .then(() => pass(9)),
    1,
  ],
  ['ten minutes', [], () => pass(10), 2],
])(
  'after a lost answer and %s, paying again has used %4$i keys',
  async (_case, answers, then, keys) => {
    const { countKeys } = backEnd(undefined, ...answers);
    await press();
    await then();
    await press();
    expect(countKeys()).toBe(keys);
  },
);

// An open payment outlasts the session only for the same user: after a lost answer mei goes on
// with her key, while ken gets his own. A charge has closed the payment, so mei's next one is a
// new purchase.
test.each<[string, FakeAnswer, number]>([
  ['mei', undefined, 1],
  ['mei', CHARGE, 2],
  ['ken', undefined, 2],
])(
  'after a restart with %s signed in, and %j before, paying again has used %i keys',
  async (id, answer, keys) => {
    await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
    const { countKeys } = backEnd(answer);
    await press();
    await storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify({ id }));
    startNewSession();
    await press();
    expect(countKeys()).toBe(keys);
  },
);

test('the key is stored before the charge is sent, since the app may be closed meanwhile', async () => {
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
  const { sent } = backEnd(CHARGE);
  let sentBefore: number | undefined;
  // The first write is held up for 50 ms. `sentBefore` is 0 only if the charge waits for the write
  // to end.
  jest.spyOn(storage, 'setItemAsync').mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    sentBefore = sent.length;
  });
  await press();
  expect([sentBefore, sent.length]).toEqual([0, 1]);
});

test('a late charge leaves open what was tried after it', async () => {
  const late = heldAnswer();
  const { countKeys } = backEnd(late.answer);
  const first = press({ amount: 2000 });
  // Started after the payment of 2000 and never answered. The late charge settles only what was
  // tried up to its own start, so this one stays open and the last press uses its key again.
  await press();
  late.give(CHARGE);
  await first;
  await press();
  expect(countKeys()).toBe(2);
});

describe('while an earlier attempt is running', () => {
  const ANSWERS = {
    charged: CHARGE,
    unanswered: undefined,
    refused: { status: 402 },
    busy: { status: 409 },
  };
  /** The attempt, and its answer. */
  type Event = `${1 | 2} ${keyof typeof ANSWERS}`;
  const SAME = {};
  const OTHER_AMOUNT = { amount: 2000 };

  // With the same payment, both attempts share a key and the second reports for both, so the first
  // reports nothing. With another amount, each has its own key. The first then keeps a missing
  // answer to itself only while the second is running or after it was charged, but it still
  // reports a refusal.
  test.each<[object, Event[], string[]]>([
    // The second payment, the answers in their order, and what each attempt reports.
    [SAME, ['2 charged', '1 unanswered'], ['nothing', 'charge']],
    [SAME, ['2 charged', '1 charged'], ['nothing', 'charge']],
    [SAME, ['1 charged', '2 unanswered'], ['nothing', 'charge']],
    [SAME, ['2 unanswered', '1 charged'], ['nothing', 'charge']],
    [SAME, ['2 busy', '1 charged'], ['nothing', 'charge']],
    [SAME, ['2 unanswered', '1 refused'], ['nothing', 'failure']],
    [OTHER_AMOUNT, ['2 charged', '1 unanswered'], ['nothing', 'charge']],
    [OTHER_AMOUNT, ['1 unanswered', '2 unanswered'], ['nothing', 'failure']],
    [OTHER_AMOUNT, ['2 unanswered', '1 unanswered'], ['failure', 'failure']],
    [OTHER_AMOUNT, ['2 charged', '1 charged'], ['charge', 'charge']],
    [OTHER_AMOUNT, ['2 charged', '1 refused'], ['failure', 'charge']],
    [ELSEWHERE, ['2 charged', '1 unanswered'], ['failure', 'charge']],
  ])('a second one, with %j: %j', async (change, events, reports) => {
    const held = [heldAnswer(), heldAnswer()];
    backEnd(...held.map(({ answer }) => answer));
    const attempts = [press(), press(change)];
    for (const event of events) {
      const [attempt, answer] = event.split(' ') as [string, keyof typeof ANSWERS];
      // Attempts count from 1 and the held answers from 0, so '2 charged' gives `CHARGE` to
      // `held[1]`.
      held[Number(attempt) - 1]?.give(ANSWERS[answer]);
      // Lets the promise callbacks of this answer run before the next one is given. Otherwise the
      // order of the events wouldn't be tested.
      await new Promise((resolve) => setTimeout(resolve));
    }
    const reportOf = (end: unknown) =>
      end === undefined ? 'nothing' : end instanceof Error ? 'failure' : 'charge';
    expect((await Promise.all(attempts)).map(reportOf)).toEqual(reports);
  });
});

test('until the visitor is told of a charge, paying again is the same payment', async () => {
  const { countKeys } = backEnd(CHARGE, CHARGE);
  let again: unknown;
  // The second press happens during the refresh that follows the first charge, when the key is
  // still in use. The mock works once, so the refresh of the inner press doesn't press again.
  jest.spyOn(queryClient, 'invalidateQueries').mockImplementationOnce(async () => {
    again = await press();
  });
  await press();
  expect(again).toMatchObject({ charge_id: 'c-1' });
  expect(countKeys()).toBe(1);
});

test('a repeated payment is taken from the balance that the card had at first', async () => {
  backEnd(undefined, CHARGE);
  await press();
  // The balance after a refresh that already includes the lost charge. The expected 6000 is 10,000
  // - 4000, from the card kept with the first attempt; the refreshed card would give 2000 and
  // count the payment twice.
  const card = { ...PAYMENT.card, cached_balance: 6000 };
  expect(await press({ card })).toMatchObject({ new_balance: 6000 });
});

test('a charge stands although the refresh fails', async () => {
  // The refresh is awaited in the same try block as the charge, so an error that got out of it
  // would be reported as a failed payment.
  jest.spyOn(queryClient, 'invalidateQueries').mockRejectedValue(new Error('Network Error'));
  backEnd(CHARGE);
  expect(await press()).toMatchObject({ charge_id: 'c-1' });
});
