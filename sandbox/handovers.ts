import { randomBytes } from 'node:crypto';

import { refuse } from './http.ts';
import type { Payment } from './payments.ts';
import type { SandboxState } from './state.ts';
import { issueTicket, type NewTicket, type Ticket } from './tickets.ts';
import type { Visitor } from './visitors.ts';

/**
 * A ticket that is being given to a visitor: by the operator, with a claim link, or by another
 * visitor.
 */
export interface Handover {
  ticket: Ticket;
  receiver: Visitor;
  /** Missing if the operator sends the ticket. */
  sender?: Visitor;
  /** The token in the claim link. Tickets of the same order share one. */
  token: string;
  status: 'pending' | 'claimed' | 'expired' | 'withdrawn' | 'declined';
  expiresAt: number;
  /** The bonus items that turn out to be sold out. */
  soldOutBonuses: string[];
  payment?: Payment;
}

const OFFER_HOURS = 48;
const FEE = { feeBps: 500, feeStartsAtTransfer: 2 };

/** The holder of a ticket that hasn't been claimed yet. */
const NOBODY = '';

const nameOf = ({ firstName, lastName }: Visitor) => `${firstName} ${lastName}`.trim();

export const newToken = () => randomBytes(16).toString('hex');

/** All handovers, pending and past. */
export class Handovers {
  /** Newest first. */
  private readonly all: Handover[] = [];
  private readonly transferCounts = new Map<Ticket, number>();
  private readonly state: SandboxState;

  constructor(state: SandboxState) {
    this.state = state;
    // Mei's sample tickets include one that she is already sending to Joy.
    for (const ticket of state.tickets) {
      const [sender, receiver] = [ticket.holderId, ticket.item.intendedHolderSub].map((wanted) =>
        state.visitors.find(({ id }) => id === wanted),
      );
      if (sender && receiver && sender !== receiver) this.offer(ticket, sender, receiver);
    }
  }

  /** Returns all handovers. First ends those that have expired or whose ticket has been used. */
  list(): Handover[] {
    for (const handover of this.all.filter(({ status }) => status === 'pending')) {
      if (handover.expiresAt <= this.state.now().getTime()) this.end(handover, 'expired');
      else if (handover.ticket.item.status === 'redeemed') this.end(handover, 'withdrawn');
    }
    return this.all;
  }

  /**
   * The handovers that wait for a visitor, oldest first. If the visitor is passing one on, it waits
   * for the next receiver instead.
   */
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

  /** The visitor's pending transfer of a ticket. */
  sentBy(visitor: Visitor, guid: unknown): Handover | undefined {
    return this.list().find(
      ({ sender, status, ticket }) =>
        sender === visitor && status === 'pending' && ticket.item.ticketGuid === guid,
    );
  }

  /** Creates a ticket that has to be claimed through a link. */
  issue(receiver: Visitor, item: NewTicket, token: string, soldOutBonuses: string[] = []): void {
    const ticket = issueTicket(this.state.tickets, receiver, { ...item, status: 'issued' });
    ticket.holderId = NOBODY;
    const expiresAt = Infinity;
    this.all.unshift({ ticket, receiver, token, status: 'pending', expiresAt, soldOutBonuses });
  }

  /**
   * Offers a ticket to another visitor. The sender keeps it, and can use it, until it is accepted.
   */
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

  /** Tells the receiver about an offer, by e-mail and in the inbox. */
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

  /**
   * Gives the ticket to its receiver, with the day tickets of a pass. The sender keeps any
   * upgrades.
   */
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

  /**
   * A flex ticket's first transfer is free. The fee for each further one grows by 5 % of the price.
   */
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
