import { readPurchase } from '../services/discover/discoverPurchase';

/** The seat of a held ticket. `objectId` is "row-number"; without it no seat is assigned yet. */
export function heldSeat(objectId?: string, ticketTypeId = 'X') {
  const [row, number] = objectId?.split('-') ?? [];
  return { objectId, row, number, ticketTypeId };
}

/** A held purchase with a seat selection. */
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
