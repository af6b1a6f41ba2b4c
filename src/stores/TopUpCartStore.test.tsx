import { act, renderHook } from '@testing-library/react-native';

import { stateRegistry } from '../services/session/stateRegistry';
import { pointsPackage, upgrade } from '../testing/sampleTopUps';
import { TopUpCartProvider, useTopUpCart } from './TopUpCartStore';

async function cartWithFiveUpgrades() {
  const { result } = await renderHook(useTopUpCart, { wrapper: TopUpCartProvider });
  await act(() => {
    result.current.chooseTicket('ticket');
    result.current.addToCart(upgrade('front'), 5);
    result.current.setConditionInputs({ card: '41111111' });
  });
  return result;
}

test('an addition is judged by the cart as it stands, drawn or not', async () => {
  const { result } = await renderHook(useTopUpCart, { wrapper: TopUpCartProvider });
  const { addToCart } = result.current;
  await act(() => {
    addToCart(upgrade('front'));
    addToCart(upgrade('front'), 3);
    expect(addToCart(upgrade('back'))).toEqual({ ok: false, reason: 'type_mismatch' });
  });
  expect(result.current).toMatchObject({ cartItems: [{ quantity: 3 }], totalAmount: 450 });
});

test('lowering goes down to a limit that has fallen, and then to nothing', async () => {
  const cart = await cartWithFiveUpgrades();
  const scarce = upgrade('front', { per_origin_ticket: { ticket: { remaining: 2 } } });
  await act(() => {
    expect([1, 2, 3].map(() => cart.current.lowerQuantity(scarce))).toEqual([2, 1, 0]);
  });
  expect(cart.current.cartItems).toEqual([]);
});

test('turning to points drops the upgrade with its card, and keeps points', async () => {
  const cart = await cartWithFiveUpgrades();
  await act(() => cart.current.prepareFor(true));
  expect(cart.current).toMatchObject({ cartItems: [], originTicketGuid: null });
  expect(cart.current.conditionInputs).toEqual({});

  await act(() => {
    cart.current.addToCart(pointsPackage(10));
    cart.current.prepareFor(true);
  });
  expect(cart.current.cartItems).toHaveLength(1);
});

test('nothing is left for the next visitor', async () => {
  const cart = await cartWithFiveUpgrades();
  await act(() => stateRegistry.clearAll());
  const { cartItems, originTicketGuid, selectedTicketGuid, conditionInputs } = cart.current;
  expect([cartItems, originTicketGuid, selectedTicketGuid, conditionInputs]).toEqual([
    [],
    null,
    null,
    {},
  ]);
});
