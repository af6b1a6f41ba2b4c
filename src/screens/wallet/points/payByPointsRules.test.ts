import { normalizeWalletCard } from '../../../services/wallet/pointsCards';
import { obstacleTo, type PayableCard } from './payByPointsRules';

const EMPTIED = { cached_balance: 0, spendable: false, unsettledAmounts: [4000] };

test.each<[string, Partial<PayableCard>, number, ReturnType<typeof obstacleTo>]>([
  ['its exact balance', {}, 4000, undefined],
  ['more than its balance', {}, 6000, 'insufficient'],
  ['what it holds, before it opens', { spendable: false }, 2000, 'notActive'],
  ['an unsettled amount again, though it is empty now', EMPTIED, 4000, undefined],
  ['another amount, when it is empty now', EMPTIED, 2000, 'insufficient'],
])('a card pays %s', (_case, fields, amount, obstacle) => {
  const card = normalizeWalletCard({ voucher_id: 'card', cached_balance: 4000 });
  expect(obstacleTo({ ...card, unsettledAmounts: [], ...fields }, amount)).toBe(obstacle);
});
