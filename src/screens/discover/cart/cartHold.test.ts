import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import {
  findPayment,
  forgetPayment,
  type OpenPayment,
  readOpenPayment,
} from '../../../services/payments/openPayments';
import { startNewSession } from '../../../services/session/storedSession';
import { CartHold, CartLeft } from './cartHold';

jest.mock('../../../services/payments/openPayments');
const status = jest.mocked(readOpenPayment<string>);

const purchaseOf = (ticketPaymentIntentId: string) =>
  ({ order: { ticketPaymentIntentId } }) as DiscoverPurchase;
const settled = () => new Promise((resolve) => setTimeout(resolve));

let hold: CartHold;
let released: string[];

beforeEach(() => {
  hold = new CartHold(purchaseOf('first'), undefined);
  released = [];
  status.mockReset().mockResolvedValue(undefined);
  jest.mocked(forgetPayment).mockImplementation(() => void status.mockResolvedValue(undefined));
  jest
    .spyOn(discoverService, 'cancelPurchase')
    .mockImplementation(async (id) => void released.push(id));
});

test.each([
  ['paid', []],
  ['processing', []],
  ['declined', ['first']],
  [undefined, ['first']],
])('a cart left during a payment that ends as %s releases %j', async (end, expected) => {
  await hold.whilePaying(async () => {
    hold.leave();
    await settled();
    expect(released).toEqual([]);
    status.mockResolvedValue(end);
  });
  await settled();
  expect(released).toEqual(expected);
});

test.each([
  ['the payment fails', ['first'], undefined],
  ['the payment succeeds', [], 'paid'],
  ['the buyer signs out', [], undefined],
])('after the cart was left, %s: releases %j', async (what, expected, end) => {
  jest.mocked(findPayment).mockReturnValueOnce({ subject: hold.subject } as OpenPayment);
  status.mockResolvedValueOnce('processing').mockImplementationOnce(async () => {
    if (what === 'the buyer signs out') startNewSession();
    return end;
  });
  hold.leave();
  await settled();
  expect(released).toEqual(expected);
});

test('a new hold that arrives after the buyer has left is released, each hold once', async () => {
  jest.spyOn(discoverService, 'startPurchase').mockImplementation(async () => {
    hold.leave();
    return purchaseOf('second');
  });
  status.mockResolvedValue('processing');
  await hold.release();
  await expect(hold.take([])).rejects.toBeInstanceOf(CartLeft);
  await settled();
  expect(released).toEqual(['first', 'second']);
});

test('no requests are sent after a sign-out', async () => {
  startNewSession();
  await expect(hold.take([])).rejects.toBeInstanceOf(CartLeft);
  hold.leave();
  await settled();
  expect([released, status.mock.calls]).toEqual([[], []]);
});
