/*
 * Checks that a top-up payment still ends properly when the visitor has left the checkout and
 * changed the cart in the meantime. The payment service is mocked with a promise that the test
 * resolves by hand, so everything before that happens while the payment is pending.
 */
import { act, screen } from '@testing-library/react-native';
import { type PropsWithChildren, useEffect } from 'react';

import { navigationRef } from '../../routing/navigationRef';
import { payForTopUp, type TopUpPayment } from '../../services/topup/payForTopUp';
import { TopUpCartProvider, useTopUpCart } from '../../stores/TopUpCartStore';
import { startAfresh } from '../../testing/fakeCms';
import { openRoutes, press, renderRoutes } from '../../testing/renderRoutes';
import { upgrade } from '../../testing/sampleTopUps';
import { TopUpCheckoutScreen } from './TopUpCheckoutScreen';
import { TopUpSuccessScreen } from './TopUpSuccessScreen';

jest.mock('../../services/topup/payForTopUp');

const screens = {
  TopUpCheckout: { getComponent: () => TopUpCheckoutScreen },
  TopUpSuccess: { getComponent: () => TopUpSuccessScreen },
};

/**
 * Set by an effect after every render of `Cart`, so the test can read and change the current cart
 * from outside React.
 */
let cart: ReturnType<typeof useTopUpCart>;
function Cart({ children }: PropsWithChildren) {
  const shown = useTopUpCart();
  useEffect(() => void (cart = shown));
  return children;
}

startAfresh();
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Takes away the very line that is being paid for; the other upgrade must survive the payment
 * untouched.
 */
const exchange = () => {
  cart.removeFromCart('front');
  cart.addToCart(upgrade('back'));
};
/**
 * Of the 3 then in the cart, 1 has been paid for, so 2 must be left.
 */
const raise = () => cart.addToCart(upgrade('front'), 3);

test.each([
  [exchange, { topUp: { id: 'back' }, quantity: 1 }],
  [raise, { topUp: { id: 'front' }, quantity: 2 }],
])(
  'a visitor who leaves during a payment sees its outcome, and keeps what they added since (%p)',
  async (change, left) => {
    // Replaced by the promise's own `resolve` in the next statement.
    let end = (_payment: TopUpPayment) => {};
    jest.mocked(payForTopUp).mockReturnValue(new Promise((resolve) => (end = resolve)));
    const providers = [TopUpCartProvider, Cart];
    await renderRoutes(screens, { name: 'TopUpCheckout' }, { providers });
    await act(() => {
      cart.chooseTicket('ticket');
      cart.addToCart(upgrade('front'));
    });
    await press('Pay Now');

    await act(() => {
      navigationRef.goBack();
      change();
    });
    await act(async () => end({ end: 'fulfilled', quantity: 1 }));
    expect(screen.getByText('Ticket Purchased!')).toBeOnTheScreen();
    expect([openRoutes(), cart.isPaying]).toEqual([[], false]);
    expect(cart.cartItems).toMatchObject([left]);
  },
);
