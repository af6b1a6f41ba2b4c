/*
 * Tests how raw points cards are judged and shown: whether a card can pay, which one is picked for
 * paying, and which title and logo it gets. Rows go through `normalizeWalletCard` first, as real
 * answers do. The clock stands still at `NOW`, so the dates keep their distance from it.
 */
import {
  brandMarkUrlForGrant,
  canShowMonetaryScanAndPay,
  getCardInactiveReason,
  getMonetaryScanAndPayBlockReason,
  normalizeWalletCard,
  pickDefaultPayCard,
  readWalletCards,
  walletCardToVoucher,
} from './pointsCards';
import { voucherGroup } from './walletVoucher';

const NOW = '2026-03-21T04:00:00Z';
const [YESTERDAY, TOMORROW] = ['2026-03-20T04:00:00Z', '2026-03-22T04:00:00Z'];
beforeEach(() => jest.useFakeTimers({ now: new Date(NOW) }));
afterEach(() => jest.useRealTimers());

const card = (fields: object) => normalizeWalletCard({ cached_balance: 10_000, ...fields });

// The columns follow different rules, so they can disagree about one card. With a start tomorrow
// and `spendable: true`, the flag settles the first column, while the last one still looks at the
// date. A balance of 15 is less than one point, so the page has no button.
test.each([
  // The card; then why it can't pay, its group, whether its page has the pay button, and why that
  // is disabled.
  [{}, null, 'available', true, null],
  [{ status: 'PENDING', spendable: true }, null, 'available', true, null],
  [{ start_date: TOMORROW }, 'not_started', 'available', true, 'not_started'],
  [{ start_date: TOMORROW, spendable: true }, null, 'available', true, 'not_started'],
  [{ start_date: YESTERDAY, spendable: false }, 'other', 'available', true, 'not_started'],
  [{ expiration_date: NOW }, 'expired', 'available', true, 'expired'],
  [{ expiration_date: YESTERDAY }, 'expired', 'expired', false, 'expired'],
  [{ cached_balance: 15 }, null, 'available', false, 'zero_balance'],
  [{ cached_balance: 0, balance: 4000 }, 'other', 'available', false, 'zero_balance'],
  [{ cached_balance: null, balance: '4000' }, null, 'available', true, null],
  [{ status: 'DEPLETED', expiration_date: YESTERDAY }, 'expired', 'used', false, 'status'],
])('a card with %j', (fields, ...expected) => {
  const voucher = walletCardToVoucher(card(fields));
  expect([
    getCardInactiveReason(card(fields)),
    voucherGroup(voucher),
    canShowMonetaryScanAndPay(voucher),
    getMonetaryScanAndPayBlockReason(voucher),
  ]).toEqual(expected);
});

// A point is worth 2000 minor units here, and only whole points count: 10,000 and 11,000 both make
// 5, so the first card wins, while 12,000 makes 6.
test.each([
  ['the first of equal points', [{}, { cached_balance: 11_000 }], 0],
  ['a poor one that can pay', [{ spendable: false }, { cached_balance: 2000 }], 1],
  ['one that opens later', [{ status: 'EXPIRED' }, { cached_balance: 1, start_date: TOMORROW }], 1],
  ['the richest', [{ spendable: false }, { spendable: false, cached_balance: 12_000 }], 1],
])('the card that pays is %s', (_case, rows, place) => {
  const cards = rows.map(card);
  expect(pickDefaultPayCard(cards)).toBe(cards[place]);
});

test('an invalid row is dropped, and a card without a name is named by its value', () => {
  const cards = readWalletCards([null, {}, { voucher_id: 'a', balance: 50_000, display: ' ' }]);
  expect(cards.map((one) => walletCardToVoucher(one).title)).toEqual(['25 Points (500 HKD)']);
});

test('a card has the mark of the first package that grants it, if that shows one', () => {
  // The first package grants 'hidden' but shows no logo. The search stops there, so the result is
  // null although the second package grants it too.
  const packages = [
    { grants: [{ grant_key: 'hidden' }], brandMarkUrl: 'a.png', showBrandMark: false },
    { grants: [{ grant_key: 'hidden' }, { grant_key: 'shown' }, {}], brandMarkUrl: 'b.png' },
  ];
  const marks = [' shown ', 'hidden', undefined].map((key) => brandMarkUrlForGrant(key, packages));
  expect(marks).toEqual(['b.png', null, null]);
});
