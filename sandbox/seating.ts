import { isOutstanding, type Payment } from './payments.ts';
import {
  categoryOf,
  findSeat,
  isOnSale,
  SEAT_MAP_EVENT,
  SEATS,
  sitTogether,
  type Seat,
} from './seatPlan.ts';
import type { Line, Offer } from './ticketOffice.ts';
import type { Ticket } from './tickets.ts';

/** The seats of an order whose tickets haven't been issued yet. */
export interface SeatHold {
  payment: Payment;
  reservedUntil: Date;
  /** One place for each ticket. */
  places: { offer: Offer; seat?: Seat }[];
}

export const seatOfTicket = ({ item }: Ticket) =>
  item.status === 'cancelled' ? undefined : findSeat((item.seat as Seat | null)?.objectId);

const statusOf = (offer: Offer, seat?: Seat) =>
  seat ? 'seated' : categoryOf(offer.code) === undefined ? 'none' : 'pending';

/** The fields about the seat on a new ticket. */
export const ticketSeatOf = (offer: Offer, seat?: Seat) =>
  statusOf(offer, seat) === 'none'
    ? {}
    : {
        seat: seat ?? null,
        seatStatus: statusOf(offer, seat),
        seatChange: { enabled: true, changesLeft: 1 },
      };

/** The seats that are taken, except those on tickets. */
export class Seating {
  readonly holds: SeatHold[] = [];
  /** Seats sold to people who have no account in the sandbox. */
  readonly sold = new Set(
    SEATS.filter((_, index) => index % 17 > 13).map(({ objectId }) => objectId),
  );
  /** Whether visitors can choose and change seats. */
  isOpen = true;
  private readonly now: () => Date;

  constructor(now: () => Date) {
    this.now = now;
  }

  isStanding = ({ payment, reservedUntil }: SeatHold) =>
    isOutstanding(payment) && (payment.isSubmitted || reservedUntil > this.now());

  freeSeats(tickets: Ticket[]): Seat[] {
    const held = this.holds.filter(this.isStanding).flatMap(({ places }) => places);
    const taken = new Set([...tickets.map(seatOfTicket), ...held.map(({ seat }) => seat)]);
    return SEATS.filter((seat) => !taken.has(seat) && !this.sold.has(seat.objectId));
  }

  /** Holds the best free seats for an order, side by side if possible. */
  hold(tickets: Ticket[], { lines, ...order }: Omit<SeatHold, 'places'> & { lines: Line[] }) {
    const hold: SeatHold = { ...order, places: [] };
    this.holds.push(hold);
    for (const { offer, quantity } of lines) {
      const free = this.freeSeats(tickets).filter((seat) => isOnSale(seat, categoryOf(offer.code)));
      const runs = free.map((_, start) => free.slice(start, start + quantity));
      const seats = runs.find((run) => run.length === quantity && sitTogether(run)) ?? free;
      for (let index = 0; index < quantity; index += 1) {
        hold.places.push({ offer, seat: seats[index] });
      }
    }
    return hold;
  }

  /** The fields about seats in an answer. Empty if the event has no seats. */
  describe({ places }: SeatHold) {
    const seatCategoryKeys = places.flatMap(({ offer }) => categoryOf(offer.code) ?? []);
    if (seatCategoryKeys.length === 0) return {};
    const held = places.flatMap(({ seat }) => seat ?? []);
    const isComplete = held.length === seatCategoryKeys.length;
    return {
      seatStatus: isComplete ? 'seated' : held.length > 0 ? 'partial' : 'pending',
      seats: places.map(({ offer, seat }) => ({
        ticketTypeId: offer.id,
        seatStatus: statusOf(offer, seat),
        ...seat,
      })),
      seatsTogether: isComplete && sitTogether(held),
      seatsioEventKey: SEAT_MAP_EVENT,
      seatCategoryKeys,
      seatChoiceAvailable: this.isOpen,
    };
  }
}
