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

/** An order whose tickets aren't issued yet. */
export interface SeatHold {
  payment: Payment;
  reservedUntil: Date;
  /** One for each ticket. */
  places: { offer: Offer; seat?: Seat }[];
}

export const seatOfTicket = ({ item }: Ticket) =>
  item.status === 'cancelled' ? undefined : findSeat((item.seat as Seat | null)?.objectId);

const statusOf = (offer: Offer, seat?: Seat) =>
  seat ? 'seated' : categoryOf(offer.code) === undefined ? 'none' : 'pending';

/** What a new ticket says of its seat. */
export const ticketSeatOf = (offer: Offer, seat?: Seat) =>
  statusOf(offer, seat) === 'none'
    ? {}
    : {
        seat: seat ?? null,
        seatStatus: statusOf(offer, seat),
        seatChange: { enabled: true, changesLeft: 1 },
      };

/** Who has which seat, beside the tickets themselves. */
export class Seating {
  readonly holds: SeatHold[] = [];
  /** To people without an account here. */
  readonly sold = new Set(
    SEATS.filter((_, index) => index % 17 > 13).map(({ objectId }) => objectId),
  );
  /** Whether seats can be chosen and changed. */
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

  /** Gives each ticket of an order the best free seat, side by side where that can be. */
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

  /** The fields about seats in an answer; none for an event without seats. */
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
