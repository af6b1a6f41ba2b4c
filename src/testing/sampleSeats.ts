import { readPurchase } from '../services/discover/discoverPurchase';

/** The seat of a held ticket, named "row-number"; without a name it is pending. */
export function heldSeat(objectId?: string, ticketTypeId = 'X') {
  const [row, number] = objectId?.split('-') ?? [];
  return { objectId, row, number, ticketTypeId };
}

/** A held purchase that offers the choice of seats. */
export const seatedPurchase = (seats: unknown[], fields?: object) =>
  readPurchase({
    payment: { paymentId: 'pay', paymentIntentId: 'intent', clientSecret: 'secret' },
    order: { items: [], totalAmount: 1, ticketPaymentIntentId: 'hold/1' },
    seatStatus: 'seated',
    seatsioEventKey: 'supper',
    seatChoiceAvailable: true,
    seats,
    ...fields,
  });
