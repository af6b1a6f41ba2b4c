/*
 * Sells the tickets of a paid invitation. The invitation is itself a ticket item of the visitor,
 * with its price options and conditions on it. Checkout opens a payment for one of these options,
 * and `deliver` then issues the tickets and marks the invitation as paid and complete. An
 * invitation has at most one standing order at a time, which `standingOrder` finds after it has
 * cancelled the expired holds.
 */
import type { Context } from 'hono';

import { readBody, readText, refuseFlat, success } from '../http.ts';
import { isStanding, type Payment, requireEligibleCard } from '../payments.ts';
import { signedIn } from '../sessions.ts';
import type { Family, SandboxEnv } from '../state.ts';
import { issueTicket, type TicketItem } from '../tickets.ts';
import type { Visitor } from '../visitors.ts';

interface Order {
  invite: TicketItem;
  /** The guest's idempotency key. A repeated key gets the first answer again. */
  key: string;
  payment: Payment;
  reservedUntil: Date;
  answer: object;
}

/**
 * Ten minutes, as 600,000 ms.
 */
const HOLD_MS = 10 * 60_000;

const hasCardRule = ({ conditions }: TicketItem) => (conditions as unknown[]).length > 0;

/** Paid invitations. The calls for tickets in `discover.ts` read and cancel their payments too. */
export const invitePayments: Family = (app, state) => {
  const orders: Order[] = [];

  app.use('/api/rsvp/invites/*', signedIn(state));

  function requireInvite(c: Context<SandboxEnv>): TicketItem {
    // All three conditions matter: the invitation must be the visitor's own, have this id, and
    // carry price options. Free invitations have an `inviteId` too, but nothing to pay.
    const found = state.tickets.find(
      ({ holderId, item }) =>
        holderId === c.var.visitor.id &&
        item.inviteId === c.req.param('inviteId') &&
        item.priceOptions !== undefined,
    );
    if (found) return found.item;
    throw refuseFlat(404, { error: 'INVITE_NOT_FOUND', message: 'There is no such invitation' });
  }

  function deliver(visitor: Visitor, invite: TicketItem, quantity: number) {
    const { eventServiceId, eventDate, endDate } = invite;
    const ticketType = String(invite.paymentTicketTypeId);
    for (let count = 0; count < quantity; count += 1) {
      const ticket = { eventServiceId, eventDate, endDate, ticketType, fromInvitation: true };
      const { item } = issueTicket(state.tickets, visitor, ticket);
      // Only the first ticket names the booking, since `??=` keeps a guid that is already there. A
      // quantity of 3 thus issues three tickets under one booking.
      invite.ticketGuid ??= `booking-${item.ticketGuid}`;
    }
    Object.assign(invite, { paymentDue: false, bookingComplete: true, ticketCount: quantity });
  }

  function placeOrder(visitor: Visitor, invite: TicketItem, key: string, quantity: unknown): Order {
    const prices = invite.priceOptions as { quantity: number; total: number }[];
    // The total is looked up, not multiplied, so only the quantities on offer can be bought. The
    // comparison is strict: the text "2" doesn't match the number 2 and is refused.
    const price = prices.find((option) => option.quantity === quantity);
    if (!price) throw refuseFlat(400, { error: 'INVALID_QUANTITY', message: 'Too many tickets' });
    const payment = state.payments.open({
      visitor,
      amount: price.total,
      purpose: `${price.quantity} × ${String(invite.ticketTypeName)}, by invitation`,
      hasCardRule: hasCardRule(invite),
      deliver: () => deliver(visitor, invite, price.quantity),
    });
    const answer = {
      orderKey: `invite-order-${orders.length + 1}`,
      payment: payment.intent,
      order: { currency: invite.ticketCurrency, totalAmount: price.total },
      hold: { ticketPaymentIntentId: payment.holdId },
    };
    const reservedUntil = new Date(state.now().getTime() + HOLD_MS);
    const order = { invite, key, payment, reservedUntil, answer };
    orders.push(order);
    return order;
  }

  /** The invitation's current order. A hold expires unless a card was submitted. */
  function standingOrder(invite: TicketItem): Order | undefined {
    for (const { payment, reservedUntil } of orders) {
      if (!payment.isSubmitted && reservedUntil <= state.now()) state.payments.cancel(payment);
    }
    // Cancelled orders are passed over, so after an expired hold the guest can check out again,
    // even with the same key, and gets a new order.
    return orders.find((order) => order.invite === invite && isStanding(order.payment));
  }

  app.get('/api/rsvp/invites/:inviteId/conditions', (c) =>
    success(c, { conditions: requireInvite(c).conditions }),
  );

  app.post('/api/rsvp/invites/:inviteId/precheck', async (c) => {
    if (hasCardRule(requireInvite(c))) requireEligibleCard((await readBody(c)).conditionInputs);
    return success(c);
  });

  app.post('/api/rsvp/invites/:inviteId/checkout', async (c) => {
    const invite = requireInvite(c);
    const body = await readBody(c);
    const key = readText(body, 'idempotencyKey');
    // Looked up after the last await, so no other request can place an order between this check
    // and `placeOrder`.
    const standing = standingOrder(invite);
    // Comes before the comparison of keys, so a paid invitation is refused even when the first key
    // is repeated.
    if (standing?.payment.status === 'succeeded') {
      throw refuseFlat(409, { error: 'INVITE_ALREADY_PAID' });
    }
    if (standing && standing.key !== key) {
      const { reservedUntil } = standing;
      throw refuseFlat(409, { error: 'INVITE_PAYMENT_IN_PROGRESS', reservedUntil });
    }
    // Also runs when a standing order is about to be returned, so a repeated call must send its
    // card conditions again.
    if (hasCardRule(invite)) requireEligibleCard(body.conditionInputs);
    const order = standing ?? placeOrder(c.var.visitor, invite, key, body.quantity ?? 1);
    return success(c, order.answer);
  });
};
