/*
 * Sells upgrades and points, from the list of offers through payment to delivery. `readOrder`
 * checks a request against the offer, its limits and the visitor's tickets; the start route then
 * opens a payment and hands it a callback that delivers the goods. Each order is kept together
 * with its live payment, and the remaining stock is worked out from that list instead of being
 * counted down. The offers shown and the orders accepted use the same limit calculation, so a
 * change there affects both.
 */
import { calendarOf } from '../festival/calendar.ts';
import { BOOKING_IDS } from '../festival/editions.ts';
import { readBody, refuseFlat, success } from '../http.ts';
import { CARD_RULE, isStanding, requireEligibleCard, type Payment } from '../payments.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import { issueTicket, type TicketItem } from '../tickets.ts';
import { OFFERS, type Offer } from '../topUpOffers.ts';
import type { Visitor } from '../visitors.ts';
import { MINOR_UNITS_PER_POINT } from '../wallet.ts';

interface Order {
  offer: Offer;
  quantity: number;
  visitor: Visitor;
  /**
   * Set only for upgrades: an offer without `upgrades` has no eligible origins.
   */
  originTicketGuid?: string;
}

const grantKeyOf = ({ id }: Offer) => `topup:${id}`;

/** The fee is rounded to whole dollars. */
function totalOf({ offer, quantity }: Order): number {
  // The fee is worked out on the whole order, not per unit. Three at 88 with a rate of 0.05 make
  // 264, a fee of 13.2 rounded to 13, and 277 in total; rounding each unit's 4.4 would give a fee
  // of 12.
  const amount = offer.price * quantity;
  return amount + Math.round(amount * Number(offer.feeRate ?? 0.05));
}

function statusOf({ status, isCardRefused, delivery }: Payment): string {
  // A refused card is reported first, whatever the payment's status. A payment that succeeded
  // still counts as failed fulfilment unless its delivery is `issued`.
  if (isCardRefused) return 'card_refused';
  if (status === 'pending') return 'pending';
  if (status !== 'succeeded') return 'payment_failed';
  return delivery === 'issued' ? 'fulfilled' : 'fulfillment_failed';
}

function requireOffer(id: unknown): Offer {
  const offer = OFFERS.find((candidate) => candidate.id === id);
  if (offer) return offer;
  throw refuseFlat(404, { error: 'TOPUP_NOT_FOUND', message: 'There is no such top-up' });
}

/** The sale of upgrades and points. */
export const topup: Family = (app, state) => {
  const orders: (Order & { payment: Payment })[] = [];
  const { at } = calendarOf(state.now());

  app.use('/api/topups/*', signedIn(state));
  app.use('/api/topup/*', signedIn(state));

  /**
   * What is left of each limit. An order counts once its card is submitted, unless the payment
   * fails.
   */
  function remaining(offer: Offer, visitor: Visitor, ticketGuid?: string) {
    // Starts from the limit and takes off the quantity of each order that counts, never going
    // below 0. A limit of 10 with orders of 4 and 3 leaves 3; no limit at all stays `Infinity`.
    const left = (limit: number | undefined, counts: (order: Order) => boolean) =>
      orders
        .filter(({ payment }) => payment.isSubmitted && isStanding(payment))
        .filter((order) => order.offer === offer && counts(order))
        .reduce((rest, { quantity }) => Math.max(rest - quantity, 0), limit ?? Infinity);
    const global = left(offer.stock, () => true);
    const user = left(offer.perVisitor, (order) => order.visitor.id === visitor.id);
    // Orders for an upgrade always carry an origin guid, so for such an offer a call without
    // `ticketGuid` matches none of them and leaves the full ticket limit.
    const ticket = left(offer.perTicket, (order) => order.originTicketGuid === ticketGuid);
    return { global, user, all: Math.min(global, user, ticket) };
  }

  function availability(offer: Offer, visitor: Visitor, ticket?: TicketItem) {
    const { global, all } = remaining(offer, visitor, ticket?.ticketGuid);
    // The order decides the answer: sold out for everyone comes before the visitor's own limit,
    // and a conflict is reported only while something is left to buy.
    if (global === 0) return 'UNAVAILABLE';
    if (all === 0) return 'MAX_ACQUIRED';
    // The test for `undefined` matters: without it, a missing ticket would equal a missing
    // `conflictsWith` and the offer would seem to conflict.
    const conflicts = ticket !== undefined && ticket.ticketType === offer.conflictsWith;
    return conflicts ? 'CONFLICTING' : 'AVAILABLE';
  }

  // Tickets that came from an upgrade carry `origin_ticket_guid` and are left out, so an upgrade
  // can't serve as the origin of another one.
  const originsOf = ({ upgrades = [] }: Offer, { id }: Visitor) =>
    state.tickets
      .filter(({ holderId, item }) => holderId === id && item.origin_ticket_guid === undefined)
      .map(({ item }) => item)
      .filter(
        ({ ticketType = '', status }) => upgrades.includes(ticketType) && status !== 'cancelled',
      );

  /** The format of the answer. `Infinity` becomes null in JSON. */
  function describe(offer: Offer, visitor: Visitor) {
    const { global, user } = remaining(offer, visitor);
    // The offer's own status is worked out without a ticket and so can't be `CONFLICTING`; that
    // answer appears only in the entries for each origin ticket.
    const origins = originsOf(offer, visitor);
    const grant =
      offer.template === undefined
        ? { kind: 'ticket', tickettype_id: offer.ticket }
        : { kind: 'monetary', template_id: offer.template };
    return {
      id: offer.id,
      display: offer.display,
      status: availability(offer, visitor),
      pricing: { amount: offer.price, currency: 'HKD', service_fee_rate: offer.feeRate },
      grants: [{ ...grant, grant_key: grantKeyOf(offer) }],
      conditions: offer.hasCardRule ? [CARD_RULE] : [],
      max_checkout_quantity: offer.perOrder,
      availability_details: [{ remaining_user: user, remaining_global: global }],
      per_origin_ticket: Object.fromEntries(
        origins.map((ticket) => [
          ticket.ticketGuid,
          {
            status: availability(offer, visitor, ticket),
            remaining: remaining(offer, visitor, ticket.ticketGuid).all,
          },
        ]),
      ),
      eligible_origin_tickets: origins.map(({ ticketGuid, ticketType }) => ({
        ticket_guid: ticketGuid,
        tickettype_id: ticketType,
      })),
    };
  }

  function deliver({ offer, quantity, visitor, originTicketGuid }: Order): void {
    const { template: templateId, day } = offer;
    const grantKey = grantKeyOf(offer);
    // Each unit becomes a ticket or card of its own: a quantity of 3 makes three, all with the
    // same grant key.
    for (let unit = 0; unit < quantity; unit += 1) {
      // An offer without a template grants a ticket. With `day` 2 it starts and ends on day 2;
      // without a day it runs from day 1 to 23:59 on day 3.
      if (templateId === undefined) {
        issueTicket(state.tickets, visitor, {
          eventServiceId: BOOKING_IDS.active,
          ticketType: offer.ticket,
          eventDate: at(day ?? 1),
          endDate: at(day ?? 3, '23:59'),
          price: offer.price,
          origin_ticket_guid: originTicketGuid,
          grant_key: grantKey,
        });
      } else {
        // The number of points is read from the template id, so `TAVO-200` gives 200 times the
        // minor units. Any other form of id would turn the amount into `NaN`.
        const amount = Number(templateId.replace('TAVO-', '')) * MINOR_UNITS_PER_POINT;
        state.wallet.grantCard({ holderId: visitor.id, templateId, amount, grantKey });
      }
    }
  }

  function readOrder(body: Record<string, unknown>, visitor: Visitor): Order {
    const refusal = (error: string, message: string) => refuseFlat(409, { error, message });
    const offer = requireOffer(body.topupId);
    // The visitor must both hold the ticket and be its intended holder to use it as an origin.
    const origin = originsOf(offer, visitor).find(
      ({ ticketGuid, intendedHolderSub }) =>
        ticketGuid === body.originTicketGuid && intendedHolderSub === visitor.id,
    );
    if (offer.upgrades && !origin) {
      throw refusal('INVALID_ORIGIN_TICKET', 'This upgrade isn’t for that ticket');
    }
    // Only a conflict is refused here. The two sold-out answers pass on to the quantity check,
    // where `most` is then 0 and any valid quantity is too many.
    if (availability(offer, visitor, origin) === 'CONFLICTING') {
      throw refusal('TOPUP_CONFLICT', 'Your ticket includes this already');
    }
    const { quantity } = body;
    // The smallest limit wins: 2 left with 4 per order allows 2. The default of 50 also keeps
    // `most` finite for an offer without limits.
    const most = Math.min(remaining(offer, visitor, origin?.ticketGuid).all, offer.perOrder ?? 50);
    // This must come before the comparison with `most`, since text such as "2" would be converted
    // there and pass.
    if (typeof quantity !== 'number' || !Number.isInteger(quantity) || quantity < 1) {
      throw refuseFlat(400, { error: 'The quantity must be a whole number from 1 on' });
    }
    if (quantity > most) throw refusal('TOPUP_LIMIT', `You can buy ${most} more of this`);
    if (offer.hasCardRule) requireEligibleCard(body.conditionInputs);
    return { offer, quantity, visitor, originTicketGuid: origin?.ticketGuid };
  }

  app.get('/api/topups/available', (c) => {
    if (c.req.query('event_id') === undefined) {
      throw refuseFlat(400, { error: '"event_id" is missing' });
    }
    const { visitor } = c.var;
    // Upgrades are hidden from visitors who have no ticket to upgrade; other offers are shown to
    // everyone.
    const offers = OFFERS.filter(
      (offer) => !offer.upgrades || originsOf(offer, visitor).length > 0,
    );
    return c.json({ success: true, top_ups: offers.map((offer) => describe(offer, visitor)) });
  });

  app.post('/api/topup/precheck', async (c) => {
    const { topupId, conditionInputs } = await readBody(c);
    // Checks only the offer and the card rule. Stock, origin and quantity are checked when the
    // order starts.
    if (requireOffer(topupId).hasCardRule) requireEligibleCard(conditionInputs);
    return success(c);
  });

  app.post('/api/topup/start', async (c) => {
    const order = readOrder(await readBody(c), c.var.visitor);
    const payment = state.payments.open({
      visitor: order.visitor,
      amount: totalOf(order),
      purpose: `${order.quantity} × ${order.offer.display}`,
      hasCardRule: order.offer.hasCardRule,
      // Nothing is granted by this route: the payment receives the callback, which keeps hold of
      // the checked order.
      deliver: () => deliver(order),
    });
    // The order holds the same payment object, not a snapshot, so `remaining` sees later changes
    // of its state. The push also comes before the key is built, which makes the first one
    // `TU-1001`.
    orders.push({ ...order, payment });
    return success(c, {
      orderKey: `TU-${1000 + orders.length}`,
      payment: payment.intent,
      topup: { totalAmount: payment.amount, currency: 'HKD' },
    });
  });

  app.get('/api/topup/status/:paymentId', (c) => {
    const payment = state.payments.require(c.var.visitor, c.req.param('paymentId'));
    return success(c, { status: statusOf(payment), payment: { status: payment.status } });
  });
};
