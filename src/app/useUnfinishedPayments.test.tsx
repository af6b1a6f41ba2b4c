import { screen } from '@testing-library/react-native';
import { presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { queryClient } from '../config/queryClient';
import { QUERY_KEYS } from '../config/queryKeys';
import { STORAGE_KEYS } from '../config/storageKeys';
import { storage } from '../platform/storage';
import { apiClient } from '../services/api/apiClient';
import { payForHeldTickets } from '../services/discover/ticketPayment';
import { createPaymentSession } from '../services/payments/paymentSession';
import { payForPurchaseRight } from '../services/pricing/payForPurchaseRight';
import { stateRegistry } from '../services/session/stateRegistry';
import { loseSession, startNewSession } from '../services/session/storedSession';
import { payForTopUp } from '../services/topup/payForTopUp';
import { answerWith, type FakeAnswer, heldAnswer } from '../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../testing/fakeCms';
import { pass } from '../testing/renderRoutes';
import { MEI, renderScreen } from '../testing/renderScreen';
import { pointsPackage, upgrade } from '../testing/sampleTopUps';
import { useUnfinishedPayments } from './useUnfinishedPayments';

const payment = { paymentId: 'p', paymentIntentId: 'i', clientSecret: 'secret' };
const request = { customer: { email: '', firstName: '', lastName: '', phone: '' } };
const order = async () =>
  createPaymentSession({ payment, orderId: 'order', currency: 'HKD', amount: 180 });

const PURCHASES = {
  cart: () =>
    payForHeldTickets({
      subject: 'cart',
      purpose: { kind: 'cart', ticketTypeIds: [], holdId: 'h' },
      order,
    }),
  invitation: () => payForHeldTickets({ subject: 'i', purpose: { kind: 'invitation' }, order }),
  points: () => payForTopUp({ topUp: pointsPackage(50), quantity: 1 }, request),
  upgrade: () => payForTopUp({ topUp: upgrade('front'), quantity: 1 }, request),
  turn: () => payForPurchaseRight({ sessionId: 's', purchaseRightId: 'r', quantity: 1 }),
};

const Start = () => {
  useUnfinishedPayments();
  return null;
};

const signIn = (id: string) => storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify({ id }));

let status: string;
let statusAnswer: Promise<FakeAnswer> | undefined;

startAfresh();
beforeEach(async () => {
  await stateRegistry.clearAll();
  await storage.deleteItemAsync(STORAGE_KEYS.OPEN_CARD_PAYMENTS);
  await signIn('mei');
  jest.useFakeTimers();
  fakeCms([]);
  jest.mocked(presentEntirePaymentFlow).mockReturnValue(new Promise(() => undefined));
  [status, statusAnswer] = ['pending', undefined];
  answerWith(apiClient, ({ url }) => {
    if (/start|accept/.test(url)) {
      const pricing = { currency: 'HKD', amount: 840, orderId: 'order' };
      return { body: { success: true, data: { orderKey: 'order', payment, pricing } } };
    }
    if (url.includes('/status/') && statusAnswer) return statusAnswer;
    const right = { hasPurchaseRight: true, purchaseRight: { status } };
    return { body: { success: true, data: { status, payment: { status }, ...right } } };
  });
});
afterEach(() => jest.useRealTimers());

const startApp = (id = 'mei') => renderScreen(<Start />, { user: { ...MEI, id } });

/** The app is closed while the payment sheet is open. */
async function leaveOpen(purchase: keyof typeof PURCHASES) {
  void PURCHASES[purchase]();
  await pass();
  await stateRegistry.clearAll();
}

test.each([
  ['cart', 'succeeded', 'Tickets confirmed!'],
  ['invitation', 'succeeded', 'Payment received'],
  ['points', 'fulfilled', 'Top Up Confirmed'],
  ['points', 'fulfillment_failed', 'Points not added'],
  ['upgrade', 'fulfilled', 'Ticket Purchased!'],
] as const)('%s, %s since the app was closed: tells it once', async (purchase, becomes, title) => {
  await leaveOpen(purchase);
  const first = await startApp();
  await pass();
  expect(screen.queryByRole('button')).toBeNull();
  status = becomes;
  await pass(3000);
  expect(screen.getByText(title)).toBeOnTheScreen();

  await first.unmount();
  await stateRegistry.clearAll();
  await startApp();
  await pass();
  expect(screen.queryByText(title)).toBeNull();
});

test('a payment of a lost session is told when the same visitor has signed in again', async () => {
  const first = await startApp();
  void PURCHASES.points();
  await pass();
  await loseSession('expired');
  await first.unmount();

  status = 'fulfilled';
  startNewSession();
  await signIn('mei');
  await startApp();
  await pass(3000);
  expect(screen.getByText('Top Up Confirmed')).toBeOnTheScreen();
});

test('a late answer to a lost session leaves the payment to the next one', async () => {
  await leaveOpen('points');
  const { answer, give } = heldAnswer();
  statusAnswer = answer;
  void PURCHASES.points();
  await pass();
  statusAnswer = undefined;
  await loseSession('expired');
  startNewSession();
  await signIn('mei');
  const next = await startApp();
  await pass();
  give({ body: { data: { status: 'fulfilled' } } });
  await pass();
  await next.unmount();

  // The app is closed and started again.
  startNewSession();
  await stateRegistry.clearAll();
  status = 'fulfilled';
  await startApp();
  await pass(3000);
  expect(screen.getByText('Top Up Confirmed')).toBeOnTheScreen();
});

test('a payment whose outcome is known isn’t reported again', async () => {
  status = 'succeeded';
  jest.mocked(presentEntirePaymentFlow).mockResolvedValueOnce({ status: 'success' });
  expect(await PURCHASES.cart()).toBe('issued');
  await pass();
  await stateRegistry.clearAll();
  await startApp();
  await pass();
  expect(screen.queryByRole('button')).toBeNull();
});

test('a turn that was paid is refreshed', async () => {
  await leaveOpen('turn');
  queryClient.setQueryData(QUERY_KEYS.tickets('mei'), []);
  status = 'succeeded';
  await startApp();
  await pass();
  expect(queryClient.getQueryState(QUERY_KEYS.tickets('mei'))?.isInvalidated).toBe(true);
});

test('a turn that was paid on another phone isn’t paid again after the restart', async () => {
  await leaveOpen('turn');
  status = 'paid';
  jest.mocked(presentEntirePaymentFlow).mockClear();
  void PURCHASES.turn();
  await pass();
  expect(presentEntirePaymentFlow).not.toHaveBeenCalled();
});

test.each([
  ['a payment that has failed', 'failed', 'mei', 0],
  ['a top-up after ten minutes', 'fulfilled', 'mei', 11],
  ['another visitor’s payment', 'fulfilled', 'ken', 0],
])('says nothing of %s', async (_name, becomes, visitor, minutes) => {
  await leaveOpen('points');
  await pass(minutes * 60_000);
  status = becomes;
  await signIn(visitor);
  await startApp(visitor);
  await pass(20_000);
  expect(screen.queryByRole('button')).toBeNull();
});
