import {
  computeTopUpServiceFee,
  formatServiceFeePercent,
  getPointsPackageAmount,
  normalizeTopUpTags,
} from './topUpFees';

test.each([
  [50, null, 3, '5%'],
  [100, '0.145', 14, '14.5%'],
  [100, 0.07, 7, '7%'],
  [100, '8%', 5, '5%'],
  [100, '', 0, '0%'],
  [-100, 0.0333, 0, '3.3%'],
])('on %p a rate of %p is a fee of %p, called %p', (amount, rate, fee, label) => {
  expect([computeTopUpServiceFee(amount, rate), formatServiceFeePercent(rate)]).toEqual([
    fee,
    label,
  ]);
});

test.each([
  [{ grants: [{ kind: 'ticket' }, { kind: 'monetary', template_id: 'tavo-50' }] }, 1000],
  [{ grants: [{ kind: 'monetary' }], cmsName: '200 to spend', display: '7' }, 200],
  [{ display: 'Tokens' }, null],
])('%j is worth %p', (topUp, amount) => {
  expect(getPointsPackageAmount(topUp)).toBe(amount);
});

test('tags come out flat, whatever they lack', () => {
  expect(normalizeTopUpTags([{ text: 'VIP', fontColor: { hex: '#111' } }])).toEqual([
    { _id: '', text: 'VIP', fontColor: '#111', backgroundColor: '' },
  ]);
  expect(normalizeTopUpTags(null)).toEqual([]);
});
