import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { findPayment, forgetPayment } from '../../../services/payments/openPayments';
import { startNewSession } from '../../../services/session/storedSession';
import { CartHold, CartLeft } from './cartHold';

jest.mock('../../../services/payments/openPayments');
const known = jest.mocked(findPayment);

const payment = (fields: object) => ({
  session: {} as never,
  isProcessing: false,
  failures: 0,
  since: 0,
  ...fields,
});

const purchaseOf = (ticketPaymentIntentId: string) =>
  ({ order: { ticketPaymentIntentId } }) as DiscoverPurchase;

let hold: CartHold;
let released: string[];

beforeEach(() => {
  hold = new CartHold(purchaseOf('first'), undefined);
  released = [];
  known.mockReturnValue(undefined);
  jest.mocked(forgetPayment).mockImplementation(() => void known.mockReturnValue(undefined));
  jest
    .spyOn(discoverService, 'cancelPurchase')
    .mockImplementation(async (id) => void released.push(id));
});

test.each([
  [{ paid: 'issued' }, []],
  [{ isProcessing: true }, []],
  [{}, ['first']],
])('a cart left during a payment that ends as %j releases %j', async (fields, expected) => {
  await hold.whilePaying(async () => {
    hold.leave();
    expect(released).toEqual([]);
    known.mockReturnValue(payment(fields));
  });
  expect(released).toEqual(expected);
});

test('a new hold that arrives after the buyer has left is released, each hold once', async () => {
  jest.spyOn(discoverService, 'startPurchase').mockImplementation(async () => {
    hold.leave();
    return purchaseOf('second');
  });
  known.mockReturnValue(payment({ isProcessing: true }));
  await hold.release();
  await expect(hold.take([])).rejects.toBeInstanceOf(CartLeft);
  expect(released).toEqual(['first', 'second']);
});

test('no requests are sent after a sign-out', async () => {
  startNewSession();
  await expect(hold.take([])).rejects.toBeInstanceOf(CartLeft);
  hold.leave();
  expect(released).toEqual([]);
});
