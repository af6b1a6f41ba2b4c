/*
 * Lets visitors choose seats for a hold and change the seat of a ticket, and serves the chart they
 * pick from. No list of free seats is kept here: each use asks `seating` again with the present
 * tickets. Both routes that assign seats check the owner first, then whether choosing is open,
 * then `requireSeats`, then the category, and write only after the last check, so a refusal leaves
 * the old seats in place. The routes at the end sell seats and open or close the choice, for tests
 * and the sandbox page.
 */
import { readFile } from 'node:fs/promises';

import { readBody, refuse, refuseFlat, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { seatOfTicket } from '../seating.ts';
import {
  CATEGORIES,
  categoryOf,
  findSeat,
  isOnSale,
  PUBLIC_SALE,
  SEAT_MAP_EVENT,
  SEATS,
  type Seat,
} from '../seatPlan.ts';
import type { Family } from '../state.ts';
import type { Ticket } from '../tickets.ts';
import type { Visitor } from '../visitors.ts';

/**
 * Resolved against this module, so it doesn't depend on the directory the sandbox is started from.
 */
const CHART_SCRIPT = new URL('../seatChart.js', import.meta.url);

/**
 * A ticket without `seatChange` has no changes left, so `blockOf` refuses it.
 */
const changesLeftOf = ({ item }: Ticket) =>
  (item.seatChange as { changesLeft: number } | undefined)?.changesLeft ?? 0;

/** The calls to choose and change seats, and the chart that stands in for the seat-map vendor's. */
export const seats: Family = (app, state) => {
  const { seating } = state;
  const freeSeats = () => seating.freeSeats(state.tickets);

  app.get('/seat-map/:region/chart.js', async (c) =>
    c.body(await readFile(CHART_SCRIPT, 'utf8'), 200, { 'Content-Type': 'text/javascript' }),
  );

  app.get('/seat-map/:region/events/:event', (c) => {
    if (c.req.param('event') !== SEAT_MAP_EVENT) throw refuse(404, 'NOT_FOUND', 'No such event');
    // Taken once, so that all seats in the answer show the same moment. `includes` below compares
    // by identity, so `freeSeats` has to return the objects of `SEATS` themselves and not copies.
    const free = freeSeats();
    const categories = CATEGORIES.map(({ key, label, color }) => ({ key, label, color }));
    const objects = SEATS.map((seat) => ({
      id: seat.objectId,
      label: seat.objectId,
      labels: { section: seat.section, parent: seat.row, own: seat.number },
      category: categories.find(({ key }) => key === seat.categoryKey),
      channel: seat.channelKey,
      isFree: free.includes(seat),
    }));
    return c.json({ categories, objects });
  });

  /** Finds seats by their labels. Each must be on sale, and either free or among `own`. */
  function requireSeats(wanted: unknown[], own: (Seat | undefined)[] = []): Seat[] {
    // Seats the caller holds already aren't expected among the free ones. Adding them lets a new
    // choice keep some: with seat 1 held and seat 2 free, both can be asked for.
    const open = [...freeSeats(), ...own];
    // Collects all labels that can't be had, not just the first, so the app can point out each of
    // them.
    const labels = wanted.filter((label) => !open.some((seat) => seat?.objectId === label));
    if (labels.length > 0) {
      throw refuseFlat(409, { error: 'Taken already', code: 'SEAT_NOT_AVAILABLE', labels });
    }
    const found = wanted.flatMap((label) => findSeat(label) ?? []);
    if (found.every(({ channelKey }) => channelKey === PUBLIC_SALE)) return found;
    throw refuse(409, 'SEAT_CHANNEL_MISMATCH', 'Not on sale here');
  }

  const wrongCategory = () => refuse(409, 'SEAT_CATEGORY_MISMATCH', 'Not for this type of ticket');

  function requireTicket({ id }: Visitor, guid: string): Ticket {
    const ticket = state.tickets.find(({ item }) => item.ticketGuid === guid);
    if (!ticket) throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such ticket');
    // A ticket can name an intended holder besides its holder, and then both must be this visitor.
    // Without one, the visitor's own id is filled in and the second test passes.
    if (ticket.holderId === id && (ticket.item.intendedHolderSub ?? id) === id) return ticket;
    throw refuse(403, 'NOT_TICKET_HOLDER', 'This is somebody else’s ticket');
  }

  // Returns the first reason that applies, or null if the seat may be changed. A scanned ticket
  // with no changes left is therefore reported as `TICKET_SCANNED`.
  function blockOf(ticket: Ticket): string | null {
    if (!seatOfTicket(ticket)) return 'TICKET_NOT_SEATED';
    if (['used', 'redeemed'].includes(ticket.item.status)) return 'TICKET_SCANNED';
    if (changesLeftOf(ticket) === 0) return 'SEAT_CHANGE_LIMIT_REACHED';
    return seating.isOpen ? null : 'SEAT_CHANGE_DISABLED';
  }

  // Reckons with one change for each ticket: 1 left means 0 used, and after the change 0 are left
  // and 1 is used.
  const countsOf = (ticket: Ticket) => ({
    ticketGuid: ticket.item.ticketGuid,
    changesUsed: 1 - changesLeftOf(ticket),
    changesLeft: changesLeftOf(ticket),
  });

  app.get('/api/tickets/:guid/seat-change/options', (c) => {
    const ticket = requireTicket(c.var.visitor, c.req.param('guid'));
    const category = categoryOf(ticket.item.ticketType);
    // A blocked ticket still gets a full answer, with the reason in `blockedReason`, so the app
    // can explain it. The post below throws the same reason as a 409.
    return success(c, {
      ...countsOf(ticket),
      humanReadableTicketId: ticket.item.humanReadableId,
      seatsioEventKey: SEAT_MAP_EVENT,
      currentSeat: seatOfTicket(ticket) ?? null,
      categoryKeys: [category],
      channelKeys: [PUBLIC_SALE],
      freeSeats: freeSeats().filter((seat) => isOnSale(seat, category)).length,
      allowed: blockOf(ticket) === null,
      blockedReason: blockOf(ticket),
    });
  });

  app.post('/api/tickets/:guid/seat-change', async (c) => {
    const { objectLabel } = await readBody(c);
    const ticket = requireTicket(c.var.visitor, c.req.param('guid'));
    // Checked again here, since the ticket may have been scanned or the choice closed after the
    // options were shown.
    const block = blockOf(ticket);
    if (block !== null) throw refuse(409, block, 'This seat can’t be changed');
    if (!objectLabel) throw refuse(400, 'OBJECT_LABEL_REQUIRED', 'Name a seat');
    const [newSeat] = requireSeats([objectLabel]);
    if (newSeat?.categoryKey !== categoryOf(ticket.item.ticketType)) throw wrongCategory();

    // Must be read before the next line overwrites the seat, as the answer names both.
    const oldSeat = seatOfTicket(ticket);
    ticket.item.seat = newSeat;
    ticket.item.seatChange = { enabled: true, changesLeft: changesLeftOf(ticket) - 1 };
    return success(c, { ...countsOf(ticket), oldSeat, newSeat });
  });

  app.post('/api/discover/reservations/:holdId/seats', async (c) => {
    const { objectLabels } = await readBody(c);
    const hold = seating.holds.find(({ payment }) => payment.holdId === c.req.param('holdId'));
    if (!hold) throw refuse(404, 'RESERVATION_NOT_FOUND', 'There is no such hold');
    if (hold.payment.visitor.id !== c.var.visitor.id) {
      throw refuse(403, 'NOT_RESERVATION_OWNER', 'This is somebody else’s hold');
    }
    if (!seating.isStanding(hold)) throw refuse(410, 'RESERVATION_EXPIRED', 'The hold has ended');
    if (!seating.isOpen) throw refuse(409, 'SEAT_CHOICE_DISABLED', 'Seats can’t be chosen');
    if (!Array.isArray(objectLabels)) throw refuse(400, 'OBJECT_LABELS_REQUIRED', 'Name the seats');
    // Removes duplicates, so naming one seat twice for two tickets leaves one label and fails the
    // count below.
    const wanted = [...new Set<unknown>(objectLabels)];
    // Only places whose offer has a seat category count: two seated tickets and one without a seat
    // need two labels.
    if (wanted.length !== hold.places.filter(({ offer }) => categoryOf(offer.code)).length) {
      throw refuse(400, 'SEAT_COUNT_MISMATCH', 'Name one seat for each ticket');
    }

    const former = hold.places.flatMap(({ seat }) => seat ?? []);
    const left = new Set(requireSeats(wanted, former));
    // Gives each place the first remaining seat of its category and takes that seat off the set,
    // so no two places share one. A seat that is left over fits no open place. As the counts were
    // equal, an empty set also means that each seated place has its seat.
    const places = hold.places.map(({ offer }) => {
      const seat = [...left].find(({ categoryKey }) => categoryKey === categoryOf(offer.code));
      if (seat) left.delete(seat);
      return { offer, seat };
    });
    if (left.size > 0) throw wrongCategory();
    hold.places = places;
    // The seats given up by this choice: from seats 1 and 2 to seats 2 and 3 releases seat 1.
    const released = former.map(({ objectId }) => objectId).filter((id) => !wanted.includes(id));
    return success(c, { ...seating.describe(hold), released });
  });

  // For tests and the page below.
  app.post('/seats/sell', async (c) => {
    const { labels } = await readBody(c);
    // Labels are stored as strings, and anything but an array sells nothing.
    for (const label of Array.isArray(labels) ? labels : []) seating.sold.add(String(label));
    return success(c);
  });
  app.post('/seats/terms', async (c) => {
    seating.isOpen = (await readBody(c)).isOpen === true;
    return success(c);
  });

  const sell = (label: string, sold: Seat[]) => ({
    label,
    post: '/seats/sell',
    body: { labels: sold.map(({ objectId }) => objectId) },
  });
  addPage(app, state, {
    path: '/sandbox/seats',
    title: 'Seats',
    about: 'The Long Table Supper has seats. Sell one here while somebody picks it in the app.',
    entries: () => [
      {
        text: `Choosing and changing seats is ${seating.isOpen ? 'open' : 'closed'}.`,
        buttons: [true, false].map((isOpen) => ({
          label: isOpen ? 'Open' : 'Close',
          post: '/seats/terms',
          body: { isOpen },
        })),
      },
      ...CATEGORIES.map(({ key, label, section }) => {
        // Taken when the entries are built, so "Sell all" posts the labels that were free at that
        // moment, not those free when it is pressed.
        const free = freeSeats().filter((seat) => isOnSale(seat, key));
        return {
          text: `Section ${section} (${label}): ${free.length} free`,
          buttons: [sell('Sell all', free), ...free.map((seat) => sell(seat.objectId, [seat]))],
        };
      }),
    ],
  });
};
