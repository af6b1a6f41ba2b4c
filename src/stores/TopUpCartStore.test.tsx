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

test('checks an addition against the latest cart, even before it is rendered', async () => {
  const { result } = await renderHook(useTopUpCart, { wrapper: TopUpCartProvider });
  const { addToCart } = result.current;
  await act(() => {
    addToCart(upgrade('front'));
    addToCart(upgrade('front'), 3);
    expect(addToCart(upgrade('back'))).toEqual({ ok: false, reason: 'type_mismatch' });
  });
  expect(result.current).toMatchObject({ cartItems: [{ quantity: 3 }], totalAmount: 450 });
});

test('lowering the quantity first goes to a reduced limit, and then to zero', async () => {
  const cart = await cartWithFiveUpgrades();
  const scarce = upgrade('front', { per_origin_ticket: { ticket: { remaining: 2 } } });
  await act(() => {
    expect([1, 2, 3].map(() => cart.current.lowerQuantity(scarce))).toEqual([2, 1, 0]);
  });
  expect(cart.current.cartItems).toEqual([]);
});

test('switching to points removes an upgrade and the card’s digits, but keeps points', async () => {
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

test('a sign-out empties the cart', async () => {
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
