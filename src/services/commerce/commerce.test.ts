/*
 * Checks the rules for prices, badges, colours and purchase conditions by calling the functions
 * directly with small inputs, most of them in tables. The tests of purchase conditions share one
 * list, which is read once while the block is set up, so no test may change it.
 */
import {
  asPriceOptions,
  isLightColor,
  percentOff,
  priceForQuantity,
  resolveOfferBadge,
  resolveStrikeAmount,
  resolveStrikePercent,
  visibleBrandMarkUrl,
} from './commerce';
import {
  asPurchaseConditions,
  hasCardRule,
  hasTypedPrefix,
  precheckCardRules,
  unansweredPrecheckRules,
} from './purchaseConditions';

// 80 instead of 100 is 20 percent off. 99.6 is only 0.4 percent off, which rounds to 0 and gives
// null, and a price of 0 doesn't count as a price.
test.each([
  [80, 100, 20],
  [80, 80, null],
  [99.6, 100, null],
  [0, 100, null],
  [80, undefined, null],
])('%p instead of %p is %p percent off', (price, reference, expected) => {
  expect(percentOff(price, reference)).toBe(expected);
});

// 100 against 120 is 16.7 percent off, rounded to 17. In the third row, `compareAtPrice` is found
// first, so the list price of 200 isn't tried although 120 is below the price. The last row shows
// that the flag hides the amount but not the percentage.
test.each([
  [{ compareAtPrice: 120 }, 100, undefined, 120, 17],
  [{ compareAtPrice: 120 }, 0, undefined, null, null],
  [{ compareAtPrice: 120 }, 150, 200, null, null],
  [{}, 100, 125, 125, 20],
  [{}, 100, 0, null, null],
  [{ showStrikethrough: false, compareAtPrice: 200 }, 100, undefined, null, 50],
])('%j at %p, listed at %p, strikes %p', (item, price, listPrice, amount, percent) => {
  expect(resolveStrikeAmount(item, price, listPrice)).toBe(amount);
  // Without a given discount, the percentage has to come from the prices.
  expect(resolveStrikePercent(item, price, undefined, listPrice)).toBe(percent);
});

// A blank badge gives way to the percentage, while the flag hides both.
test.each([
  [{ offerBadge: ' Early bird ' }, undefined, 'Early bird'],
  [{ offerBadge: ' ' }, 20, '20% OFF'],
  [{ offerBadge: 'Early bird', showOfferBadge: false }, 20, null],
  [{}, 0, null],
])('the badge of %j with %p percent off is %p', (item, percent, expected) => {
  expect(resolveOfferBadge(item, percent, (value) => `${value}% OFF`)).toBe(expected);
});

test('a brand mark can be hidden or empty', () => {
  const marks = [
    { brandMarkUrl: ' a ' },
    { brandMarkUrl: 'a', showBrandMark: false },
    { brandMarkUrl: ' ' },
    null,
  ];
  expect(marks.map(visibleBrandMarkUrl)).toEqual(['a', null, null, null]);
});

test('price options that are none are left out', () => {
  const option = { quantity: '2', subtotal: 10, serviceFee: '1', total: 11 };
  // A fraction, an amount that isn't a number and an empty row each cost only their own row.
  const options = asPriceOptions([
    option,
    { ...option, quantity: 1.5 },
    { ...option, total: 'free' },
    null,
  ]);
  expect(options).toEqual([{ quantity: 2, subtotal: 10, serviceFee: 1, total: 11 }]);
  expect([priceForQuantity(options, 2)?.total, priceForQuantity(options, 1)]).toEqual([11, null]);
  // A list without a valid row gives null, just like a value that is no list.
  expect([asPriceOptions([null]), asPriceOptions('2')]).toEqual([null, null]);
});

test('text is dark on a light ground', () => {
  // Only the first six digits count, so the transparency is ignored. The last two don't match the
  // pattern and are treated as black.
  const colors = ['#FFFFFF', '#ffffff80', '#1D1D1D', '#FFF', '#GGGGGG'];
  expect(colors.map(isLightColor)).toEqual([true, true, false, false, false]);
});

describe('purchase conditions', () => {
  const rule = { conditionId: 'card', type: 'card_bin', checkpoints: ['precheck', 'checkout'] };
  // Four of the six rows remain: the empty id and the null are dropped, but the duplicate is kept
  // at this stage.
  const conditions = asPurchaseConditions([
    rule,
    { ...rule, label: 'Twice' },
    { conditionId: 'late', type: 'card_bin', checkpoints: ['payment'] },
    { conditionId: 'age', type: 'age', checkpoints: 'precheck' },
    { ...rule, conditionId: '' },
    null,
  ]);

  test('are read, and each card rule is checked once before the purchase', () => {
    // The unknown "checkout" is removed, and checkpoints that aren't a list become an empty one.
    expect(conditions.map(({ conditionId, checkpoints }) => [conditionId, ...checkpoints])).toEqual(
      [['card', 'precheck'], ['card', 'precheck'], ['late', 'payment'], ['age']],
    );
    // "Twice" repeats an id, so the first rule wins; "late" is only checked at the payment.
    expect(precheckCardRules(conditions)).toEqual([conditions[0]]);
    expect([hasCardRule(conditions), hasCardRule(conditions.slice(3)), hasCardRule(null)]).toEqual([
      true,
      false,
      false,
    ]);
  });

  // Anything but digits is removed before counting, and exactly 8 must be left.
  test.each([
    ['1234 5678', true],
    ['1234567', false],
    ['123456789', false],
    [undefined, false],
  ])('%p answers a card rule: %p', (card, isAnswered) => {
    expect(unansweredPrecheckRules(conditions, { card }).length === 0).toBe(isAnswered);
    expect(hasTypedPrefix({ card })).toBe(isAnswered);
  });
});
