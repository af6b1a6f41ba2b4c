/*
 * Renders the pricing screens against a fake back end and walks through them as a user would.
 * `fakePricing` takes the answers by name, and a test can replace one midway to imitate a change
 * on the server; the object it returns also records the calls. `renderPricing` opens either a
 * pricing route or a screen given as `Main`. The tests then press buttons, move the fake clock
 * with `pass`, and check the visible texts and the stack of open routes.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';

import { navigate } from '../../routing/navigationRef';
import { type FakeAnswer, UNKNOWN_OUTCOMES } from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../testing/fakeCms';
import { fakePricing, ok, renderPricing } from '../../testing/renderPricing';
import { openRoutes, pass, press } from '../../testing/renderRoutes';
import { tapTwice } from '../../testing/tapTwice';
import { NameYourPriceScreen } from './NameYourPriceScreen';
import { VoucherSessionOpenModal } from './VoucherSessionOpenModal';

const params = { sessionId: 's1' };
const refused = (status: number, error?: unknown) => ({ status, body: { error } });
const see = (words: string | RegExp) => expect(screen.getByText(words)).toBeOnTheScreen();

startAfresh();
// Fake timers let a test step through seconds of waiting without delay, and real ones are restored
// after each test.
beforeEach(() => {
  jest.useFakeTimers();
  fakeCms([]);
});
afterEach(() => jest.useRealTimers());

// The wording of a 403 decides the screen, whatever its letter case. An error that is an object
// isn't read as text, so the third row ends in the general refusal. The last row shows the invited
// email in masked form.
test.each([
  [refused(403, 'Sent to a DIFFERENT ACCOUNT'), 'Wrong Account', 'Switch Account'],
  [refused(403, 'voucher_no_longer_held'), 'Voucher no longer held', 'Go Back'],
  [refused(403, { message: 'different account' }), 'Not Invited', 'Go Back'],
  [refused(404), 'Session Not Found', 'Go Back'],
  [{}, 'Unable to Load Session', 'Go Back'],
  [ok({ session: {}, invitation: { email: 'pia@x.example' } }), /pi\*\*\*@x/, 'Switch Account'],
])('the rules screen, answered with %j', async (s1, words, button) => {
  fakePricing({ s1 });
  await renderPricing({ name: 'PricingUnderstanding', params });
  see(words);
  expect(screen.getByRole('button', { name: button })).toBeOnTheScreen();
});

// The extra 500 ms keep a full hour on the clock while the screen renders. At −1 ms the window has
// just closed: the remaining time disappears, but the deadline stays.
test.each([
  ['PricingInvitation', 3_600_500, 1],
  ['PricingInvitation', -1, 0],
  ['PricingUnderstanding', 3_600_500, 1],
  ['PricingUnderstanding', -1, 0],
] as const)('%s with %d ms left says so in %d line', async (name, left, lines) => {
  const submission_closes_at = new Date(Date.now() + left).toISOString();
  fakePricing({ s1: ok({ session: { submission_closes_at } }) });
  await renderPricing({ name, params });
  see(/^Submit your price/);
  expect(screen.queryAllByText(/^You have .*left/)).toHaveLength(lines);
});

describe('naming a price', () => {
  const session = { status: 'collecting', face_value: 800, ticket_type_name: 'Supper' };

  /** `later` answers the session's requests from the submission on. */
  async function submit(
    price: string,
    answer: FakeAnswer | Promise<FakeAnswer>,
    later: FakeAnswer = ok({ session, hasSubmitted: true }),
  ) {
    const backEnd = fakePricing({ s1: ok({ session }), submit: answer });
    await renderPricing({ name: 'PricingInvitation', params });
    await press('Join Now');
    await press('Proceed');
    await fireEvent.changeText(screen.getByLabelText('Price'), price);
    // Replaced only now, because the screens before this step need the open session. Requests for
    // the session from here on get `later`.
    backEnd.answers.s1 = later;
    // Taps twice so that the tests can prove that one request is sent.
    await tapTwice('Submit');
    await pass(1000);
    return backEnd;
  }

  // A price equal to the face value of 800 passes, and the trailing point is dropped before
  // sending. The confirmation also takes the place of the rules screen below the price screen, so
  // going back doesn't reach the rules again.
  test('the face value is accepted, and the confirmation replaces the rules screen', async () => {
    const backEnd = await submit('800.', ok({}));
    expect(backEnd.calls('submit').map(({ body }) => body)).toEqual([{ price: 800 }]);
    see('$800 HKD');
    expect(openRoutes()?.slice(1)).toEqual([
      'PricingSubmitted',
      'PricingEnterPrice',
      'PricingSubmitted',
    ]);
  });

  // The answer takes 2000 ms and `submit` lets 1000 pass, so the other screen opens while the
  // request is still running. The outcome must then not cover it.
  test('the confirmation opens below a screen that a push message has opened meanwhile', async () => {
    await submit('900', new Promise((answer) => setTimeout(() => answer(ok({})), 2000)));
    await act(() => navigate('PricingNotOpen', params));
    await pass(2000);
    expect(openRoutes()?.slice(-2)).toEqual(['PricingSubmitted', 'PricingNotOpen']);
  });

  test.each<readonly [FakeAnswer, string]>([
    [refused(403, 'You no longer hold it'), 'Voucher no longer held'],
    [refused(400, 'Too high'), 'Too high'],
    ...[{}, ...UNKNOWN_OUTCOMES].map((answer) => [answer, 'Submission Failed'] as const),
  ])('is answered with %j', async (answer, words) => {
    // The session fails to load too, so nothing can confirm that the price has arrived.
    const backEnd = await submit('900', answer, { status: 500 });
    await pass(10_000);
    see(words);
    // Even after ten more seconds the request isn't repeated, since a lost answer may belong to a
    // price that was accepted.
    expect(backEnd.count('submit')).toBe(1);
    expect(openRoutes()).not.toContain('PricingSubmitted');

    // The typed price survives the failure, and the rules screen is still below to go back to.
    await press('Try Again');
    expect(screen.getByDisplayValue('900')).toBeOnTheScreen();
    await press('Back');
    expect(screen.getByRole('button', { name: 'Proceed' })).toBeOnTheScreen();
  });

  // The refusal alone doesn't say why, so the session's current status picks the title. If that
  // request fails as well, the title is the same as for a draft.
  test.each<readonly [string, FakeAnswer]>([
    ['Submissions Closed', ok({ session: { status: 'calculating' } })],
    ['All Tickets Taken', ok({ session: { status: 'purchasing' } })],
    ['Submissions Not Open Yet', ok({ session: { status: 'draft' } })],
    ['Submissions Not Open Yet', { status: 500 }],
  ])('outside the window leads to "%s" if the session is now %j', async (title, later) => {
    await submit('900', refused(400, 'It CANNOT be accepting submissions'), later);
    see(title);
    expect(openRoutes()).not.toContain('PricingEnterPrice');
  });

  // The back end's 850 is shown, not the 900 typed here, because the first submission counts.
  test('a second time leads to the price that the back end has', async () => {
    const submission = { submitted_price: 850 };
    await submit('900', refused(409), ok({ session, hasSubmitted: true, submission }));
    see('Already Submitted');
    await press('Try Again');
    see('$850 HKD');
  });
});

test('the confirmation shows the back end’s price and the session’s terms', async () => {
  const session = { max_per_user: 1, payment_window_minutes: 120, handling_fee_rate: '0.125' };
  fakePricing({ s1: ok({ session, submission: { submitted_price: '350.5' } }) });
  await renderPricing({ name: 'PricingSubmitted', params: { ...params, submittedPrice: 250 } });
  see('$350.50 HKD');
  see('Purchase Limit: Up to 1 ticket per person.');
  see(/you have 2 hours time limit to pay/);
  see(/A 13% Service Fee/);
  expect(screen.queryByText('Notice')).toBeNull();
});

describe('the wallet’s tab', () => {
  test('lists valid sessions, refetches on every return, and shows a failure', async () => {
    const closed = { session_id: 's1', user_state: 'closed', ticket_type_id: 'SUPPER' };
    const backEnd = fakePricing({ eligible: ok([null, {}, closed]) });
    await renderPricing({ Main: NameYourPriceScreen });
    // `null` and the empty record are dropped, which leaves one card.
    expect(screen.getAllByRole('button')).toHaveLength(1);
    await press('SUPPER');
    see('Session Ended');

    backEnd.answers.eligible = {};
    await act(() => navigate('Main'));
    await pass();
    see('Failed to load Name your Price');

    // An answer with `success: false` shows the empty list, unlike the answer without a body
    // above, which shows a failure.
    backEnd.answers.eligible = { body: { success: false } };
    await press('Try Again');
    see('No Name your Price events');
  });
});

describe('the prompt at home', () => {
  // Ends in the id of the signed-in user and must match what `napVoucherOpenDismissedKey` builds.
  const KEY = 'nap_voucher_open_dismissed:mei';
  const open = (session_id: string, day: number) => ({
    session_id,
    eligibility_mode: 'voucher',
    status: 'collecting',
    user_state: 'can_submit',
    submission_opens_at: `2026-05-0${day}T00:00:00Z`,
  });
  // Called once for each test, so `Main` stays the same component and isn't remounted. The blank
  // event name leads to the text without a name.
  const Home = (enabled: boolean) =>
    function Main() {
      return <VoucherSessionOpenModal enabled={enabled} eventName="  " />;
    };
  // Listed with the later session first, so the order of the prompts must come from the opening
  // times.
  beforeEach(() => fakePricing({ eligible: ok([open('later', 2), open('first', 1)]) }));

  test('is shown once for each session, the earliest first, and only on the home screen', async () => {
    // Damaged storage counts as an empty list, so the prompt still appears.
    await AsyncStorage.setItem(KEY, '{damaged');
    await renderPricing({ Main: Home(true) });
    see("You're invited to Name your Price.");
    await press('Join Now!');
    expect(openRoutes()).toEqual(['PricingUnderstanding']);
    // The home screen stays mounted below the rules screen, so hidden elements are searched too;
    // otherwise a prompt left open there would go unnoticed.
    expect(screen.queryByText('Join Now!', { includeHiddenElements: true })).toBeNull();

    await press('Go Back');
    // Dismisses the prompt for the later session, which appears on the return home. Joining and
    // dismissing both store the session's id.
    await press('Back');
    expect(screen.queryByText('Join Now!')).toBeNull();
    expect(await AsyncStorage.getItem(KEY)).toBe('["first","later"]');
  });

  test('waits while other prompts are due', async () => {
    await renderPricing({ Main: Home(false) });
    expect(screen.queryByText('Join Now!')).toBeNull();
  });
});
