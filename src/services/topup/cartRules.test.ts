import { pointsPackage, upgrade } from '../../testing/sampleTopUps';
import {
  computeMaxTopUpQuantity,
  computeTopUpCartTotals,
  excludeHiddenTopUps,
  validateTopUpCartAddition,
} from './cartRules';
import type { TopUp } from './topUpRecord';

test.each<[object, string | undefined, number]>([
  [{}, undefined, 50],
  [{ max_checkout_quantity: 0 }, undefined, 50],
  [{ max_checkout_quantity: '3' }, undefined, 50],
  [{ max_checkout_quantity: 2.7 }, undefined, 2],
  [{ availability_details: [{ remaining_user: 4 }, { remaining_user: -1 }] }, undefined, 4],
  [{ availability_details: [{ remaining_user: null, remaining_global: 7 }] }, undefined, 7],
  [{ availability_details: [{ remaining_global: 0 }] }, undefined, 1],
  [{ per_origin_ticket: { a: { remaining: 2 } } }, 'a', 2],
  [{ per_origin_ticket: { a: { remaining: 2 } } }, undefined, 50],
  [{ per_origin_ticket: { a: { remaining: -1 } } }, 'a', 1],
])('%j for ticket %s allows %d', (fields, ticketGuid, limit) => {
  expect(computeMaxTopUpQuantity(upgrade('front', fields), ticketGuid)).toBe(limit);
});

test.each<[string, TopUp, number, string | undefined]>([
  ['another quantity', upgrade('front'), 3, undefined],
  ['none', upgrade('front'), 0, 'quantity_exceeded'],
  ['no number', upgrade('front'), NaN, 'quantity_exceeded'],
  ['too many', upgrade('front'), 51, 'quantity_exceeded'],
  ['a second upgrade', upgrade('back'), 1, 'type_mismatch'],
  ['points', pointsPackage(10), 1, 'mode_mismatch'],
  ['points in euros', pointsPackage(10, { pricing: { currency: 'EUR' } }), 1, 'currency_mismatch'],
])('a cart with an upgrade is asked for %s', (_case, topUp, quantity, reason) => {
  const lines = [{ topUp: upgrade('front'), quantity: 1 }];
  expect(validateTopUpCartAddition(lines, topUp, quantity)).toEqual({
    ok: reason === undefined,
    reason,
  });
});

test.each<[object, number, number[]]>([
  [{ amount: 150 }, 1, [150, 8, 158]],
  [{ amount: 150 }, 2, [300, 15, 315]],
  [{ amount: '48', service_fee_rate: '0.075' }, 3, [144, 11, 155]],
  [{ amount: 1.1, service_fee_rate: 0 }, 50, [55, 0, 55]],
  [{ amount: null }, 2, [0, 0, 0]],
])('%j times %d comes to %j', (pricing, quantity, figures) => {
  const totals = computeTopUpCartTotals([{ topUp: upgrade('front', { pricing }), quantity }]);
  expect([totals.subTotal, totals.serviceFee, totals.total]).toEqual(figures);
});

test('a hidden id matches a top-up whose id is a number', () => {
  const shown = excludeHiddenTopUps([upgrade(12), upgrade(13)], new Set(['12']));
  expect(shown.map(({ id }) => id)).toEqual([13]);
});
