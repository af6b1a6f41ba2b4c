/*
 * Serves the buyer's side of sessions in which visitors bid a price and later buy at the session's
 * final price. An invitation or an unused voucher lets a visitor in, a bid is stored in the
 * session, and a visitor who holds a purchase right accepts it to open a payment, whose delivery
 * issues the tickets. The `sessions` array is made once and shared with the pricing desk, so both
 * work on the same objects. Handlers find their session or right through the `require` helpers,
 * which throw the refusals, and shape the answer with the `tell` helpers.
 */
import type { Context } from 'hono';

import { calendarOf } from '../festival/calendar.ts';
import { readBody, refuseFlat, success } from '../http.ts';
import { HANDLING_FEE_RATE, MAX_PER_USER, PAYMENT_WINDOW_MINUTES } from '../pricing.ts';
import type { PricingSession, Right } from '../pricing.ts';
import { servePricingDesk } from '../pricingDesk.ts';
import { createSampleSessions } from '../pricingSamples.ts';
import { signedIn } from '../sessions.ts';
import type { Family, SandboxEnv } from '../state.ts';
import { ticketOf } from '../ticketOffice.ts';
import { issueTicket } from '../tickets.ts';
import type { Visitor } from '../visitors.ts';

type Call = Context<SandboxEnv>;

/**
 * Accepting a right leaves these figures as they are. `terms.sold` grows when the payment is
 * delivered.
 */
const stockOf = ({ terms }: PricingSession) => ({
  allocated_quantity: terms.allocated,
  sold_count: terms.sold,
  reserved_count: 0,
  max_per_user: MAX_PER_USER,
  payment_window_minutes: PAYMENT_WINDOW_MINUTES,
});

/**
 * Gives an empty object unless the right is waiting, so that spreading it leaves the two fields
 * out instead of setting them to null.
 */
const placeOf = (right: Right | undefined) =>
  right?.status === 'waiting'
    ? { live_position: right.place, queue_position: right.firstPlace }
    : {};

/**
 * Bids are stored as bare prices without an id, so the submission id is made from the right's: a
 * right `7` with a bid gives `bid-7`. Without a right the result is undefined, which JSON leaves
 * out.
 */
function tellRight(session: PricingSession, visitorId: string) {
  const right = session.rightOf(visitorId);
  return (
    right && {
      id: right.id,
      status: right.status,
      submission_id: session.bids.has(visitorId) ? `bid-${right.id}` : null,
      final_market_price: session.finalPrice,
      max_quantity: MAX_PER_USER,
      grace_expires_at: right.turnEndsAt === undefined ? null : new Date(right.turnEndsAt),
      ...placeOf(right),
      session: stockOf(session),
    }
  );
}

function tellSubmission({ bids }: PricingSession, visitorId: string) {
  const submitted_price = bids.get(visitorId);
  return submitted_price === undefined ? undefined : { submitted_price };
}

function tellInvitation({ invitations }: PricingSession, { id: user_id, email }: Visitor) {
  const id = invitations.get(user_id);
  return id === undefined ? undefined : { id, user_id, email };
}

/**
 * Narrows the type for the caller. Only `undefined` counts as missing, so 0 or an empty string
 * passes.
 */
function found<T>(value: T | undefined, what: string): T {
  if (value === undefined) throw refuseFlat(404, { error: `There is no such ${what}` });
  return value;
}

/** "Name your price": bids, the queue and the purchases. */
export const pricing: Family = (app, state) => {
  const sessions = createSampleSessions(state);
  const { at } = calendarOf(state.now());
  servePricingDesk(app, state, sessions);
  // Must stay above the routes below: Hono runs handlers in the order they were added, and those
  // routes read `c.var.visitor`.
  app.use('/api/pricing/*', signedIn(state));

  // An invitation is enough by itself, even where the session also names a voucher. A voucher
  // counts only while it is unused.
  const mayTakePart = ({ terms, invitations }: PricingSession, visitorId: string) =>
    invitations.has(visitorId) ||
    state.wallet
      .vouchersOf(visitorId)
      .some(({ template_id, status }) => template_id === terms.voucher && status === 'UNUSED');

  // `invitations` leads from visitor id to invitation id, so this searches the entries of all
  // sessions backwards. For an unknown id `visitorId` is undefined and no visitor is found.
  function inviteeOf(invitationId: string | undefined): Visitor | undefined {
    const all = sessions.flatMap(({ invitations }) => [...invitations]);
    const [visitorId] = all.find(([, id]) => id === invitationId) ?? [];
    return state.visitors.find(({ id }) => id === visitorId);
  }

  // The `invitationId` in the query only picks the wording of the refusal. It doesn't let anybody
  // in.
  function requireSession(c: Call): PricingSession {
    const session = found(
      sessions.find(({ terms }) => terms.id === c.req.param('id')),
      'session',
    );
    if (mayTakePart(session, c.var.visitor.id)) return session;
    if (session.terms.voucher !== undefined) {
      throw refuseFlat(403, { error: 'You need a qualifying unused voucher' });
    }
    const error = inviteeOf(c.req.query('invitationId'))
      ? 'This invitation was sent to a different account'
      : 'You are not invited to this session';
    throw refuseFlat(403, { error });
  }

  // Searches only the visitor's own rights, so somebody else's right gives the same 404 as an
  // unknown one. The match also backs the cast below: this session has a right for this visitor.
  function requireRight(c: Call) {
    const visitorId = c.var.visitor.id;
    const session = found(
      sessions.find(({ rights }) => rights.get(visitorId)?.id === c.req.param('id')),
      'purchase right',
    );
    return { session, right: session.rightOf(visitorId) as Right };
  }

  // The order decides what the visitor is told: one who has paid hears so even when the session
  // has left `purchasing`, instead of hearing that it isn't their turn.
  function requireTurn({ terms }: PricingSession, { status }: Right): void {
    if (status === 'expired' || status === 'forfeited') {
      throw refuseFlat(410, { error: 'This purchase right has expired' });
    }
    if (status === 'paid') {
      throw refuseFlat(409, { error: 'You have bought already', code: 'HOLDER_LIMIT_REACHED' });
    }
    if (status === 'waiting' || terms.status !== 'purchasing') {
      throw refuseFlat(409, { error: 'It is not your turn' });
    }
  }

  // The window follows from the status. The first arguments to `at` are 2 and 3 for a draft, 0 and
  // 3 while collecting, and 0 and 0 afterwards, where the times 12:00 and 18:00 keep the opening
  // before the closing.
  const factsOf = ({ terms: { status, voucher, offer } }: PricingSession) => ({
    status,
    eligibility_mode: voucher === undefined ? 'invitation' : 'voucher',
    currency: 'HKD',
    event_id: offer.eventId,
    ticket_type_id: offer.code,
    submission_opens_at: at(status === 'draft' ? 2 : 0, '12:00'),
    submission_closes_at: at(status === 'draft' || status === 'collecting' ? 3 : 0, '18:00'),
  });

  app.get('/api/pricing/sessions/eligible', (c) => {
    const { id } = c.var.visitor;
    const own = sessions.filter((one) => one.terms.status !== 'draft' && mayTakePart(one, id));
    const rows = own.map((session) => ({
      ...factsOf(session),
      session_id: session.terms.id,
      user_state: session.stateOf(id),
      eligibility_voucher_template_ids: [session.terms.voucher].filter(Boolean),
      ...placeOf(session.rightOf(id)),
    }));
    return success(c, rows);
  });

  app.get('/api/pricing/sessions/:id', (c) => {
    const session = requireSession(c);
    const { visitor } = c.var;
    const { offer } = session.terms;
    const event = state.documents.find(
      ({ _type, bookingId, language }) =>
        _type === 'event' && bookingId === offer.eventId && language === 'en',
    );
    return success(c, {
      session: {
        ...factsOf(session),
        ...stockOf(session),
        face_value: offer.price,
        calculated_avg_price: session.finalPrice,
        handling_fee_rate: String(HANDLING_FEE_RATE),
        ticket_type_name: offer.name,
        event: { name: event?.title },
      },
      invitation: tellInvitation(session, visitor),
      hasSubmitted: session.bids.has(visitor.id),
      submission: tellSubmission(session, visitor.id),
      purchaseRight: tellRight(session, visitor.id),
    });
  });

  app.post('/api/pricing/sessions/:id/submit', async (c) => {
    const { price } = await readBody(c);
    const { terms, bids } = requireSession(c);
    // Comes before the status check, so a visitor who has bid gets the 409 for a duplicate even
    // after the collecting has ended.
    if (bids.has(c.var.visitor.id)) throw refuseFlat(409, { error: 'Duplicate submission' });
    if (terms.status !== 'collecting') {
      const error = `A session that is ${terms.status} cannot be accepting submissions`;
      throw refuseFlat(400, { error });
    }
    // A bid equal to the face value is accepted. The type is tested first, so a string such as
    // "500" is refused and not compared as a number.
    if (typeof price !== 'number' || price < terms.offer.price) {
      throw refuseFlat(400, { error: 'The price is below the face value' });
    }
    bids.set(c.var.visitor.id, price);
    return success(c, { submitted_price: price });
  });

  app.get('/api/pricing/sessions/:id/my-submission', (c) =>
    success(c, found(tellSubmission(requireSession(c), c.var.visitor.id), 'submission')),
  );

  app.get('/api/pricing/sessions/:id/invitation', (c) =>
    success(c, found(tellInvitation(requireSession(c), c.var.visitor), 'invitation')),
  );

  app.get('/api/pricing/invitations/:id/hint', (c) => {
    const { email } = found(inviteeOf(c.req.param('id')), 'invitation');
    return success(c, { masked_email: email.replace(/(?<=^.).*(?=@)/, '***') });
  });

  app.get('/api/pricing/sessions/:id/availability', (c) =>
    success(c, { available: requireSession(c).available }),
  );

  app.get('/api/pricing/sessions/:id/purchase-right', (c) => {
    const session = requireSession(c);
    const right = session.rightOf(c.var.visitor.id);
    // Runs before `tellRight`, so the answer shows the right as `watch` leaves it.
    if (right) session.watch(right);
    const purchaseRight = tellRight(session, c.var.visitor.id);
    return success(c, { hasPurchaseRight: right !== undefined, purchaseRight });
  });

  app.post('/api/pricing/purchase-rights/:id/accept', async (c) => {
    // A missing quantity becomes NaN, which passes the comparison with `MAX_PER_USER` and is then
    // stopped by `Number.isInteger`.
    const quantity = Number((await readBody(c)).quantity);
    const { visitor } = c.var;
    const { session, right } = requireRight(c);
    const { terms } = session;
    requireTurn(session, right);
    if (quantity > MAX_PER_USER) {
      throw refuseFlat(409, { error: 'That is over the limit', code: 'MAX_PER_USER_EXCEEDED' });
    }
    if (!Number.isInteger(quantity) || quantity < 1 || quantity > session.available) {
      throw refuseFlat(400, { error: `From 1 to ${session.available} tickets can be bought` });
    }

    // Each right has one open payment at a time. It can still be paid after the turn has ended.
    if (right.payment) state.payments.cancel(right.payment);
    // Read once and kept for `deliver`, so the tickets carry the price on which the amount was
    // based.
    const price = session.finalPrice;
    // The total is rounded once, not for each ticket. With a rate of 0.1, two tickets at 504 make
    // 1108.8 and cost 1109, where rounding each would give 1108.
    const amount = Math.round(price * quantity * (1 + HANDLING_FEE_RATE));
    right.payment = state.payments.open({
      visitor,
      amount,
      purpose: `${quantity} × ${terms.offer.name}, at the named price`,
      // Called on delivery, not here: until then the right isn't `paid` and nothing is added to
      // the sold count.
      deliver() {
        right.status = 'paid';
        terms.sold += quantity;
        for (let count = 0; count < quantity; count += 1) {
          issueTicket(state.tickets, visitor, { ...ticketOf(terms.offer, state.now()), price });
        }
      },
    });
    const { intent: payment, holdId: orderId } = right.payment;
    return success(c, { payment, pricing: { currency: 'HKD', amount, orderId } });
  });

  app.get('/api/pricing/purchase-rights/:id/payment-status', (c) => {
    requireRight(c);
    const { status, delivery } = state.payments.require(c.var.visitor, c.req.query('paymentId'));
    // The outer `status` follows the delivery, not the payment, so an order that is paid stays
    // `open` until its tickets are issued.
    return success(c, {
      payment: { status: status === 'refunded' ? 'failed' : status },
      status: delivery === 'issued' ? 'fulfilled' : 'open',
    });
  });

  app.post('/api/pricing/purchase-rights/:id/decline', (c) => {
    const { session, right } = requireRight(c);
    // A forfeited right skips the check, which would answer 410, so declining twice succeeds.
    if (right.status !== 'forfeited') requireTurn(session, right);
    if (right.payment) state.payments.cancel(right.payment);
    right.status = 'forfeited';
    return success(c);
  });
};
