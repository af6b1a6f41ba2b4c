import { formatCardDate, formatChargeId, formatPayTimestamp, toBulletLines } from './walletTexts';

test.each<[unknown, () => unknown]>([
  ['ab12cd34e', () => formatChargeId('ab12-cd34-ef56')],
  ['12:07AM  03/22/2026', () => formatPayTimestamp('2026-03-21T16:07:00Z')],
  ['soon', () => formatPayTimestamp('soon')],
  ['22/03/2026', () => formatCardDate('2026-03-21T16:00:00Z')],
  ['All weekend', () => formatCardDate('All weekend')],
  [['Once', 'Per day - each'], () => toBulletLines('- Once \r\n\n • Per day - each\n-')],
])('writes %j', (expected, write) => {
  expect(write()).toEqual(expected);
});
