import { storage } from '../../platform/storage';
import { clearPendingHandoffKeys } from './authData';
import { dropHandoff, type Handoff, keepHandoff, readHandoffs } from './handoffs';

beforeEach(clearPendingHandoffKeys);

it.each<[Handoff, string, string]>([
  [{ kind: 'claim', token: 'ab12' }, 'pending_claim_token', 'ab12'],
  [{ kind: 'pricingSession', sessionId: '42' }, 'pending_pricing_session_id', '42'],
  [
    { kind: 'pricingSession', sessionId: 's1', invitationId: 'i1' },
    'pending_pricing_session_id',
    '{"sessionId":"s1","invitationId":"i1"}',
  ],
  [
    { kind: 'purchaseOrder', purchaseRightId: 'p9', sessionId: 's1' },
    'pending_pricing_purchase_order',
    '{"sessionId":"s1","purchaseRightId":"p9"}',
  ],
])('keeps %j until it is dropped', async (handoff, key, stored) => {
  await keepHandoff(handoff);
  expect(await storage.getItemAsync(key)).toBe(stored);
  expect(await readHandoffs()).toEqual([handoff]);
  await dropHandoff(handoff.kind);
  expect(await readHandoffs()).toEqual([]);
});

it.each(['{"sessionId":', 'null', '{"sessionId":"s1"}'])(
  'the damaged purchase order %s costs no other hand-off',
  async (stored) => {
    const log = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    await keepHandoff({ kind: 'claim', token: 'ab12' });
    await storage.setItemAsync('pending_pricing_purchase_order', stored);

    expect(await readHandoffs()).toEqual([{ kind: 'claim', token: 'ab12' }]);
    expect(log).toHaveBeenLastCalledWith(
      '❌ [RootNavigator] Error handling pending purchase order:',
      expect.anything(),
    );
  },
);
