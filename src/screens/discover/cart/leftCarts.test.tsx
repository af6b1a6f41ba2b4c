import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { STORAGE_KEYS } from '../../../config/storageKeys';
import { storage } from '../../../platform/storage';
import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { isPaidOutcome } from '../../../services/discover/paymentStatus';
import { payForHeldTickets } from '../../../services/discover/ticketPayment';
import { leftPayments, restorePayments } from '../../../services/payments/openPayments';
import { presentEntirePaymentFlow } from '../../../services/payments/paymentFlow';
import { createPaymentSession } from '../../../services/payments/paymentSession';
import { stateRegistry } from '../../../services/session/stateRegistry';
import { startNewSession } from '../../../services/session/storedSession';
import { CartHold } from './cartHold';
import { confirmLate } from './cartPayment';
import { finishLeftCart, isNewPurchase } from './leftCarts';

/**
 * Goes through the ways in which a buyer can leave a cart whose payment is unclear, and then want
 * the same tickets again.
 */

jest.mock('../../../components/dialogs/AppAlert');
jest.mock('../../../services/payments/paymentFlow');

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const CART = [{ ticketTypeId: 'A', quantity: 1 }];
const PAYMENT = { paymentId: 'p', paymentIntentId: 'i', clientSecret: 'secret' };

/** The times are counted from the end of the payment sheet. */
const STORIES = {
  sheet: ['success', 'inProgress', 'cancelled'],
  becomes: ['succeeded', 'failed'],
  settledAfter: [SECOND, 50 * SECOND, 5 * MINUTE, Infinity],
  leavesAfter: [SECOND, 90 * SECOND],
  restartsAfter: [[], [3 * SECOND], [100 * SECOND], [100 * SECOND, 8 * MINUTE]],
  returnsAfter: [2 * MINUTE, 9 * MINUTE, 12 * MINUTE],
  /** Until then, the status can't be read. */
  silentUntil: [0, 3 * MINUTE],
  /** How often the status can be read once the buyer is back. Then the network fails. */
  readsAfterReturn: [Infinity, 1],
} as const;

type Story = { [Aspect in keyof typeof STORIES]: (typeof STORIES)[Aspect][number] };

const allStories = () =>
  Object.entries(STORIES).reduce<object[]>(
    (stories, [aspect, values]) =>
      stories.flatMap((story) => values.map((value) => ({ ...story, [aspect]: value }))),
    [{}],
  ) as Story[];

let story: Story;
let status: string;
let ticketStatus: string;
let readsLeft: number;

beforeEach(async () => {
  jest.useFakeTimers();
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
  for (const method of ['log', 'warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation();
  }
  jest
    .mocked(presentEntirePaymentFlow)
    .mockImplementation(async () => ({ status: story.sheet, source: 'sdk' }));
  jest.spyOn(discoverService, 'getPaymentStatus').mockImplementation(async () => {
    if (Date.now() < story.silentUntil || readsLeft === 0) throw new Error('No network');
    readsLeft -= 1;
    return { status, ticketStatus };
  });
  jest.spyOn(discoverService, 'cancelPurchase').mockImplementation(async () => {
    if (status === 'pending') status = 'cancelled';
  });
});
afterEach(() => jest.useRealTimers());

async function restart() {
  // This also ends the work of the former session, as if the app had been closed.
  startNewSession();
  await stateRegistry.clearAll();
  await restorePayments();
  for (const payment of leftPayments()) void finishLeftCart(payment);
}

/** Opens a cart and pays. Returns the hold, and how the cart itself has told of a success. */
function payInCart() {
  const order = { ticketPaymentIntentId: 'h', items: CART } as DiscoverPurchase['order'];
  const hold = new CartHold({ payment: PAYMENT, orderKey: '', order } as DiscoverPurchase, {});
  const shown = jest.fn();
  void hold.whilePaying(async () => {
    const end = await payForHeldTickets({
      subject: hold.subject,
      purpose: { kind: 'cart', ticketTypeIds: hold.ticketTypeIds, holdId: 'h' },
      begun: createPaymentSession({ payment: PAYMENT, orderId: '', currency: '', amount: 1 }),
      order: () => Promise.reject(new Error('A second order')),
    });
    if (!isPaidOutcome(end) || hold.isAbandoned) return;
    shown();
    hold.noteSale();
  });
  return { hold, shown };
}

async function startAnew() {
  jest.setSystemTime(0);
  [status, ticketStatus, readsLeft] = ['pending', 'issued', Infinity];
  jest.mocked(showAppAlert).mockReset();
  await storage.deleteItemAsync(STORAGE_KEYS.OPEN_CARD_PAYMENTS);
  await restart();
}

/** How many alerts have told an outcome. */
const countAlerts = () =>
  jest.mocked(showAppAlert).mock.calls.filter(([title]) => title !== 'Still processing').length;

/** Returns what went wrong. */
async function findFault(): Promise<string | undefined> {
  await startAnew();
  const { hold, shown } = payInCart();
  const events = [
    { at: story.leavesAfter, happen: () => hold.isBuyerPresent && hold.leave() },
    { at: story.settledAfter, happen: () => status === 'pending' && (status = story.becomes) },
    ...story.restartsAfter.map((at) => ({ at, happen: restart })),
  ];
  for (const { at, happen } of events.sort((one, other) => one.at - other.at)) {
    if (at > story.returnsAfter) break;
    await jest.advanceTimersByTimeAsync(at - Date.now());
    await happen();
  }
  await jest.advanceTimersByTimeAsync(story.returnsAfter - Date.now());

  const tellings = () => shown.mock.calls.length + countAlerts();
  const wasTold = tellings() > 0;
  readsLeft = story.readsAfterReturn;
  const isNew = isNewPurchase(CART);
  await jest.advanceTimersByTimeAsync(40 * SECOND);
  const isSold = await isNew;

  if (Date.now() < story.silentUntil) return isSold ? 'sold without asking' : undefined;
  if (tellings() !== Number(status === 'succeeded')) return `told ${tellings()} times`;
  if (status === 'succeeded') return isSold === wasTold ? undefined : 'paid, and sold again';
  // After a closed sheet, a pending payment reads as unpaid, and its tickets are released.
  if (status === 'pending' && story.sheet === 'cancelled') return 'the tickets are still held';
  const mustWait = status === 'pending' && story.returnsAfter < 10 * MINUTE;
  return isSold === mustWait ? `${status}, but sold: ${isSold}` : undefined;
}

test('no story of a left cart ends with a second charge, or without a word', async () => {
  const faults: string[] = [];
  for (story of allStories()) {
    const fault = await findFault();
    if (fault !== undefined) faults.push(`${fault}: ${JSON.stringify(story)}`);
  }
  expect([faults.length, faults.slice(0, 20)]).toEqual([0, []]);
});

test.each<[string, (hold: CartHold) => unknown]>([
  ['Pay was pressed again', () => payInCart()],
  ['the hold has expired', (hold) => confirmLate({ hold, setActivity: jest.fn() } as never)],
])('%s, and the app is closed while the tickets are issued', async (_when, ask) => {
  story = { ...allStories()[0]!, sheet: 'inProgress' };
  await startAnew();
  const { hold } = payInCart();
  await jest.advanceTimersByTimeAsync(30 * SECOND);
  [status, ticketStatus] = ['succeeded', 'pending'];
  void ask(hold);
  await jest.advanceTimersByTimeAsync(3 * SECOND);
  expect(countAlerts()).toBe(0);

  ticketStatus = 'issued';
  for (let start = 0; start < 2; start += 1) {
    await restart();
    await jest.advanceTimersByTimeAsync(5 * SECOND);
    expect(countAlerts()).toBe(1);
  }
});
