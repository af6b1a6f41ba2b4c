/*
 * Runs the check for seat promises on sample sentences, where a denial is cut out before promises
 * are searched for, and then on each voucher text in every supported language, so a promising
 * translation fails.
 */
import { i18n, SUPPORTED_LANGUAGES } from '../../i18n/i18n';
import { D12_VOUCHER_COPY_KEYS, hasForbiddenD12SeatCopy } from './pricingCopy';

test.each([
  ['A chance to buy. This isn’t a reserved seat.', false],
  ['这并非预留座位。', false],
  ['Not a reserved seat — but youve secured one!', true],
  ['Your reserved seat awaits.', true],
  ['我們已預留座位給您。', true],
])('%s: promises a seat? %s', (text, promises) => {
  expect(hasForbiddenD12SeatCopy(text)).toBe(promises);
});

test.each(SUPPORTED_LANGUAGES)('no voucher text in $label promises a seat', async ({ code }) => {
  await i18n.changeLanguage(code);
  expect(D12_VOUCHER_COPY_KEYS.filter((key) => hasForbiddenD12SeatCopy(i18n.t(key)))).toEqual([]);
});
