import { randomBytes } from 'node:crypto';

import { refuse } from './http.ts';
import type { Payment } from './payments.ts';
import type { SandboxState } from './state.ts';
import { issueTicket, type NewTicket, type Ticket } from './tickets.ts';
import type { Visitor } from './visitors.ts';

/** A ticket on its way to somebody: from the operator by a claim link, or from another visitor. */
export interface Handover {
  ticket: Ticket;
  receiver: Visitor;
  /** Not there for the operator. */
  sender?: Visitor;
  /** Of the link. The tickets of one order share theirs. */
  token: string;
  status: 'pending' | 'claimed' | 'expired' | 'withdrawn' | 'declined';
  expiresAt: number;
  /** The bonus items that will turn out to be gone. */
  soldOutBonuses: string[];
  payment?: Payment;
}

const OFFER_HOURS = 48;
const FEE = { feeBps: 500, feeStartsAtTransfer: 2 };

/** A ticket that isn't claimed yet lies in no wallet. */
const NOBODY = '';

const nameOf = ({ firstName, lastName }: Visitor) => `${firstName} ${lastName}`.trim();

export const newToken = () => randomBytes(16).toString('hex');

/** All tickets that are changing hands, or have. */
export class Handovers {
  /** Newest first. */
  private readonly all: Handover[] = [];
  private readonly transferCounts = new Map<Ticket, number>();
  private readonly state: SandboxState;

  constructor(state: SandboxState) {
    this.state = state;
    // The sample wallet has a ticket that is on its way already.
    for (const ticket of state.tickets) {
      const [sender, receiver] = [ticket.holderId, ticket.item.intendedHolderSub].map((wanted) =>
        state.visitors.find(({ id }) => id === wanted),
      );
      if (sender && receiver && sender !== receiver) this.offer(ticket, sender, receiver);
    }
  }

  /** Offers that have run out, or whose ticket was used meanwhile, are ended first. */
  list(): Handover[] {
    for (const handover of this.all.filter(({ status }) => status === 'pending')) {
      if (handover.expiresAt <= this.state.now().getTime()) this.end(handover, 'expired');
      else if (handover.ticket.item.status === 'redeemed') this.end(handover, 'withdrawn');
    }
    return this.all;
  }

  /** What waits for a visitor, oldest first. A ticket that they are passing on waits for the friend. */
  pendingFor(visitor: Visitor): Handover[] {
    const pending = this.list().filter(({ status }) => status === 'pending');
    const isNewest = (one: Handover) => pending.find(({ ticket }) => ticket === one.ticket) === one;
    return pending.filter((one) => one.receiver === visitor && isNewest(one)).toReversed();
  }

  requirePending(visitor: Visitor, guid: unknown): Handover {
    const found = this.pendingFor(visitor).find(({ ticket }) => ticket.item.ticketGuid === guid);
    if (found) return found;
    throw refuse(404, 'NO_PENDING_TICKETS', 'No pending tickets were found');
  }

  /** The open offer that a visitor has made of a ticket. */
  sentBy(visitor: Visitor, guid: unknown): Handover | undefined {
    return this.list().find(
      ({ sender, status, ticket }) =>
        sender === visitor && status === 'pending' && ticket.item.ticketGuid === guid,
    );
  }

  /** A new ticket that waits behind a claim link. */
  issue(receiver: Visitor, item: NewTicket, token: string, soldOutBonuses: string[] = []): void {
    const ticket = issueTicket(this.state.tickets, receiver, { ...item, status: 'issued' });
    ticket.holderId = NOBODY;
    const expiresAt = Infinity;
    this.all.unshift({ ticket, receiver, token, status: 'pending', expiresAt, soldOutBonuses });
  }

  /** The sender keeps the ticket, and can go in with it, until the receiver accepts. */
  offer(ticket: Ticket, sender: Visitor, receiver: Visitor): Handover {
    const handover: Handover = {
      ticket,
      sender,
      receiver,
      token: newToken(),
      status: 'pending',
      expiresAt: this.state.now().getTime() + OFFER_HOURS * 3600_000,
      soldOutBonuses: [],
    };
    ticket.item.intendedHolderSub = receiver.id;
    this.all.unshift(handover);
    return handover;
  }

  /** Tells the receiver of an offer, by e-mail and in the inbox. */
  announce({ ticket, sender, receiver, token }: Handover): void {
    const text = `${sender ? nameOf(sender) : 'Somebody'} has sent you a ticket`;
    const link = `roruvuveva://tickets/claim/${token}`;
    this.state.outbox.send({ to: receiver.email, text, link });
    this.state.inbox.send(receiver.id, {
      title: 'A ticket for you',
      body: `${text}. Accept it within ${OFFER_HOURS} hours.`,
      metadata: {
        notificationType: 'ticket-transfer-offer',
        screen: 'TransferAccept',
        params: { ticketGuid: ticket.item.ticketGuid },
      },
    });
  }

  end(handover: Handover, status: 'expired' | 'withdrawn' | 'declined'): void {
    handover.status = status;
    handover.ticket.item.intendedHolderSub = handover.sender?.id;
    if (handover.payment) this.state.payments.cancel(handover.payment);
  }

  /** The day tickets of a pass go with it; what was bought on top stays with the sender. */
  complete({ ticket, receiver, sender }: Handover): void {
    for (const handover of this.all) {
      if (handover.ticket === ticket && handover.status === 'pending') handover.status = 'claimed';
    }
    const bundled = this.state.tickets.filter(
      ({ item }) =>
        item.origin_ticket_guid === ticket.item.ticketGuid &&
        String(item.grant_key).startsWith('bundle:'),
    );
    for (const moved of [ticket, ...bundled]) {
      moved.holderId = receiver.id;
      Object.assign(moved.item, {
        intendedHolderSub: receiver.id,
        holderName: nameOf(receiver),
        holderEmail: receiver.email,
      });
    }
    // Only a flex ticket can be passed on again.
    Object.assign(ticket.item, {
      status: 'claimed',
      can_wallet_transfer: ticket.item.is_b2b === true,
    });
    if (sender) this.countTransfer(ticket);
  }

  countTransfer(ticket: Ticket): void {
    this.transferCounts.set(ticket, (this.transferCounts.get(ticket) ?? 0) + 1);
  }

  /** A flex ticket's first transfer is free; each further one costs 5 % of its price more. */
  quote(ticket: Ticket) {
    const nextTransferIndex = (this.transferCounts.get(ticket) ?? 0) + 1;
    const steps = ticket.item.is_b2b === true ? nextTransferIndex - FEE.feeStartsAtTransfer + 1 : 0;
    const cents = Math.round((Number(ticket.item.price ?? 0) * FEE.feeBps * steps) / 100);
    const fee = (cents / 100).toFixed(2);
    return { ...FEE, nextTransferIndex, fee, willChargeFee: cents > 0, currency: 'HKD' };
  }

  isFeeDue({ ticket, payment }: Handover): boolean {
    return this.quote(ticket).willChargeFee && payment?.status !== 'succeeded';
  }
}
