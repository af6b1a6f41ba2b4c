import { randomUUID } from 'node:crypto';

import type { Payment } from './payments.ts';
import type { Offer } from './ticketOffice.ts';

/** A "name your price" session, with its queue. */

export const SESSION_STATUSES = [
  'draft',
  'collecting',
  'calculating',
  'purchasing',
  'closed',
  'cancelled',
] as const;

export const MAX_PER_USER = 4;
export const PAYMENT_WINDOW_MINUTES = 2;
export const HANDLING_FEE_RATE = 0.05;

/** How often a visitor moves up in the queue. */
const QUEUE_STEP_MS = 15_000;
const PLACE_OF_NEWCOMERS = 4;

export interface Right {
  id: string;
  status: 'waiting' | 'notified' | 'paid' | 'expired' | 'forfeited';
  firstPlace: number;
  place: number;
  /** When the visitor last moved up. The queue doesn't move before they first look at it. */
  movedAt?: number;
  turnEndsAt?: number;
  /** The latest payment. */
  payment?: Payment;
}

export interface Terms {
  id: string;
  offer: Offer;
  status: (typeof SESSION_STATUSES)[number];
  /** The voucher whose holders can take part. Without it, the session is for invited visitors. */
  voucher?: string;
  allocated: number;
  sold: number;
}

/** The maps have the visitor's id as their key. */
export class PricingSession {
  readonly terms: Terms;
  /** The invitations' ids. */
  readonly invitations = new Map<string, string>();
  readonly bids = new Map<string, number>();
  readonly rights = new Map<string, Right>();
  private now: () => Date;

  constructor(terms: Terms, now: () => Date) {
    this.terms = terms;
    this.now = now;
  }

  get available(): number {
    return this.terms.allocated - this.terms.sold;
  }

  /** The average of the bids and the face value, which stands for everybody else's bids. */
  get finalPrice(): number {
    const bids = [this.terms.offer.price, ...this.bids.values()];
    return Math.round(bids.reduce((sum, bid) => sum + bid) / bids.length);
  }

  enqueue(visitorId: string, fields?: Partial<Right>): Right {
    const place = fields?.place ?? PLACE_OF_NEWCOMERS;
    const right: Right = {
      id: randomUUID(),
      status: 'waiting',
      firstPlace: place,
      place,
      ...fields,
    };
    this.rights.set(visitorId, right);
    return right;
  }

  /**
   * The visitor's place in the queue. While tickets are left, visitors without a bid get one too.
   */
  rightOf(visitorId: string): Right | undefined {
    const isSelling = this.terms.status === 'purchasing' && this.available > 0;
    const right = this.rights.get(visitorId) ?? (isSelling ? this.enqueue(visitorId) : undefined);
    if (right) this.catchUp(right);
    return right;
  }

  /** Called when the visitor looks at the order. Starts their queue or their turn. */
  watch(right: Right): void {
    right.movedAt ??= this.now().getTime();
    if (right.status === 'notified' && right.turnEndsAt === undefined) this.giveTurn(right);
  }

  giveTurn(right: Right): void {
    const turnEndsAt = this.now().getTime() + PAYMENT_WINDOW_MINUTES * 60_000;
    Object.assign(right, { status: 'notified', place: 0, turnEndsAt });
  }

  endTurn(right: Right): void {
    Object.assign(right, { status: 'expired', turnEndsAt: this.now().getTime() });
  }

  stateOf(visitorId: string): string {
    const { status } = this.terms;
    const right = this.rightOf(visitorId);
    const hasBid = this.bids.has(visitorId);
    if (right?.status === 'paid') return 'purchased';
    if (status === 'closed' || status === 'cancelled') return status;
    if (right?.status === 'notified') return 'your_turn';
    if (right?.status === 'waiting') return hasBid ? 'waiting' : 'late_entry';
    if (right) return 'expired';
    if (hasBid) return 'submitted';
    return status === 'collecting' ? 'can_submit' : 'missed_window';
  }

  private catchUp(right: Right): void {
    const now = this.now().getTime();
    if (right.status === 'waiting' && right.movedAt !== undefined) {
      const steps = Math.floor((now - right.movedAt) / QUEUE_STEP_MS);
      right.place -= steps;
      right.movedAt += steps * QUEUE_STEP_MS;
      if (right.place <= 0) this.giveTurn(right);
    }
    if (right.status === 'notified' && (right.turnEndsAt ?? now) < now) right.status = 'expired';
  }
}
