import { addClaimSamples } from '../claimSamples.ts';
import { type Handover, Handovers } from '../handovers.ts';
import { readBody, readText, refuse, refuseFlat, success } from '../http.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import { createVisitor, type Visitor } from '../visitors.ts';

/**
 * The format of a pending claim. A ticket from another visitor is already "claimed", and names its
 * receiver.
 */
function toPendingClaim({ ticket, sender, receiver, token }: Handover) {
  const { ticketType, eventServiceId, intendedHolderSub: _holder, ...item } = ticket.item;
  return {
    ...item,
    status: sender ? 'claimed' : 'issued',
    claim_token: token,
    intended_holder_sub: sender && receiver.id,
    ticketType: {
      ticket_short_name: ticketType,
      event_id: eventServiceId,
    },
  };
}

function toOffer({ ticket, sender, status }: Handover) {
  return {
    ticketGuid: ticket.item.ticketGuid,
    status,
    ticketTypeName: ticket.item.ticketTypeName ?? ticket.item.ticketType,
    ticketNumber: ticket.item.humanReadableId,
    isB2b: ticket.item.is_b2b === true,
    eventId: ticket.item.eventServiceId,
    sender: { firstName: sender?.firstName, lastName: sender?.lastName },
  };
}

const FEE_STATUSES = {
  pending: 'PENDING',
  succeeded: 'SUCCEEDED',
  failed: 'FAILED',
  refunded: 'FAILED',
  cancelled: 'CANCELLED',
};

/** Claims and transfers of tickets. */
export const claim: Family = (app, state) => {
  const handovers = new Handovers(state);
  addClaimSamples(app, state, handovers);

  app.use('/api/ticket-claim/*', signedIn(state));

  const findVisitor = (email: string) =>
    state.visitors.find((visitor) => visitor.email === email.toLowerCase());

  const heldBy = (visitor: Visitor, guid: unknown) =>
    state.tickets.find(({ holderId, item }) => holderId === visitor.id && item.ticketGuid === guid);

  function checkToken(visitor: Visitor, token: string | undefined) {
    const behind = handovers.list().filter((handover) => handover.token === token);
    const open = behind.find(({ status }) => status === 'pending');
    if (!open) return { exists: false, claimable: false, reason: 'not_found' };
    const { status, intended_holder_sub } = toPendingClaim(open);
    const isOwn = open.receiver === visitor;
    return {
      exists: true,
      is_for_current_user: isOwn,
      claimable: isOwn,
      status,
      intended_holder_sub,
    };
  }

  app.get('/api/ticket-claim/validate/:token', (c) =>
    c.json(checkToken(c.var.visitor, c.req.param('token'))),
  );
  app.get('/api/ticket-claim/status', (c) =>
    success(c, checkToken(c.var.visitor, c.req.query('token'))),
  );

  app.get('/api/ticket-claim/pending-claims', (c) =>
    success(c, handovers.pendingFor(c.var.visitor).map(toPendingClaim)),
  );

  app.post('/api/ticket-claim/confirm', async (c) => {
    const handover = handovers.requirePending(c.var.visitor, (await readBody(c)).ticketGuid);
    if (handovers.isFeeDue(handover)) {
      throw refuse(402, 'TRANSFER_FEE_REQUIRED', 'The handling fee has not been paid');
    }
    handovers.complete(handover);
    return success(c, { topupSummary: { failed: handover.soldOutBonuses } });
  });

  app.post('/api/user-service/lookup', signedIn(state), async (c) => {
    const found = findVisitor(readText(await readBody(c), 'email'));
    if (!found) throw refuseFlat(404, { error: 'There is no such account' });
    if (!found.isActive) {
      const details = { message: 'This address belongs to an account that was closed.' };
      throw refuseFlat(400, { error: 'Contact conflict', code: 'USER_MIXUP', details });
    }
    return success(c, { user: { id: found.id, email: found.email } });
  });

  app.post('/api/ticket-claim/transfer', async (c) => {
    const { visitor } = c.var;
    const { ticketGuid, recipient } = await readBody(c);
    const email = readText({ ...(recipient as object) }, 'email').toLowerCase();
    if (email === visitor.email) throw refuse(400, 'SELF_TRANSFER', 'This ticket is yours already');

    const held = heldBy(visitor, ticketGuid);
    if (held && (held.item.can_wallet_transfer !== true || held.item.status !== 'claimed')) {
      throw refuse(409, 'NOT_TRANSFERABLE', 'This ticket cannot be transferred');
    }
    const earlier = handovers.sentBy(visitor, ticketGuid);
    const ticket = held ?? (earlier ?? handovers.requirePending(visitor, ticketGuid)).ticket;
    if (earlier) handovers.end(earlier, 'withdrawn');

    const receiver = findVisitor(email) ?? createVisitor(email);
    if (!state.visitors.includes(receiver)) state.visitors.push(receiver);
    handovers.announce(handovers.offer(ticket, visitor, receiver));
    return success(c, { success: true, message: 'The ticket is on its way' });
  });

  app.delete('/api/ticket-claim/cancel-transfer/:guid', (c) => {
    const handover = handovers.sentBy(c.var.visitor, c.req.param('guid'));
    if (!handover) throw refuse(409, 'NO_PENDING_TRANSFER', 'This transfer is no longer open');
    handovers.end(handover, 'withdrawn');
    return success(c);
  });

  app.get('/api/ticket-claim/pending-offers', (c) => {
    const offers = handovers.pendingFor(c.var.visitor).filter(({ sender }) => sender);
    return success(c, offers.map(toOffer));
  });

  app.get('/api/ticket-claim/offer/:guid', (c) => {
    const handover = handovers
      .list()
      .filter(({ sender, receiver }) => sender && receiver === c.var.visitor)
      .find(({ ticket }) => ticket.item.ticketGuid === c.req.param('guid'));
    if (!handover) throw refuse(404, 'OFFER_NOT_FOUND', 'There is no such offer');
    return success(c, toOffer(handover));
  });

  app.post('/api/ticket-claim/decline/:guid', (c) => {
    handovers.end(handovers.requirePending(c.var.visitor, c.req.param('guid')), 'declined');
    return success(c);
  });

  // The sender's app reads this to announce the fee, the receiver's to charge it.
  app.get('/api/tickets/:guid/transfer-fee', (c) => {
    const guid = c.req.param('guid');
    const ticket =
      heldBy(c.var.visitor, guid) ?? handovers.requirePending(c.var.visitor, guid).ticket;
    return success(c, handovers.quote(ticket));
  });

  app.post('/api/ticket-claim/transfer-fee-payment', async (c) => {
    const { visitor } = c.var;
    const handover = handovers.requirePending(visitor, (await readBody(c)).ticketGuid);
    if (!handovers.isFeeDue(handover)) return success(c, { feeRequired: false });

    if (handover.payment) state.payments.cancel(handover.payment);
    const { fee, currency } = handovers.quote(handover.ticket);
    const amount = Number(fee);
    // The payment delivers nothing. After it, the app claims the ticket.
    const payment = state.payments.open({ visitor, amount, purpose: 'Handling fee', deliver() {} });
    handover.payment = payment;
    return success(c, {
      feeRequired: true,
      payment: payment.intent,
      fee: { amount, amountInCents: Math.round(amount * 100), currency },
      orderId: `fee_${payment.intent.paymentId}`,
    });
  });

  app.get('/api/ticket-claim/transfer-fee-payment/:id/status', (c) => {
    const { status } = state.payments.require(c.var.visitor, c.req.param('id'));
    return success(c, { status: FEE_STATUSES[status], isConfirmed: status === 'succeeded' });
  });
};
