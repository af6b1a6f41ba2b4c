import { randomUUID } from 'node:crypto';

import { refuse, refuseFlat } from './http.ts';
import type { Visitor } from './visitors.ts';

/** The details of a payment, from the family that requests it. */
export interface Bill {
  visitor: Visitor;
  /** In major units, such as dollars. */
  amount: number;
  /** A short description for the page of payments. */
  purpose: string;
  /** If true, only a card that passes `CARD_RULE` can pay. Any other is refunded. */
  hasCardRule?: boolean;
  /** Delivers what was bought. Called once, after a successful payment. */
  deliver(): void;
}

export interface Payment extends Bill {
  /** The `payment` field of an answer, which the app needs to pay. */
  intent: { paymentId: string; paymentIntentId: string; clientSecret: string };
  /** The `ticketPaymentIntentId`, which the app sends to release the tickets that are held. */
  holdId: string;
  status: 'pending' | 'succeeded' | 'failed' | 'cancelled' | 'refunded';
  /** The card failed `CARD_RULE`: `conditionStatus` is "fail". */
  isCardRefused: boolean;
  /** The state of the delivery after the payment. */
  delivery: 'pending' | 'issued' | 'delayed' | 'manual_intervention';
  /** The test card form was submitted. */
  isSubmitted: boolean;
}

type Ending = Partial<Pick<Payment, 'status' | 'isCardRefused' | 'delivery'>>;

const PAID: Ending = { status: 'succeeded', delivery: 'issued' };
const CARD_REFUSED: Ending = { status: 'refunded', isCardRefused: true };

/** Any other number pays too, except where `CARD_RULE` applies. */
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

/** The festival's only card rule, in the format of `conditions`. */
export const CARD_RULE = {
  conditionId: 'harbour-card',
  type: 'card_bin',
  label: 'Harbour Card',
  checkpoints: ['precheck', 'payment'],
};

const passesCardRule = (digits: unknown) => String(digits).startsWith('4111');

/** Checks the `conditionInputs` of a precheck or a purchase against `CARD_RULE`. */
export function requireEligibleCard(conditionInputs: unknown): void {
  const inputs = (conditionInputs ?? {}) as Record<string, unknown>;
  if (!passesCardRule(inputs[CARD_RULE.conditionId])) {
    throw refuseFlat(400, { error: 'CONDITION_FAILED', message: 'This card is not eligible' });
  }
}

/** The payment provider. Each family has its own status call, with its own names for the states. */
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

  /** Finds a payment by its id. Other visitors' payments don't count. */
  require(visitor: Visitor, paymentId: unknown): Payment {
    const found = this.all.find(({ intent }) => intent.paymentId === paymentId);
    if (found?.visitor.id === visitor.id) return found;
    throw refuse(404, 'PAYMENT_NOT_FOUND', 'There is no such payment');
  }

  /** Submits a test card, or the phone's wallet if there is no number. */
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

  /** Completes a pending payment, or a delayed delivery. */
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

/** Whether the payment still holds its goods: it can be paid, or has been. */
export const isStanding = ({ status }: Payment) => status === 'pending' || status === 'succeeded';

/** Whether the payment or the delivery is still to come. */
export const isOutstanding = (payment: Payment) =>
  isStanding(payment) && payment.delivery !== 'issued';
