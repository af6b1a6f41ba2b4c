import { i18n } from '../../../i18n/i18n';
import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { canRaise, explainRefusedQuote } from './cartRules';

test.each([
  [{}, true],
  [{ lineCaps: { a: 2 } }, false],
  [{ lineCaps: { a: 3 }, eventCap: 3 }, false],
  [{ lineCaps: { a: null, b: 1 }, eventCap: 4 }, true],
])('the limits %j allow a third ticket: %p', (caps, expected) => {
  const line = { ticketTypeId: 'a', quantity: 2 };
  const purchase = { order: { items: [line, { ticketTypeId: 'b', quantity: 1 }] } };
  expect(canRaise({ purchase: purchase as DiscoverPurchase, ...caps }, line)).toBe(expected);
});

test.each([
  [429, { code: 'INVALID_DISCOUNT_CODE' }, /^Too many/],
  [400, { error: 'DISCOUNT_MINIMUM_NOT_MET', min_quantity: 3 }, /^This code needs 3 or more/],
  [400, { code: 'DISCOUNT_MINIMUM_NOT_MET', min_quantity: 3, eligible_quantity: 0 }, /0 of the 3/],
  [400, { code: 'BAD_REQUEST', error: 'DISCOUNT_NOT_APPLICABLE' }, /doesn't apply/],
  [400, { error: 'USED_UP', message: 'This code is used up' }, /^This code is used up$/],
  [502, '<html>', /^Could not update your cart/],
])('a discount code refused with %p %j shows %p', (status, data, words) => {
  expect(explainRefusedQuote({ response: { status, data } }, i18n.t)).toMatch(words);
});
