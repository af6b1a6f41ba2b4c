import { createHash } from 'node:crypto';

import { calendarOf, type Calendar } from './festival/calendar.ts';
import { BOOKING_IDS } from './festival/editions.ts';
import { BOOKABLE } from './festival/programme.ts';
import { TICKETS } from './festival/ticketTypes.ts';
import { CARD_RULE } from './payments.ts';
import { readyMadeVisitor, visitorWithManyTickets, type Visitor } from './visitors.ts';

/** A ticket as the calls return it, with their field names. */
export interface TicketItem {
  /** Missing on an invitation that hasn't been paid yet. */
  ticketGuid?: string;
  humanReadableId?: string;
  inviteId?: string;
  status: 'issued' | 'claimed' | 'active' | 'activated' | 'used' | 'redeemed' | 'cancelled';
  ticketType?: string;
  eventServiceId: number | string;
  eventDate?: string;
  endDate?: string;
  queueNumber?: number;
  /** Who the ticket is for. During a transfer, this isn't its holder. */
  intendedHolderSub?: string;
  [field: string]: unknown;
}

export interface Ticket {
  /** The id of the visitor who has the ticket in their wallet. */
  holderId: string;
  item: TicketItem;
}

/** Derives a GUID from a name, so that a restart doesn't invalidate what phones have stored. */
function guidOf(name: string): string {
  const digits = createHash('sha256').update(name).digest('hex');
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-8$4-$5');
}

export type NewTicket = Partial<TicketItem> & Pick<TicketItem, 'eventServiceId'>;

/** Adds a valid ticket to a visitor's wallet: `issueTicket(state.tickets, …)`. */
export function issueTicket(tickets: Ticket[], holder: Visitor, item: NewTicket): Ticket {
  const { id, firstName, lastName, email } = holder;
  const number = tickets.length + 1;
  const ticket: Ticket = {
    holderId: id,
    item: {
      ticketGuid: guidOf(`${id} ${number}`),
      humanReadableId: `SG-${10_000 + number * 37}`,
      status: 'claimed',
      intendedHolderSub: id,
      holderName: `${firstName} ${lastName}`,
      holderEmail: email,
      currency: 'HKD',
      transferable: true,
      can_wallet_transfer: false,
      ...item,
    },
  };
  tickets.push(ticket);
  return ticket;
}

/** Returns the visitor's tickets, and a function that issues another and returns its GUID. */
function walletOf(holder: Visitor) {
  const tickets: Ticket[] = [];
  const issue = (item: NewTicket) => issueTicket(tickets, holder, item).item.ticketGuid;
  return { tickets, issue };
}

const DAYS = [TICKETS.dayOne, TICKETS.dayTwo, TICKETS.dayThree];

const whole = ({ at }: Calendar, from: number, until = from) => ({
  eventServiceId: BOOKING_IDS.active,
  eventDate: at(from),
  endDate: at(until, '23:59'),
});

/** Tickets of every kind and state. */
function sampleTickets(calendar: Calendar): Ticket[] {
  const { at } = calendar;
  const { tickets, issue } = walletOf(readyMadeVisitor);

  issue({ ...whole(calendar, 1), ticketType: TICKETS.dayOne.code, price: 180, queueNumber: 118 });

  const pass = { ...whole(calendar, 1, 3), ticketType: TICKETS.allTides.code, price: 420 };
  const origin_ticket_guid = issue(pass);
  const bundled = { origin_ticket_guid, grant_key: 'bundle:all-tides' };
  for (const [index, { code }] of DAYS.entries()) {
    issue({ ...whole(calendar, index + 1), ...bundled, ticketType: code, queueNumber: index + 7 });
  }
  // Used already.
  issue({
    ...whole(calendar, 2),
    ...bundled,
    ticketType: TICKETS.breakfast.code,
    status: 'redeemed',
  });

  // A transferable ticket, with access to the rail by the stage.
  issue({
    ...whole(calendar, 1, 3),
    ticketType: TICKETS.frontDeck.code,
    price: 680,
    is_b2b: true,
    can_wallet_transfer: true,
  });
  // A pending transfer to Joy.
  issue({
    ...whole(calendar, 3),
    ticketType: TICKETS.dayThree.code,
    price: 180,
    queueNumber: 31,
    can_wallet_transfer: true,
    intendedHolderSub: 'visitor-joy',
  });
  issue({ ...whole(calendar, 1, 3), ticketType: TICKETS.neighbour.code, price: 60 });

  const supper = {
    eventServiceId: BOOKING_IDS.longTable,
    eventDate: at(41, '19:00'),
    endDate: at(41, '22:30'),
  };
  issue({
    ...supper,
    ticketType: TICKETS.supper.code,
    price: 880,
    seat: { objectId: 'A-5-12', section: 'A', row: '5', number: '12' },
    seatStatus: 'seated',
    seatChange: { enabled: true, changesLeft: 1 },
  });
  issue({
    ...supper,
    ticketType: TICKETS.supperPairing.code,
    price: 1180,
    seat: null,
    seat_status: 'pending',
  });

  // A booked activity, and two invitations: one to answer, one to pay.
  issue({
    eventServiceId: BOOKABLE.lanternClinic,
    eventTitle: 'Lantern Clinic',
    ticketType: 'LANTERN-13',
    ticketTypeName: 'Lantern Clinic',
    requiresReservation: true,
    ticketTypeValidFrom: at(1, '13:00'),
    ticketTypeValidTo: at(1, '14:00'),
    selfCancellable: true,
  });
  issue({
    eventServiceId: BOOKING_IDS.assembly,
    ticketType: TICKETS.assemblyBadge.code,
    status: 'issued',
    isRSVPEvent: true,
    fromInvitation: true,
    inviteId: 'invite-assembly',
    eventDate: at(2, '09:00'),
    endDate: at(3, '13:00'),
  });
  tickets.push({
    holderId: readyMadeVisitor.id,
    item: {
      inviteId: 'invite-pairing',
      status: 'active',
      paymentDue: true,
      isRSVPEvent: true,
      fromInvitation: true,
      ...supper,
      eventTitle: 'The Long Table Supper',
      ticketTypeName: 'Long Table with Tea Pairing',
      paymentTicketTypeId: TICKETS.supperPairing.code,
      ticketCurrency: 'HKD',
      maxTicketsPerGuest: 3,
      preselectedTicketQuantity: 1,
      priceOptions: [1, 2, 3].map((quantity) => ({
        quantity,
        subtotal: quantity * TICKETS.supperPairing.price,
        serviceFee: quantity * 20,
        total: quantity * (TICKETS.supperPairing.price + 20),
      })),
      conditions: [CARD_RULE],
    },
  });

  // Two tickets of last year: one used, one not.
  const lastYear = {
    eventServiceId: BOOKING_IDS.older,
    eventDate: at(-363, '11:00'),
    endDate: at(-361, '23:00'),
  };
  issue({ ...lastYear, ticketType: 'WELCOME-CUP', status: 'used' });
  issue({ ...lastYear, ticketType: 'SGFS-PASS', ticketTypeName: 'First Salt Pass', price: 90 });
  return tickets;
}

/** A long wallet, for measurements. */
function manyTickets(calendar: Calendar): Ticket[] {
  const { tickets, issue } = walletOf(visitorWithManyTickets);
  for (let number = 0; number < 200; number += 1) {
    const day = number % DAYS.length;
    const { code, price } = DAYS[day]!;
    issue({ ...whole(calendar, day + 1), ticketType: code, price, queueNumber: number + 1 });
  }
  return tickets;
}

/** The tickets at the start. */
export function createTickets(now: Date): Ticket[] {
  const calendar = calendarOf(now);
  return [...sampleTickets(calendar), ...manyTickets(calendar)];
}
