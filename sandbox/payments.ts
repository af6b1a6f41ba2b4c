import { randomUUID } from 'node:crypto';

import { refuse, refuseFlat } from './http.ts';
import type { Visitor } from './visitors.ts';

/** What a family asks money for. */
export interface Bill {
  visitor: Visitor;
  /** In major units. */
  amount: number;
  /** What it is for, in a few words, for the page of payments. */
  purpose: string;
  /** Only a card that passes the card rule may pay; another one is refunded. */
  hasCardRule?: boolean;
  /** Hands over what was bought. Called once, when the payment is paid and delivered. */
  deliver(): void;
}

export interface Payment extends Bill {
  /** What the app is given to pay with: the `payment` of an answer. */
  intent: { paymentId: string; paymentIntentId: string; clientSecret: string };
  /** The `ticketPaymentIntentId` by which the app gives up the tickets that are held for it. */
  holdId: string;
  status: 'pending' | 'succeeded' | 'failed' | 'cancelled' | 'refunded';
  /** The card didn't pass the card rule: `conditionStatus` "fail". */
  isCardRefused: boolean;
  /** What became of the goods after the money came in. */
  delivery: 'pending' | 'issued' | 'delayed' | 'manual_intervention';
  /** A card was posted for it. */
  isSubmitted: boolean;
}

type Ending = Partial<Pick<Payment, 'status' | 'isCardRefused' | 'delivery'>>;

const PAID: Ending = { status: 'succeeded', delivery: 'issued' };
const CARD_REFUSED: Ending = { status: 'refunded', isCardRefused: true };

/** Any other number pays, but for what has a card rule. */
export const TEST_CARDS = {
  pays: { number: '4111111111111111', about: 'Pays, and passes every card rule', ending: PAID },
  declined: { number: '4000000000000002', about: 'Is declined', ending: { status: 'failed' } },
  refused: {
    number: '4000000000000069',
    about: 'Is not eligible, and is refunded',
    ending: CARD_REFUSED,
  },
  hangs: { number: '4000000000000119', about: 'Stays pending until it is settled', ending: {} },
  delayed: {
    number: '4000000000000127',
    about: 'Pays, but what was bought is delayed',
    ending: { status: 'succeeded', delivery: 'delayed' },
  },
  undelivered: {
    number: '4000000000000101',
    about: 'Pays, but what was bought needs the help desk',
    ending: { status: 'succeeded', delivery: 'manual_intervention' },
  },
} satisfies Record<string, { number: string; about: string; ending: Ending }>;

/** The one card rule of the festival, as the `conditions` of whatever has it. */
export const CARD_RULE = {
  conditionId: 'harbour-card',
  type: 'card_bin',
  label: 'Harbour Card',
  checkpoints: ['precheck', 'payment'],
};

const passesCardRule = (digits: unknown) => String(digits).startsWith('4111');

/** Refuses a precheck or a purchase whose `conditionInputs` don't pass `CARD_RULE`. */
export function requireEligibleCard(conditionInputs: unknown): void {
  const inputs = (conditionInputs ?? {}) as Record<string, unknown>;
  if (!passesCardRule(inputs[CARD_RULE.conditionId])) {
    throw refuseFlat(400, { error: 'CONDITION_FAILED', message: 'This card is not eligible' });
  }
}

/** The payment provider. Each family tells of a payment in the words of its own status call. */
export class Payments {
  readonly all: Payment[] = [];

  open(bill: Bill): Payment {
    const id = randomUUID();
    const payment: Payment = {
      ...bill,
      intent: {
        paymentId: `pay_${id}`,
        paymentIntentId: `fake_intent_${id}`,
        clientSecret: `fake_secret_${randomUUID()}`,
      },
      holdId: `hold_${id}`,
      status: 'pending',
      isCardRefused: false,
      delivery: 'pending',
      isSubmitted: false,
    };
    this.all.push(payment);
    return payment;
  }

  /** A payment by its id; nobody reaches somebody else's. */
  require(visitor: Visitor, paymentId: unknown): Payment {
    const found = this.all.find(({ intent }) => intent.paymentId === paymentId);
    if (found?.visitor.id === visitor.id) return found;
    throw refuse(404, 'PAYMENT_NOT_FOUND', 'There is no such payment');
  }

  /** Takes a test card, or the phone's wallet when there is no number. */
  submit(payment: Payment, cardNumber?: string): void {
    if (payment.isSubmitted) {
      const code = 'TEST_CARD_ALREADY_SUBMITTED';
      throw refuseFlat(409, { error: code, code });
    }
    if (payment.status !== 'pending') {
      throw refuseFlat(409, { error: 'This payment is no longer open' });
    }
    payment.isSubmitted = true;
    const card = Object.values(TEST_CARDS).find(({ number }) => number === cardNumber);
    const isEligible = !payment.hasCardRule || passesCardRule(cardNumber);
    this.end(payment, card?.ending ?? (isEligible ? PAID : CARD_REFUSED));
  }

  /** The money of a pending payment comes in after all, or what was delayed arrives. */
  settle(payment: Payment): void {
    if (isOutstanding(payment)) this.end(payment, PAID);
  }

  /** Only a pending payment can be cancelled. */
  cancel(payment: Payment): void {
    if (payment.status === 'pending') this.end(payment, { status: 'cancelled' });
  }

  private end(payment: Payment, ending: Ending): void {
    Object.assign(payment, ending);
    if (ending.delivery === 'issued') payment.deliver();
  }
}

/** It holds its goods: it can still be paid, or it was. */
export const isStanding = ({ status }: Payment) => status === 'pending' || status === 'succeeded';

/** The money or the goods are still to come. */
export const isOutstanding = (payment: Payment) =>
  isStanding(payment) && payment.delivery !== 'issued';
