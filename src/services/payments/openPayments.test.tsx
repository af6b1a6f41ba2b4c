import { onlineManager } from '@tanstack/react-query';
import { presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { upgrade } from '../../testing/sampleTopUps';
import { payForInvite } from '../bookings/payForInvite';
import { rsvpService } from '../bookings/rsvpPaymentService';
import { discoverService } from '../discover/discoverService';
import { isPaidOutcome } from '../discover/paymentStatus';
import { payForPurchaseRight } from '../pricing/payForPurchaseRight';
import { pricingService } from '../pricing/pricingService';
import { stateRegistry } from '../session/stateRegistry';
import { deleteOpenPayments } from '../session/visitorData';
import { payForTopUp } from '../topup/payForTopUp';
import { topUpService } from '../topup/topUpService';

/**
 * Goes through the orders of events while a buyer presses Pay up to three times, with a simulated
 * payment provider and back end. This test only runs with the phone's files, since a browser has no
 * payment sheet.
 */

/** A payment as the provider knows it. */
interface Payment {
  terms: string;
  status: 'pending' | 'paid' | 'failed';
  /** If the buyer has paid: the number of pauses until the charge is made. */
  chargedIn?: number;
  /** The sheet has said that the buyer has paid. */
  isConfirmed?: true;
  /** If its sheet never works: how often it has been opened. */
  breakdowns?: number;
  /** When the hold of its tickets ends, and with it an unpaid payment. */
  heldUntil?: number;
  /** The buyer's tickets were given up although they have paid. */
  hasLostTickets?: true;
}

let payments: Payment[];
let isReadable: boolean;

const some = (fields: Partial<Payment>) =>
  payments.some((payment) =>
    Object.entries(fields).every(([name, value]) => payment[name as keyof Payment] === value),
  );
const countCharges = () =>
  payments.filter(
    ({ status, chargedIn }) =>
      status === 'paid' || (status === 'pending' && chargedIn !== undefined),
  ).length;

function order(terms: string) {
  payments.push({ terms, status: 'pending' });
  const id = String(payments.length - 1);
  return { paymentId: id, paymentIntentId: id, clientSecret: id };
}

async function read(paymentId: string) {
  if (!isReadable) throw new Error('No network');
  const payment = payments[Number(paymentId)]!;
  const isUnpaid = payment.status === 'pending' && payment.chargedIn === undefined;
  if (isUnpaid && Date.now() > (payment.heldUntil ?? Infinity)) payment.status = 'failed';
  return payment.status;
}

function makeCharges() {
  for (const payment of payments) {
    if (payment.status !== 'pending' || payment.chargedIn === undefined) continue;
    payment.chargedIn -= 1;
    if (payment.chargedIn === 0) payment.status = 'paid';
  }
}

/** The sheet has no result, since the app was closed. */
const CLOSED = 'closed';

/** What can happen in a payment sheet, and its result. On Android, it throws after every failure. */
const SHEETS: Record<string, [result: string | Error, changes?: Partial<Payment>]> = {
  pays: ['success', { status: 'paid' }],
  'pays, charged later': ['inProgress', { chargedIn: 3, isConfirmed: true }],
  'is declined': ['success', { status: 'failed' }],
  'leaves the wallet app': ['inProgress'],
  closes: ['cancelled'],
  'pays in a wallet app and closes': ['cancelled', { chargedIn: 2 }],
  'gets an error': [new Error('payment_failure')],
  'gets an error, charged': [new Error('payment_failure'), { status: 'paid' }],
  'gets an error, charged later': [new Error('payment_failure'), { chargedIn: 1 }],
  'can never pay': [new Error('payment_failure'), { breakdowns: 0 }],
  'closes the app': [CLOSED],
  'pays and closes the app': [CLOSED, { chargedIn: 1 }],
};

const customer = { email: 'mei@festival.example', firstName: 'Mei', lastName: 'Lam', phone: '' };

const CARD_RULE = { conditionId: 'card', type: 'card_bin', checkpoints: ['precheck'] };
const TOP_UP = upgrade('front', { conditions: [CARD_RULE] });

/** The terms are the digits of a card or a quantity. */
const FLOWS = {
  'a top-up': async (terms: string) => {
    const request = { customer, originTicketGuid: 'ticket', conditionInputs: { card: terms } };
    return (await payForTopUp({ topUp: TOP_UP, quantity: 1 }, request)).end;
  },
  'a purchase right': (terms: string) =>
    payForPurchaseRight({ sessionId: 's', purchaseRightId: 'r', quantity: Number(terms) }),
  'an invitation': async (terms: string) => {
    const purchase = { conditionInputs: {}, cardsOnly: false, quantity: Number(terms) };
    const end = await payForInvite({ inviteId: 'i', ...purchase });
    if (end === 'in_progress') return 'processing';
    return isPaidOutcome(end) ? 'paid' : end;
  },
};

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei"}');
  for (const method of ['log', 'warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation();
  }
  jest.spyOn(topUpService, 'startTopUp').mockImplementation(async ({ conditionInputs }) => ({
    orderKey: 'order',
    payment: order(conditionInputs!.card!),
    topup: {},
  }));
  jest.spyOn(topUpService, 'getPaymentOutcome').mockImplementation(async (id) => {
    const status = await read(id);
    if (status === 'pending') return undefined;
    return status === 'paid' ? 'fulfilled' : 'payment_failed';
  });
  jest.spyOn(pricingService, 'acceptPurchaseRight').mockImplementation(async (_id, quantity) => {
    // This ends the payment that was begun before.
    for (const former of payments) if (former.status === 'pending') former.status = 'failed';
    const pricing = { currency: 'HKD', amount: 840, orderId: 'order' };
    return { payment: order(String(quantity)), pricing };
  });
  jest.spyOn(pricingService, 'getPurchaseRight').mockResolvedValue(null);
  jest.spyOn(pricingService, 'getPaymentVerdict').mockImplementation(async (_right, id) => {
    const status = await read(id);
    return status === 'pending' ? undefined : status;
  });
  jest.spyOn(rsvpService, 'startInviteCheckout').mockImplementation(async (_id, _inputs, given) => {
    if (some({ status: 'pending' })) throw new Error('INVITE_PAYMENT_IN_PROGRESS');
    const payment = order(String(given!.quantity));
    payments.at(-1)!.heldUntil = Date.now() + 10 * 60_000;
    return {
      payment,
      orderKey: 'order',
      order: { currency: 'HKD', totalAmount: 300 },
      hold: { ticketPaymentIntentId: payment.paymentId },
    };
  });
  jest.spyOn(discoverService, 'getPaymentStatus').mockImplementation(async (id) => ({
    status: await read(id),
  }));
  jest.spyOn(discoverService, 'cancelPurchase').mockImplementation(async (id) => {
    const payment = payments[Number(id)]!;
    if (payment.status === 'failed') return;
    if (payment.status === 'paid' || payment.isConfirmed) payment.hasLostTickets = true;
    else payment.status = 'failed';
  });
});
afterEach(() => jest.useRealTimers());

/** Runs the timers until the payment has ended. */
async function endOf(payment: Promise<string>, isClosed: () => boolean): Promise<string> {
  let end: string | undefined;
  payment.then(
    (told) => (end = told),
    () => (end = 'error'),
  );
  for (;;) {
    await new Promise((resolve) => setImmediate(resolve));
    if (isClosed()) return CLOSED;
    if (end !== undefined) return end;
    jest.advanceTimersToNextTimer();
  }
}

interface Press {
  terms: string;
  sheet: string;
  /** Whether the status can be read before and after the sheet. */
  reads: readonly [before: boolean, after: boolean];
  /** The phone says that it has no network. */
  isOffline?: boolean;
}

/** Presses Pay. Returns what the buyer was told, and the payment whose sheet was opened. */
async function press(
  pay: (terms: string) => Promise<string>,
  { terms, sheet, reads, isOffline = false }: Press,
) {
  let opened: Payment | undefined;
  let isClosed = false;
  onlineManager.setOnline(!isOffline);
  isReadable = reads[0];
  jest.mocked(presentEntirePaymentFlow).mockImplementation(async ({ clientSecret }) => {
    isReadable = reads[1];
    opened = payments[Number(clientSecret)]!;
    // The provider accepts nothing more for a payment that has ended.
    let [result, changes] = SHEETS[sheet]!;
    if (opened.status !== 'pending' || opened.breakdowns !== undefined) {
      [result, changes] = [new Error('payment_failure'), undefined];
    }
    Object.assign(opened, changes);
    if (opened.breakdowns !== undefined) opened.breakdowns += 1;
    if (result instanceof Error) throw result;
    isClosed = result === CLOSED;
    if (isClosed) return new Promise(() => undefined);
    return { status: result } as never;
  });
  return { told: await endOf(pay(terms), () => isClosed), opened };
}

/**
 * Lets a buyer press Pay until they are told that they have paid. If nothing was charged, they try
 * once more, which must succeed. Returns what went wrong.
 */
async function findFault(pay: (terms: string) => Promise<string>, presses: Press[]) {
  payments = [];
  let last = { told: CLOSED, terms: '' };
  /** The buyer may be told that the payment is still processing. */
  let isUnclear = false;
  await deleteOpenPayments();
  const retry: Press = { ...presses.at(-1)!, reads: [true, true] };
  for (const now of [...presses, retry]) {
    if (now === retry && countCharges() > 0) return undefined;
    if (now === retry && last.told === 'processing') jest.setSystemTime(Date.now() + 11 * 60_000);
    makeCharges();
    if (last.told === CLOSED || last.terms !== now.terms) {
      // The app is restarted: that takes time, and only the stored payments are left.
      makeCharges();
      await stateRegistry.clearAll();
    }
    const wasUnpaid = last.told !== 'processing' && last.told !== CLOSED;
    const { told, opened } = await press(pay, now);
    last = { told, terms: now.terms };
    const isCharged = some({ status: 'paid' });

    if (countCharges() > 1) return 'charged twice';
    if (some({ hasLostTickets: true })) return 'charged for nothing';
    if (opened && opened.terms !== now.terms) return 'paid for something else';
    if (['fulfilled', 'paid'].includes(told)) {
      return isCharged ? undefined : 'told of a charge that wasn’t made';
    }
    // Without a network, nobody knows of a charge that was made since the last read.
    if (told === CLOSED || (now.isOffline && wasUnpaid)) continue;
    const isOnItsWay = some({ status: 'pending', isConfirmed: true });
    if (told !== 'processing' && (isCharged || isOnItsWay)) return `charged, but told “${told}”`;
    isUnclear ||= now.reads.includes(false) || SHEETS[now.sheet]![0] === 'inProgress';
    if (told === 'processing' && !isUnclear) return 'told of a charge that isn’t coming';
  }
  return 'can’t pay';
}

const YES_AND_NO = [true, false];

/** All that can happen at one press. */
const anyPress = (readableBefore: boolean[]) =>
  Object.keys(SHEETS).flatMap((sheet) =>
    readableBefore.flatMap((before) =>
      YES_AND_NO.map((after) => ({ sheet, reads: [before, after] as const })),
    ),
  );

const OFFLINE: Omit<Press, 'terms'> = { sheet: 'pays', reads: [false, true], isOffline: true };

/** The terms of each press. The buyer can restart the app once, and then changes them. */
const TERMS = ['111', '122', '112'];

function* threePresses(): Generator<Press[]> {
  for (const first of anyPress([true])) {
    for (const second of [...anyPress(YES_AND_NO), OFFLINE]) {
      for (const before of YES_AND_NO) {
        const third = { sheet: 'pays', reads: [before, true] as const };
        for (const terms of TERMS) {
          yield [first, second, third].map((now, place) => ({ ...now, terms: terms[place]! }));
        }
      }
    }
  }
}

test.each(Object.entries(FLOWS))('%s', async (_name, pay) => {
  const faults: string[] = [];
  for (const presses of threePresses()) {
    const fault = await findFault(pay, presses);
    if (fault !== undefined) faults.push(`${fault}: ${JSON.stringify(presses)}`);
  }
  expect([faults.length, faults.slice(0, 20)]).toEqual([0, []]);
});
