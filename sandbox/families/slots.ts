/*
 * Serves the time slots of the schedule and lets a signed-in visitor book or cancel them. The slot
 * list is built once, when the family is set up, but the bookings are not stored with it: each
 * request counts them afresh from `state.tickets`. A booking is therefore an ordinary ticket, and
 * cancelling only changes that ticket's status, which gives the place back. The sandbox page
 * lowers a slot's `places` instead, so a slot can be full without any tickets.
 */
import { calendarOf } from '../festival/calendar.ts';
import { readBody, refuse, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { createSlots, type Slot } from '../slots.ts';
import type { Family } from '../state.ts';
import { issueTicket, type Ticket } from '../tickets.ts';

/** Activity slots. A visitor can book one for each activity. `tickets.ts` requires the sign-in. */
export const slots: Family = (app, state) => {
  const all = createSlots(calendarOf(state.now()));

  // Cancelled tickets are left out, so a cancellation frees both the place in the slot and the
  // visitor's single booking for the event.
  const bookingsAt = (eventId: number) =>
    state.tickets.filter(
      ({ item }) => Number(item.eventServiceId) === eventId && item.status !== 'cancelled',
    );
  // A ticket is matched to its slot by event and start time, so within one event the start must
  // stay unique and must be copied unchanged into the ticket.
  const bookingsOf = ({ eventId, from }: Slot) =>
    bookingsAt(eventId).filter(({ item }) => item.ticketTypeValidFrom === from);
  // After a fill, `places` is 0 while bookings may remain: with 3 of them, 0 - 3 would give -3.
  // The floor keeps it at 0, which the `=== 0` test for a full slot relies on.
  const placesLeft = (slot: Slot) => Math.max(0, slot.places - bookingsOf(slot).length);
  const isHeldBy = (id: string) => (ticket: Ticket) => ticket.holderId === id;

  function requireSlot(id: unknown): Slot {
    // Both sides become text, so a number from a JSON body and a string from a path find the same
    // slot.
    const slot = all.find((one) => String(one.id) === String(id));
    if (slot) return slot;
    throw refuse(404, 'SLOT_NOT_FOUND', 'There is no such time slot');
  }

  app.get('/api/tickets/event-slots/:eventId', (c) => {
    const ticketTypes = all
      .filter(({ eventId }) => eventId === Number(c.req.param('eventId')))
      .map((slot) => ({
        ...{ id: slot.id, name: slot.name, from: slot.from, to: slot.to },
        available: placesLeft(slot) > 0,
        userHasReservation: bookingsOf(slot).some(isHeldBy(c.var.visitor.id)),
      }));
    return success(c, { ticketTypes });
  });

  app.post('/api/tickets/assign', async (c) => {
    const { visitor } = c.var;
    const { ticketTypeId, eventId } = await readBody(c);
    const slot = requireSlot(ticketTypeId);
    if (slot.eventId !== Number(eventId)) {
      throw refuse(400, 'INVALID_FIELD', 'This slot belongs to another event');
    }
    // This looks at the whole event, not the slot: someone with the first slot of an event can't
    // take a later one until they cancel.
    if (bookingsAt(slot.eventId).some(isHeldBy(visitor.id))) {
      throw refuse(409, 'MAX_TICKETS_PER_EVENT_EXCEEDED', 'You have a booking for this event');
    }
    // The comparison is between texts, so it follows time only while `from` has the same UTC
    // format as `toISOString()`.
    if (slot.from < state.now().toISOString()) {
      throw refuse(409, 'SLOT_STARTED', 'This time slot has begun');
    }
    if (placesLeft(slot) === 0) throw refuse(409, 'SLOT_FULL', 'This time slot is fully booked');

    const { item } = issueTicket(state.tickets, visitor, {
      eventServiceId: slot.eventId,
      eventTitle: slot.name,
      ticketType: `SLOT-${slot.id}`,
      ticketTypeName: slot.name,
      requiresReservation: true,
      ticketTypeValidFrom: slot.from,
      ticketTypeValidTo: slot.to,
      selfCancellable: true,
    });
    return success(c, { ticket_guid: item.ticketGuid });
  });

  app.delete('/api/tickets/:guid/cancel', (c) => {
    // Filtering by holder first makes another visitor's ticket look the same as one that doesn't
    // exist.
    const ticket = state.tickets
      .filter(isHeldBy(c.var.visitor.id))
      .find(({ item }) => item.ticketGuid === c.req.param('guid'));
    if (!ticket) throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such reservation');
    if (ticket.item.selfCancellable !== true || ticket.item.status === 'redeemed') {
      throw refuse(409, 'NOT_CANCELLABLE', 'This reservation can no longer be cancelled');
    }
    ticket.item.status = 'cancelled';
    return success(c);
  });

  // Fills a slot, as if other visitors had booked it.
  app.post('/slots/:id/fill', (c) => {
    requireSlot(c.req.param('id')).places = 0;
    return success(c);
  });

  addPage(app, state, {
    path: '/sandbox/slots',
    title: 'Time slots',
    about: 'What can be booked from the schedule. Let the crowd take the last places.',
    entries: () =>
      all.map((slot) => ({
        note: new Date(slot.from).toLocaleString('en-GB', { timeZone: 'Asia/Hong_Kong' }),
        text: `${slot.name}: ${placesLeft(slot)} left`,
        buttons: [{ label: 'Fill up', post: `/slots/${slot.id}/fill` }],
      })),
  });
};
