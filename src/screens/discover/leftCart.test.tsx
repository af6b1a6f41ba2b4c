import { StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { focusManager } from '@tanstack/react-query';
import { act, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import { navigationRef } from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { presentEntirePaymentFlow } from '../../services/payments/paymentFlow';
import { stateRegistry } from '../../services/session/stateRegistry';
import { answerWith } from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../testing/fakeCms';
import { pass, press, renderRoutes } from '../../testing/renderRoutes';
import { DiscoverCartScreen } from './DiscoverCartScreen';
import { DiscoverDetailScreen } from './DiscoverDetailScreen';
import { DiscoverSuccessScreen } from './DiscoverSuccessScreen';

jest.mock('../../services/payments/paymentFlow');

const item = { _id: 'e', eventId: '1', ticketTypeIds: ['A', 'B'], canPurchase: true };
const Stack = createNativeStackNavigator();
const Main = () => (
  <Stack.Navigator>
    <Stack.Screen
      name="DiscoverDetail"
      component={DiscoverDetailScreen as ComponentType}
      initialParams={{ item }}
    />
    <Stack.Screen name="DiscoverCart" component={DiscoverCartScreen as ComponentType} />
    <Stack.Screen name="DiscoverSuccess" component={DiscoverSuccessScreen as ComponentType} />
  </Stack.Navigator>
);

const MINUTE = 60_000;

let status: string;
let ticketStatus: string | undefined;
let holds: number;
let isReadable: boolean;

function hold({ cart }: { cart: object[] }) {
  holds += 1;
  return {
    payment: { paymentId: `p${holds}`, paymentIntentId: 'i', clientSecret: 'secret' },
    order: { items: cart, totalAmount: 180, ticketPaymentIntentId: `h${holds}` },
  };
}

startAfresh();
beforeEach(async () => {
  await stateRegistry.clearAll();
  jest.useFakeTimers();
  fakeCms([]);
  [status, ticketStatus, holds, isReadable] = ['pending', undefined, 0, true];
  jest.mocked(presentEntirePaymentFlow).mockResolvedValue({ status: 'inProgress', source: 'sdk' });
  answerWith(apiClient, ({ url, body }) => {
    if (url.includes('/event-slots/')) {
      const ticketTypes = ['A', 'B'].map((id) => ({ id, name: id, available: true, price: 180 }));
      return { body: { data: { ticketTypes } } };
    }
    if (url.endsWith('/start-purchase')) return { body: { data: hold(body as never) } };
    if (url.includes('/status/') && !isReadable) return new Promise(() => undefined);
    return { body: { success: true, data: { status, ticketStatus } } };
  });
});
afterEach(() => jest.useRealTimers());

/** Pays, is told that the payment is still processing, and goes back to the selection. */
async function leaveUnclearCart() {
  await renderRoutes({}, { Main });
  await press('Add to Cart: A');
  await press('Checkout');
  await press('Pay Now');
  await pass(17_000);
  await press('OK');
  await act(() => navigationRef.goBack());
  await pass();
}

test('the last tickets don’t read as sold out to the buyer who holds them', async () => {
  await renderRoutes({}, { Main });
  await press('Add to Cart: A');
  await press('Checkout');
  answerWith(apiClient, () => ({ body: { data: { ticketTypes: [{ id: 'A', name: 'A' }] } } }));
  jest.setSystemTime(Date.now() + MINUTE);
  await act(async () => focusManager.onFocus());
  await act(() => navigationRef.goBack());
  await pass();
  expect(screen.queryAllByText(/sold out/i)).toEqual([]);
});

test('a payment that succeeds soon is told, and its tickets leave the selection', async () => {
  await leaveUnclearCart();
  status = 'succeeded';
  await pass(3000);
  await press('OK');
  expect(screen.queryByText('Tickets confirmed!')).toBeNull();
  expect(screen.getByRole('button', { name: 'Add to Cart: A' })).toBeOnTheScreen();

  await press('Add to Cart: A');
  await press('Checkout');
  expect(holds).toBe(2);
});

test('tickets that were paid in the cart have left the selection too', async () => {
  await renderRoutes({}, { Main });
  await press('Add to Cart: A');
  await press('Checkout');
  status = 'succeeded';
  await press('Pay Now');
  expect(screen.getByText('Tickets confirmed!')).toBeOnTheScreen();
  await act(() => navigationRef.dispatch(StackActions.popTo('DiscoverDetail')));
  expect(screen.getByRole('button', { name: 'Add to Cart: A' })).toBeOnTheScreen();
});

test('a cart that is left during the poll blocks Checkout until its success is told', async () => {
  jest.mocked(presentEntirePaymentFlow).mockResolvedValue({ status: 'success', source: 'sdk' });
  await renderRoutes({}, { Main });
  await press('Add to Cart: A');
  await press('Checkout');
  await press('Pay Now');
  await act(() => navigationRef.goBack());
  await press('Checkout');
  expect(screen.getByText('Still processing')).toBeOnTheScreen();
  await press('OK');

  [status, ticketStatus] = ['succeeded', 'pending'];
  await pass(3000);
  await press('Checkout');
  expect(holds).toBe(1);
  ticketStatus = 'issued';
  await pass(3000);
  await press('OK');
  expect(screen.queryByRole('button', { name: 'OK' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Add to Cart: A' })).toBeOnTheScreen();
});

test('a cart that is left before the sheet has opened stops nobody', async () => {
  await renderRoutes({}, { Main });
  await press('Add to Cart: A');
  await press('Checkout');
  isReadable = false;
  await press('Pay Now');
  await act(() => navigationRef.goBack());
  await press('Checkout');
  await pass(9000);
  expect(screen.queryByText('Still processing')).toBeNull();
  expect(holds).toBe(2);
});

test('tickets whose payment was returned can be bought again at once', async () => {
  await leaveUnclearCart();
  await pass(MINUTE);
  [status, ticketStatus] = ['succeeded', 'unknown'];
  await press('Checkout');
  await pass(20_000);
  expect(holds).toBe(2);
});

test.each([
  ['the same', 1, 'succeeded', 'Tickets confirmed!', 1],
  ['the same', 1, 'failed', null, 2],
  ['the same', 9, 'pending', 'Still processing', 1],
  ['the same', 11, 'pending', null, 2],
  ['the same', 11, 'succeeded', 'Tickets confirmed!', 1],
  ['other', 1, 'pending', null, 2],
])('who wants %s tickets after %i minutes, with the payment %s, reads %p', async (...story) => {
  const [tickets, minutes, becomes, words, expected] = story;
  await leaveUnclearCart();
  await pass(minutes * MINUTE);
  status = becomes;
  if (tickets === 'other') {
    await press('Decrease quantity');
    await press('Add to Cart: B');
  }
  await press('Checkout');
  if (words !== null) expect(screen.getByText(words)).toBeOnTheScreen();
  expect(holds).toBe(expected);
});
