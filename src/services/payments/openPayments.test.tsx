import { presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { stateRegistry } from '../session/stateRegistry';
import { startNewSession } from '../session/storedSession';
import { findPayment, payOnce } from './openPayments';
import { createPaymentSession } from './paymentSession';

// This test only runs with the phone's files, since a browser has no payment sheet.
const sheet = jest.mocked(presentEntirePaymentFlow);

type Status = 'pending' | 'paid' | 'failed';

/**
 * A fake payment provider with its orders. A payment that the buyer has submitted is charged sooner
 * or later.
 */
let orders: { id: string; status: Status; isSent: boolean }[];
let isReadable: boolean;
const charges = () => orders.filter(({ status, isSent }) => isSent && status !== 'failed').length;

/** Sets what the buyer does in the next payment sheet. */
function inSheet(status: string, becomes: Status = 'pending') {
  sheet.mockImplementationOnce(async (session) => {
    const order = orders.find(({ id }) => id === session.clientSecret)!;
    if (status !== 'failure') Object.assign(order, { status: becomes, isSent: true });
    if (status === 'no answer') throw new Error('payment_failure');
    return { status } as never;
  });
}

async function read(paymentId: string) {
  if (!isReadable) throw new Error('No network');
  const { status } = orders.find(({ id }) => id === paymentId)!;
  return status === 'pending' ? undefined : status;
}

const pay = (subject = 'a line', quantity = 1) =>
  payOnce({
    subject,
    quantity,
    read,
    isPaid: (verdict) => verdict === 'paid',
    async order() {
      const id = `payment ${orders.length}`;
      orders.push({ id, status: 'pending', isSent: false });
      const payment = { paymentId: id, paymentIntentId: id, clientSecret: id };
      return createPaymentSession({ payment, orderId: id, currency: 'HKD', amount: 189 });
    },
    poll: (paymentId) => read(paymentId).catch(() => undefined),
  });

beforeEach(async () => {
  await stateRegistry.clearAll();
  orders = [];
  isReadable = true;
  sheet.mockReset();
  jest.spyOn(console, 'log').mockImplementation();
});

describe('after a payment without a verdict', () => {
  const again = () => pay();
  const otherLine = () => pay('another line');
  const otherQuantity = () => pay('a line', 2);
  const nextVisitor = async () => {
    startNewSession();
    await stateRegistry.clearAll();
    return pay();
  };

  test.each([
    // How the first sheet ended, what became of that payment, and what the visitor did next; then
    // the expected outcome, the number of sheets, and the number of charges.
    ['inProgress', 'paid', again, 'paid', 1, 1],
    ['cancelled', 'paid', again, 'paid', 1, 1],
    ['no answer', 'paid', again, 'paid', 1, 1],
    ['inProgress', 'failed', again, 'paid', 2, 1],
    ['inProgress', 'pending', again, 'paid', 2, 1],
    ['inProgress', 'paid', otherQuantity, 'paid', 1, 1],
    ['inProgress', 'paid', otherLine, 'paid', 2, 2],
    ['inProgress', 'paid', nextVisitor, 'paid', 2, 2],
  ] as const)('%s, then %s: %p', async (status, becomes, next, end, sheets, charged) => {
    inSheet(status);
    await pay().catch(() => undefined);
    orders[0]!.status = becomes;
    inSheet('success', 'paid');
    expect(await next()).toBe(end);
    expect([sheet.mock.calls.length, charges()]).toEqual([sheets, charged]);
  });

  test.each(['cancelled', 'failure'])(
    'a later sheet that ends with %s changes nothing',
    async (status) => {
      inSheet('inProgress');
      expect(await pay()).toBe('processing');
      isReadable = false;
      inSheet(status);
      expect(await pay()).toBe('processing');
      expect([orders.length, findPayment('a line')?.isProcessing]).toEqual([1, true]);
    },
  );

  test('a sheet that fails twice makes way for a new order', async () => {
    for (const expected of [1, 1, 2]) {
      inSheet('failure');
      expect(await pay()).toBe('aborted');
      expect(orders).toHaveLength(expected);
    }
  });

  test('a payment whose sheet has failed twice is still read before the new order', async () => {
    isReadable = false;
    inSheet('no answer');
    await expect(pay()).rejects.toThrow('payment_failure');
    inSheet('no answer');
    await expect(pay()).rejects.toThrow('payment_failure');
    isReadable = true;
    orders[0]!.status = 'paid';
    inSheet('success', 'paid');
    expect(await pay()).toBe('paid');
    expect([sheet.mock.calls.length, charges()]).toEqual([2, 1]);
  });
});
