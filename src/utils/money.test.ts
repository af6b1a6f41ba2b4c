/*
 * Checks conversions between prices, points and minor units, then the text shown for an amount.
 * Points are rounded down, and unreadable amounts count as 0. The expected separators are those of
 * a locale that writes 1,234.50.
 */
import {
  formatMoneyAmount,
  formatMoneyDisplay,
  formatMoneyParts,
  formatPts,
  majorFromPts,
  minorToPts,
  ptsFromMajor,
  ptsToMinor,
} from './money';

// A point is 20 major units, so 39.99 buys 1, and 7999 cents at 2000 a point hold 3; yen have no
// cents, so 8000 / 20 is 400.
test.each([
  [
    'the points that a price buys',
    [40, 39.99, '60', 'free', null].map(ptsFromMajor),
    [2, 1, 3, 0, 0],
  ],
  ['the price of points', [1, 2.9, undefined].map(majorFromPts), [20, 40, 0]],
  ['points in a balance of cents', [8000, 7999, 999].map((cents) => minorToPts(cents)), [4, 3, 0]],
  ['points in a balance of yen', [minorToPts(8000, 'JPY')], [400]],
  [
    'a sum in the smallest unit',
    [ptsToMinor(3, 'hkd'), ptsToMinor(3, ''), ptsToMinor(3, 'KRW')],
    [6000, 6000, 60],
  ],
  ['points as text', [formatPts(2_468_000, 'HKD')], ['1,234']],
  [
    'numbers',
    [5, 12.5, 234.567, 1.005, 1234.5, 'free'].map(formatMoneyAmount),
    ['5', '12.50', '234.57', '1.01', '1,234.50', '0'],
  ],
])('%s', (_, written, expected) => {
  expect(written).toEqual(expected);
});

// `parseFloat` reads "12.5 HKD" as 12.5, where `Number` would give NaN and so 0.
test.each([
  ['usd', '19.9', 'USD', '$19.90'],
  ['HKD', '12.5 HKD', 'HKD', '$12.50'],
  ['SGD', -5, 'SGD', 'S$-5'],
  ['JPY', 1000, 'JPY', 'JPY 1,000'],
  ['CNY', 80, 'RMB', '¥80'],
  ['HKD', true as never, 'HKD', '$0'],
  ['', undefined, 'HKD', '$0'],
])('%s %s is shown as %s %s', (currency, value, label, amount) => {
  expect(formatMoneyParts(currency, value)).toEqual({ label, amount });
  expect(formatMoneyDisplay(currency, value)).toBe(amount);
  expect(formatMoneyDisplay(currency, value, 'summary')).toBe(`${label} ${amount}`);
});
