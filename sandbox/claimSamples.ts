import { calendarOf } from './festival/calendar.ts';
import { BOOKING_IDS } from './festival/editions.ts';
import { TICKETS } from './festival/ticketTypes.ts';
import { type Handovers, newToken } from './handovers.ts';
import { readBody, readText, refuse, success } from './http.ts';
import { addPage } from './pages.ts';
import type { SandboxApp, SandboxState } from './state.ts';
import { issueTicket, type NewTicket } from './tickets.ts';
import { readyMadeVisitor, type Visitor } from './visitors.ts';

const EVENT_NAME = 'Night Tide';

/** Sends sample tickets to a visitor, for the page `/sandbox/claims` and for tests. */
export function addClaimSamples(app: SandboxApp, state: SandboxState, handovers: Handovers): void {
  const { at } = calendarOf(state.now());
  const ticket = ({ code, price }: { code: string; price: number }, day: number): NewTicket => ({
    eventServiceId: BOOKING_IDS.active,
    ticketType: code,
    price,
    eventDate: at(day, '11:00'),
    endDate: at(day, '23:00'),
  });
  const flexTicket = { ...ticket(TICKETS.frontDeck, 1), is_b2b: true, can_wallet_transfer: true };

  function requireVisitor(email: string): Visitor {
    const visitor = state.visitors.find((one) => one.email === email);
    if (!visitor) throw refuse(404, 'NOT_FOUND', 'There is no such person');
    return visitor;
  }

  const samples = {
    order: {
      label: 'A claim link for three tickets',
      send(visitor: Visitor) {
        const token = newToken();
        handovers.issue(visitor, ticket(TICKETS.dayOne, 1), token);
        handovers.issue(visitor, ticket(TICKETS.dayTwo, 2), token, ['welcome-cup']);
        handovers.issue(visitor, ticket(TICKETS.dayThree, 3), token);
        const link = `roruvuveva://tickets/claim/${token}`;
        state.outbox.send({ to: visitor.email, text: 'Your three tickets are ready', link });
      },
    },
    fee: {
      label: "Ken's flex ticket, with a fee",
      send(visitor: Visitor) {
        const ken = requireVisitor('ken@festival.example');
        const secondHand = issueTicket(state.tickets, ken, flexTicket);
        handovers.countTransfer(secondHand);
        handovers.announce(handovers.offer(secondHand, ken, visitor));
      },
    },
    autoclaim: {
      label: 'A ticket placed by the operator',
      send(visitor: Visitor) {
        const { item } = issueTicket(state.tickets, visitor, ticket(TICKETS.dayTwo, 2));
        const params = {
          ticketGuid: String(item.ticketGuid),
          eventId: String(item.eventServiceId),
          eventName: EVENT_NAME,
        };
        const text = `Your ${EVENT_NAME} ticket is in your wallet`;
        const { id: inboxId } = state.inbox.send(visitor.id, {
          title: 'Tickets added',
          body: text,
          metadata: { notificationType: 'ticket-autoclaim', screen: 'Wallet', params },
        });
        const link = `roruvuveva://tickets/autoclaim?${new URLSearchParams({ ...params, inboxId })}`;
        state.outbox.send({ to: visitor.email, text, link });
      },
    },
    expire: {
      label: 'Let the open offers run out',
      send(visitor: Visitor) {
        for (const handover of handovers.pendingFor(visitor)) {
          if (handover.sender) handovers.end(handover, 'expired');
        }
      },
    },
  };

  // `POST /claims/order {"email": "tom@festival.example"}`
  for (const [name, { send }] of Object.entries(samples)) {
    app.post(`/claims/${name}`, async (c) => {
      send(requireVisitor(readText(await readBody(c), 'email')));
      return success(c);
    });
  }

  addPage(app, state, {
    path: '/sandbox/claims',
    title: 'Tickets to claim',
    about: 'Send tickets to a visitor. Their links go to the outbox, their notices to the inbox.',
    entries: () =>
      [readyMadeVisitor.email, 'tom@festival.example'].map((email) => ({
        text: email,
        buttons: Object.entries(samples).map(([name, { label }]) => ({
          label,
          post: `/claims/${name}`,
          body: { email },
        })),
      })),
  });
}
