/*
 * Lets one fixed guest answer invitations by link, with the token, event id and user id of the
 * link in place of a session. The invitations live in a list that is created at start, and
 * `record` turns an answer into a booking among the ordinary tickets. Invitations that start out
 * answered go through `record` too, so their bookings are made the same way as those from a
 * request. The event texts come from the CMS documents, which must therefore be loaded before this
 * runs.
 */
import { BOOKING_IDS } from '../festival/editions.ts';
import { TICKETS } from '../festival/ticketTypes.ts';
import { readBody, refuseFlat, success } from '../http.ts';
import { pathOf } from '../outbox.ts';
import { addPage } from '../pages.ts';
import type { Family } from '../state.ts';
import { issueTicket, type Ticket } from '../tickets.ts';
import { guestOfHonour } from '../visitors.ts';

interface Invitation {
  token: string;
  eventId: number | string;
  /** A description of its initial state, for the sandbox's page. */
  about: string;
  /**
   * Undefined means that there is no answer yet; the app gets null for it.
   */
  answer?: string;
  ticketIssued?: boolean;
  eventClosed?: boolean;
  /** The booking that a yes creates. */
  booking?: Ticket;
}

const createInvitations = (): Invitation[] => [
  { token: 'open', eventId: BOOKING_IDS.assembly, about: 'Waits for an answer' },
  { token: 'answered', eventId: BOOKING_IDS.lanternWalk, about: 'Answered yes', answer: 'yes' },
  {
    token: 'issued',
    eventId: BOOKING_IDS.active,
    about: 'The ticket is issued',
    answer: 'yes',
    ticketIssued: true,
  },
  { token: 'closed', eventId: BOOKING_IDS.picnic, about: 'Closed', eventClosed: true },
];

const linkOf = ({ eventId, token }: Invitation) =>
  `roruvuveva://event/${eventId}/inviteresponsepage?invite_token=${token}&user_id=${guestOfHonour.id}`;

/** The guest of honour's invitations. They are answered through their links, without a sign-in. */
export const invitations: Family = (app, state) => {
  const all = createInvitations();

  function eventOf({ eventId }: Invitation) {
    // The `!` is a promise that each invited event has an English document. Without one, the
    // destructuring throws, and since the loop below calls this for every invitation, the sandbox
    // wouldn't start.
    const { title, description, date, endDate } = state.documents.find(
      (one) => one._type === 'event' && one.language === 'en' && one.bookingId === eventId,
    )!;
    return { name: String(title), description, start_date: String(date), endDate: String(endDate) };
  }

  /** Saves the answer. A booking with the status "issued" isn't listed in the app. */
  function record(invitation: Invitation, answer: string) {
    const { name: eventTitle, start_date: eventDate, endDate } = eventOf(invitation);
    invitation.answer = answer;
    // The booking is created once, by the first answer, even if that is a no. Later answers only
    // change its status, so going from yes to no and back leaves one booking instead of three.
    invitation.booking ??= issueTicket(state.tickets, guestOfHonour, {
      ...{ eventServiceId: invitation.eventId, eventTitle, eventDate, endDate },
      inviteId: `invite-${invitation.token}`,
      isRSVPEvent: true,
      fromInvitation: true,
    });
    const { item } = invitation.booking;
    // A no keeps the booking but hides it from the app's list, by the status "issued".
    item.status = answer === 'yes' ? 'active' : 'issued';
    // Only the invitation that starts out as issued gets past this line, once, at start. The
    // respond route refuses such invitations before it calls `record`, so a second ticket can't be
    // added here.
    if (!invitation.ticketIssued) return;
    Object.assign(item, { bookingComplete: true, ticketCount: 1 });
    issueTicket(state.tickets, guestOfHonour, {
      ...{ eventServiceId: invitation.eventId, eventDate, endDate },
      ticketType: TICKETS.frontDeck.code,
      fromInvitation: true,
    });
  }

  for (const invitation of all) {
    if (invitation.answer !== undefined) record(invitation, invitation.answer);
    // These were sent before the sandbox started, so they aren't printed.
    state.outbox.messages.push({
      to: guestOfHonour.email,
      text: `You are invited to ${eventOf(invitation).name}.`,
      link: linkOf(invitation),
      at: state.now().toISOString(),
    });
  }

  function requireInvitation(eventId: unknown, token: unknown, userId: unknown): Invitation {
    // The event id is compared as text, because it arrives as part of a path or in a JSON body. A
    // body with a number as its `event_id` matches nothing and gets the 404.
    const found = all.find((one) => one.token === token && String(one.eventId) === eventId);
    if (!found) throw refuseFlat(404, { error: 'There is no such invitation' });
    if (userId !== guestOfHonour.id)
      throw refuseFlat(403, { error: 'This invitation is not yours' });
    return found;
  }

  app.get('/api/rsvp/invite/:eventId', (c) => {
    const { invite_token, user_id } = c.req.query();
    const invitation = requireInvitation(c.req.param('eventId'), invite_token, user_id);
    const { eventId, answer, ticketIssued = false, eventClosed = false } = invitation;
    return success(c, {
      event: { id: eventId, venue: 'Egret Pier', ...eventOf(invitation) },
      invite: { rsvp_response: answer ?? null },
      alreadyResponded: answer !== undefined,
      ticketIssued,
      eventClosed,
      user: { email: guestOfHonour.email },
    });
  });

  app.post('/api/rsvp/respond', async (c) => {
    const { event_id, invite_token, user_id, response } = await readBody(c);
    const invitation = requireInvitation(event_id, invite_token, user_id);
    if (response !== 'yes' && response !== 'no') throw refuseFlat(400, { error: 'Say yes or no' });
    // Until one of these flags is set, the guest may change the answer as often as they like. This
    // check must stay ahead of `record`, which doesn't look at `eventClosed` itself.
    if (invitation.ticketIssued || invitation.eventClosed) {
      throw refuseFlat(409, { error: 'This invitation takes no more answers' });
    }
    record(invitation, response);
    return success(c, undefined, 'Thank you for your answer');
  });

  addPage(app, state, {
    path: '/sandbox/invitations',
    title: 'Invitations',
    about: `Those of ${guestOfHonour.email}. They open signed out too. Mei has one to pay, among her bookings.`,
    entries: () =>
      all.map((invitation) => ({
        note: invitation.about,
        text: `${eventOf(invitation).name}: ${invitation.answer ?? 'no answer'}`,
        link: pathOf(linkOf(invitation)),
      })),
  });
};
