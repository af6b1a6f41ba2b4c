/*
 * Sells tickets in memory: a cart is checked against limits and stock, priced, and turned into an
 * order that holds its places until a deadline. `orders` is the record behind this. No stock
 * counter is kept; what is left is computed from the orders whose payments still stand, so
 * cancelling a payment is enough to free its tickets. Expiry has no timer: expired holds are
 * dropped when a request comes in, which has to happen before stock is read. Tickets are issued
 * through the `deliver` callback that each payment carries.
 */
import { readBody, readText, refuse, refuseFlat, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { CARD_RULE, isStanding, requireEligibleCard, type Payment } from '../payments.ts';
import { ticketSeatOf } from '../seating.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import {
  countOf,
  DISCOUNT_CODES,
  EVENT_LIMITS,
  hasCardRule,
  OFFERS,
  percentOff,
  priceCart,
  readCart,
  ticketOf,
  type Line,
  type Offer,
} from '../ticketOffice.ts';
import { issueTicket } from '../tickets.ts';
import type { Visitor } from '../visitors.ts';

interface Order {
  /** The buyer's idempotency key. A repeated key gets the first answer again. */
  key: string;
  lines: Line[];
  payment: Payment;
  reservedUntil: Date;
  answer: object;
}

/** The ticket sale: offers, holds and orders. */
export const discover: Family = (app, state) => {
  const { payments, seating } = state;
  const orders: Order[] = [];
  const terms = { holdSeconds: 600 };
  /** The holds that the app has asked to release, even if that was refused. */
  const releases: string[] = [];

  /** Releases the holds that have expired, unless a card was submitted. */
  function dropExpiredHolds() {
    // Dropped orders stay in the list, so a repeated key still finds its order. It also means that
    // later requests cancel an expired payment again, which `payments.cancel` must bear. A hold
    // ends at the very instant of `reservedUntil`.
    for (const { payment, reservedUntil } of orders) {
      if (!payment.isSubmitted && reservedUntil <= state.now()) payments.cancel(payment);
    }
  }

  /** The lines that are held or sold, for one buyer or for everybody. */
  const taken = (buyer?: Visitor) =>
    orders
      .filter(
        ({ payment }) => isStanding(payment) && (buyer ?? payment.visitor) === payment.visitor,
      )
      .flatMap(({ lines }) => lines);

  // Without a buyer, `taken` compares each payment's visitor with itself and so counts everybody's
  // lines. A stock of 10 with lines of 2 and 3 taken leaves 5.
  const leftOf = (offer: Offer) =>
    offer.stock - countOf(taken().filter((line) => line.offer === offer));

  function requireRoom(buyer: Visitor, lines: Line[]) {
    // The personal limits count what the buyer already holds or bought plus the new cart: 3 held
    // and 2 in the cart make 5, which breaks a limit of 4. A limit that isn't set becomes Infinity
    // and refuses nobody.
    const all = [...taken(buyer), ...lines];
    for (const { offer, quantity } of lines) {
      const { id: tickettype_id, eventId, maxPerUser: max_per_user } = offer;
      const max_tickets_per_person = EVENT_LIMITS[eventId];
      const ofEvent = countOf(all.filter((line) => line.offer.eventId === eventId));
      if (ofEvent > (max_tickets_per_person ?? Infinity)) {
        throw refuseFlat(409, { error: 'Too many tickets for this event', max_tickets_per_person });
      }
      if (countOf(all.filter((line) => line.offer === offer)) > (max_per_user ?? Infinity)) {
        const error = 'Too many tickets of this type';
        throw refuseFlat(409, { error, tickettype_id, max_per_user });
      }
      // Stock is compared with the line's own quantity, because the new cart isn't in `orders`
      // yet, while `leftOf` has already subtracted everybody's lines, the buyer's included.
      const available = leftOf(offer);
      if (quantity > available) {
        throw refuseFlat(409, { error: 'Not enough tickets are left', tickettype_id, available });
      }
    }
  }

  // The cart, the card, the room and the price are checked before `payments.open`, so a refusal by
  // one of them leaves no payment behind.
  function placeOrder(visitor: Visitor, key: string, body: Record<string, unknown>): Order {
    const lines = readCart(body.cart);
    if (hasCardRule(lines)) requireEligibleCard(body.conditionInputs);
    requireRoom(visitor, lines);
    const priced = priceCart(lines, body.discountCode);
    const payment = payments.open({
      visitor,
      amount: priced.totalAmount,
      purpose: lines.map(({ offer, quantity }) => `${quantity} × ${offer.name}`).join(', '),
      hasCardRule: hasCardRule(lines),
      // `hold` is declared further down, since it needs the payment first. This works as long as
      // `payments.open` doesn't call `deliver` at once: reading `hold` before its declaration has
      // run would throw.
      deliver: () => {
        for (const { offer, seat } of hold.places) {
          const ticket = { ...ticketOf(offer, state.now()), ...ticketSeatOf(offer, seat) };
          issueTicket(state.tickets, visitor, ticket);
        }
      },
    });
    // 600 seconds become 600,000 ms. The deadline is fixed here, so a later change of the terms
    // affects new orders only.
    const reservedUntil = new Date(state.now().getTime() + terms.holdSeconds * 1000);
    const hold = seating.hold(state.tickets, { payment, reservedUntil, lines });
    const answer = {
      orderKey: `order-${orders.length + 1}`,
      payment: payment.intent,
      order: { ...priced, reservedUntil, ticketPaymentIntentId: payment.holdId },
      ...seating.describe(hold),
    };
    const order = { key, lines, payment, reservedUntil, answer };
    orders.push(order);
    return order;
  }

  // Guests can see prices too. The other event ids are activities, whose slots `slots.ts` lists.
  app.get('/api/tickets/event-slots/:eventId', async (c, next) => {
    const eventId = Number(c.req.param('eventId'));
    const offers = OFFERS.filter((offer) => offer.eventId === eventId);
    if (offers.length === 0) return next();
    // This route lies outside `/api/discover/`, so the middleware below doesn't drop the holds for
    // it.
    dropExpiredHolds();
    const ticketTypes = offers.map((offer) => {
      const { id, code, name, price, offerPrice, maxPerUser } = offer;
      const { eventDate: from, endDate: to } = ticketOf(offer, state.now());
      return {
        ...{ id, code, name, price, maxPerUser, from, to },
        available: leftOf(offer) > 0,
        userHasReservation: false,
        currency: 'HKD',
        conditions: [],
        ...(offerPrice !== undefined && {
          offerPrice,
          listPrice: price,
          discountPercent: percentOff(offer),
          offerConditions: [CARD_RULE],
        }),
      };
    });
    return success(c, { maxTicketsPerPerson: EVENT_LIMITS[eventId] ?? null, ticketTypes });
  });

  app.use('/api/discover/*', signedIn(state), async (_c, next) => {
    dropExpiredHolds();
    await next();
  });

  app.post('/api/discover/precheck', async (c) => {
    const { cart, conditionInputs } = await readBody(c);
    if (hasCardRule(readCart(cart))) requireEligibleCard(conditionInputs);
    return success(c);
  });

  app.post('/api/discover/quote', async (c) => {
    const body = await readBody(c);
    return success(c, { order: priceCart(readCart(body.cart), readText(body, 'discountCode')) });
  });

  app.post('/api/discover/start-purchase', async (c) => {
    const body = await readBody(c);
    const key = `${c.var.visitor.id} ${readText(body, 'idempotencyKey')}`;
    // The visitor's id is part of the key, so two buyers who send the same key don't share an
    // order. Nothing is awaited between this search and `orders.push`, so two simultaneous
    // requests can't both place one.
    const order = orders.find((one) => one.key === key) ?? placeOrder(c.var.visitor, key, body);
    return success(c, order.answer);
  });

  // These two also serve paid invitations.
  app.get('/api/discover/status/:paymentId', (c) => {
    const { status, isCardRefused, delivery } = payments.require(
      c.var.visitor,
      c.req.param('paymentId'),
    );
    const conditionStatus = isCardRefused ? 'fail' : 'pass';
    return success(c, { status, conditionStatus, ticketStatus: delivery });
  });

  app.post('/api/discover/cancel', async (c) => {
    const holdId = readText(await readBody(c), 'ticketPaymentIntentId');
    const payment = payments.all.find((one) => one.holdId === holdId);
    // A missing payment gives undefined here, which differs from the visitor's id, so an unknown
    // hold and somebody else's get the same 404.
    if (payment?.visitor.id !== c.var.visitor.id) {
      throw refuse(404, 'HOLD_NOT_FOUND', 'There is no such hold');
    }
    releases.push(holdId);
    if (payment.status === 'succeeded') throw refuse(409, 'ALREADY_PAID', 'This order is paid');
    payments.cancel(payment);
    return success(c);
  });

  // For tests.
  app.get('/discover/releases', (c) => c.json(releases));
  app.post('/discover/terms', async (c) => success(c, Object.assign(terms, await readBody(c))));

  addPage(app, state, {
    path: '/sandbox/discounts',
    title: 'Discount codes',
    about: 'For the cart of tickets. Two Night Owls are left; the Front Deck has a card rule.',
    entries: () => [
      ...[...DISCOUNT_CODES].map(([code, { about }]) => ({ text: about, code })),
      {
        text: `A cart holds its tickets for ${terms.holdSeconds} seconds.`,
        buttons: [20, 600].map((holdSeconds) => ({
          label: `${holdSeconds} seconds`,
          post: '/discover/terms',
          body: { holdSeconds },
        })),
      },
    ],
  });
};
