/*
 * Checks the pure logic behind the pricing screens: cleaning typed prices, wording, wallet cards,
 * choosing a session and its screen, ownership of invitations, queue figures and filling in CMS
 * placeholders. Most tests are tables whose rows pair an input with its expected result, with rows
 * picked at the edges of a rule. No screen is rendered, and requests are replaced by functions
 * that return a promise. `session` builds the records, with just the fields that a case needs.
 */
import type { EligiblePricingSession } from '../../services/pricing/pricingRecords';
import { interpolatePortableText } from './interpolatePortableText';
import { checkOwnership, defaultNotices, nextStep } from './offer/understandingRules';
import { badgeOf, highestQuantity, queueFigures } from './order/purchaseOrderRules';
import { resolvePricingRoute } from './pricingRouting';
import { matchEligibleSession, pickPrimaryEligibleSession } from './pricingRules';
import { eventDisplayName, paymentWindowParts, sanitizePricingPriceInput } from './pricingTexts';
import { buildWalletNapCard, resolveNapWalletMedia, walletNapCta } from './walletNapCard';

/**
 * `fields` is typed as a plain object, so the compiler doesn't check its names and a misspelt one
 * goes unnoticed.
 */
const session = (user_state: string, fields?: object): EligiblePricingSession => ({
  session_id: 's1',
  user_state,
  ...fields,
});

// `null` and an empty string differ: a third decimal or a second point gives `null`, while input
// without digits gives an empty text. A trailing point stays, so that decimals can follow it.
test.each([
  ['1,2a3', '123'],
  ['00', '0'],
  ['.5', '0.5'],
  ['5.', '5.'],
  ['007.50', '7.50'],
  ['1.234', null],
  ['1.2.3', null],
  ['abc', ''],
])('typing %s gives %s', (typed, kept) => expect(sanitizePricingPriceInput(typed)).toBe(kept));

// Whole hours become hours, so 180 gives 3, but 90 stays in minutes. 59.6 is rounded to 60 and
// still isn't turned into an hour.
test.each([
  ['180', { count: 3, unit: 'hour' }],
  [90, { count: 90, unit: 'minute' }],
  [59.6, { count: 60, unit: 'minute' }],
  [0, null],
  [undefined, null],
])('a payment window of %s', (minutes, parts) =>
  expect(paymentWindowParts(minutes)).toEqual(parts),
);

// Letter case decides here: `EVENT_26` is hidden, whereas `Event_26` is kept as a name.
test('an event’s internal code isn’t shown as its name', () => {
  const names = ['EVENT_26', 'ABC26', 'Event_26', ' Night Market '];
  expect(names.map((name) => eventDisplayName({ name }))).toEqual([
    '',
    '',
    'Event_26',
    'Night Market',
  ]);
});

test('a card shows no placeholders of the catalogue, and the time in Hong Kong', () => {
  const media = resolveNapWalletMedia({
    eventImageUrl: 'https://x/Placeholder.png',
    eventLocation: 'location tbd',
  });
  // 11:30 UTC is 19:30 in Hong Kong, hence 7:30 PM below.
  const known = { ticket_type_id: 'SUPPER', submission_opens_at: '2026-03-21T11:30:00Z' };
  const context = {
    ...media,
    locale: 'en-US',
    sessionName: ' ',
    eventTitle: 'Untitled Event',
  } as const;
  // `constructor` is a property that plain objects inherit, so this state must count as unknown
  // and not be found by a lookup. The blank session name and the placeholder title are passed over
  // in favour of the ticket type. `toEqual` ignores undefined fields, so a missing image needs no
  // entry.
  expect(buildWalletNapCard(session('constructor', known), context)).toEqual({
    sessionId: 's1',
    title: 'SUPPER',
    datetime: 'Saturday, 7:30 PM (GMT +8)',
    location: '',
    badge: 'none',
    cta: { key: 'pricing.voucher.stateCanSubmit' },
    ctaColor: '#FF6B6B',
  });
});

// A live position of 0 shows no position and doesn't fall back to the queue position of 4. Late
// entry shows none even if there is one.
test.each([
  ['waiting', { queue_position: 4 }, { position: 4 }],
  ['waiting', { live_position: 0, queue_position: 4 }, undefined],
  ['late_entry', { live_position: 2 }, undefined],
])('the queue position on a card: %s %j', (state, place, params) => {
  expect(walletNapCta(session(state, place)).params).toEqual(params);
});

// `matchEligibleSession` drops the submitted session, which has no template, and prefers purchased
// (rank 5) to the unknown `new` (rank 99). The primary session must rank 4 or lower, so only the
// submitted one qualifies, and without it there is none.
test('the most urgent session is selected', () => {
  const ladle = { eligibility_voucher_template_ids: ['ladle'] };
  const sessions = [session('new', ladle), session('purchased', ladle), session('submitted')];
  expect(matchEligibleSession('ladle', sessions)?.user_state).toBe('purchased');
  expect(pickPrimaryEligibleSession(sessions)?.user_state).toBe('submitted');
  expect(pickPrimaryEligibleSession(sessions.slice(0, 2))).toBeUndefined();
});

// A failed request counts as having no purchase right. For `purchased` the right isn't requested
// at all, so the rules screen opens although one is on offer.
test.each([
  ['late_entry', () => Promise.resolve({ id: 'p9' }), 'PricingPurchaseOrder'],
  ['your_turn', () => Promise.reject(new Error('offline')), 'PricingUnderstanding'],
  ['purchased', () => Promise.resolve({ id: 'p9' }), 'PricingUnderstanding'],
  ['submitted', () => Promise.resolve(null), 'PricingSubmitted'],
])('a card that is %s opens its screen', async (state, getRight, name) => {
  expect((await resolvePricingRoute(session(state), getRight)).name).toBe(name);
});

// Emails match regardless of letter case. The last row has both another id and another user, yet
// it passes because voucher sessions skip the check.
test.each([
  [undefined, { id: 'i1', email: 'MEI@festival.example' }, 'own'],
  [undefined, { id: 'i1', user_id: 'pia' }, 'otherAccount'],
  [undefined, { id: 'i2' }, 'otherInvitation'],
  ['voucher', { id: 'i2', user_id: 'pia' }, 'own'],
])('the owner of an invitation: %s %j', (eligibility_mode, invitation, owner) => {
  const details = { session: { eligibility_mode }, invitation, hasSubmitted: false };
  expect(checkOwnership(details, 'i1', { id: 'mei', email: 'mei@festival.example' })).toBe(owner);
});

/**
 * Leaves 3 tickets: 3 reserved ones make it sold out, and 2 leave one for sale.
 */
const stock = { status: 'purchasing', allocated_quantity: 10, sold_count: 7 };
test.each([
  [{ purchaseRight: { status: 'link_sent' } }, 'proceedYourTurn', 'PricingPurchaseOrder'],
  [{ purchaseRight: { status: 'waiting' } }, 'proceedLateEntry', 'PricingPurchaseOrder'],
  [{ purchaseRight: { status: 'waiting', submission_id: 'b' } }, 'proceedWaiting', 'Order'],
  [{ purchaseRight: { status: 'paid' }, hasSubmitted: true }, 'viewSubmission', 'PricingSuccess'],
  [{ purchaseRight: { status: 'forfeited' } }, 'proceed', 'PricingExpired'],
  [{ purchaseRight: { status: 'new' }, session: {} }, 'proceed', 'PricingEnterPrice'],
  [{ session: { ...stock, reserved_count: 3 } }, 'proceed', 'sold_out'],
  [{ session: { ...stock, reserved_count: 2 } }, 'proceed', 'purchasing'],
])('the step after the rules: %j', (details, label, goal) => {
  // `details` is spread last so that a row can override `hasSubmitted`. The route is searched as
  // JSON because a goal can be part of a screen's name or a value in its parameters.
  const [key, route] = nextStep('s1', { hasSubmitted: false, ...details });
  expect(key.split('.').at(-1)).toBe(label);
  expect(JSON.stringify(route)).toContain(goal);
});

test('only a voucher session omits the notices about prices once it no longer collects them', () => {
  expect(defaultNotices({ eligibility_mode: 'voucher', status: 'purchasing' })).toHaveLength(3);
  expect(defaultNotices({ status: 'purchasing' })).toHaveLength(5);
});

// Nothing left still gives 1, not 0. In the last row the stock sets the limit: 5 − 2 = 3.
test.each([
  [{ max_quantity: 4 }, 0, 1],
  [{ session: { max_per_user: 2 } }, undefined, 4],
  [{ session: { allocated_quantity: 5, sold_count: 2 } }, undefined, 3],
])('the highest quantity of %j with %s left', (right, available, highest) => {
  expect(highestQuantity(right, available)).toBe(highest);
});

// Position 3 of 12 has 2 people ahead and 9 of 12 places behind it, so 75 percent. Progress stays
// between 3 and 97, and an explicit `is_next: false` overrules position 1.
test.each([
  [{ live_position: 3, queue_position: 12 }, [2, false, 75]],
  [{ live_position: 12, queue_position: 12 }, [11, false, 3]],
  [{ live_position: 1, queue_position: 900 }, [0, true, 97]],
  [{ live_position: 1, is_next: false }, [0, false, 3]],
  [{}, [undefined, false, 3]],
])('the queue at %j', (right, figures) => {
  const { ahead, isNext, progress } = queueFigures(right, undefined, undefined);
  expect([ahead, isNext, progress]).toEqual(figures);
});

// VIP counts only as a whole word, so `VIPs` gives no badge. A text of its own beats the name and
// is trimmed.
test.each([
  [undefined, 'Villa Night', 'VILLA'],
  [undefined, 'VIPs', undefined],
  [' early bird ', 'VIP Lounge', 'EARLY BIRD'],
])('the badge of %s and %s', (text, name, badge) =>
  expect(badgeOf({ text }, name)?.text).toBe(badge),
);

test('known placeholders are filled in bold, and everything else is unchanged', () => {
  const text = '{{limit}}{{fee}} or {{ fee }}{{constructor}}';
  const picture = { _type: 'image' };
  const blocks = [{ _type: 'block', children: [{ _type: 'span', text, marks: ['em'] }] }, picture];
  const filled = interpolatePortableText(blocks, { limit: '', fee: 12.5 }, ['limit', 'fee']);

  // An empty value still fills its placeholder, and the filled spans keep the mark they had.
  // Spaces inside the braces or an unlisted name leave the text as it was.
  expect(filled?.[0]?.children?.map((span) => [span?._key, span?.text, span?.marks])).toEqual([
    ['span-var-0', '', ['em', 'strong']],
    ['span-var-1', '12.5', ['em', 'strong']],
    ['span-txt-2', ' or ', ['em']],
    ['span-var-3', '{{ fee }}', ['em']],
    ['span-var-4', '{{constructor}}', ['em']],
  ]);
  expect(filled?.[1]).toBe(picture);
});
