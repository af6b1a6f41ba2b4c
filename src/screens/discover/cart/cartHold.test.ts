import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { startNewSession } from '../../../services/session/storedSession';
import { CartHold, CartLeft } from './cartHold';

const purchaseOf = (ticketPaymentIntentId: string) =>
  ({ order: { ticketPaymentIntentId } }) as DiscoverPurchase;

let hold: CartHold;
let released: string[];

beforeEach(() => {
  hold = new CartHold(purchaseOf('first'), undefined);
  released = [];
  jest
    .spyOn(discoverService, 'cancelPurchase')
    .mockImplementation(async (id) => void released.push(id));
});

test.each([
  ['paid', []],
  ['processing', []],
  [undefined, ['first']],
] as const)('left during a payment that ends as %p, it releases %j', async (payment, expected) => {
  await hold.whilePaying(async () => {
    hold.leave();
    expect(released).toEqual([]);
    if (payment !== undefined) hold.notePayment(payment);
  });
  expect(released).toEqual(expected);
});

test('a new hold that comes after the buyer has left is released, each hold once', async () => {
  jest.spyOn(discoverService, 'startPurchase').mockImplementation(async () => {
    hold.leave();
    return purchaseOf('second');
  });
  hold.notePayment('processing');
  await hold.release();
  await expect(hold.take([])).rejects.toBeInstanceOf(CartLeft);
  expect(released).toEqual(['first', 'second']);
});

test("nothing is sent in the next person's name", async () => {
  startNewSession();
  await expect(hold.take([])).rejects.toBeInstanceOf(CartLeft);
  hold.leave();
  expect(released).toEqual([]);
});
