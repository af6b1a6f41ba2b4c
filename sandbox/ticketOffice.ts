/*
 * Lists what can be bought and turns a visitor's cart into amounts to pay. A cart from a request
 * first goes through readCart, which ties each row to its offer, and the resulting lines are what
 * the pricing and counting functions expect. priceCart then takes either a discount code or the
 * card offer for each line and adds the service fee. A cart or code that can't be accepted is
 * refused by throwing, so callers get a complete result or none. Stock and limits are only data
 * here: pricing doesn't check them.
 */
import { calendarOf } from './festival/calendar.ts';
import { BOOKING_IDS } from './festival/editions.ts';
import { TICKETS } from './festival/ticketTypes.ts';
import { refuseFlat } from './http.ts';
import type { NewTicket } from './tickets.ts';

/** The tickets on sale, and the price of a cart. */

export interface Offer {
  id: number;
  eventId: number;
  code: string;
  name: string;
  price: number;
  stock: number;
  maxPerUser?: number;
  /** A lower price, only for cards that pass `CARD_RULE`. */
  offerPrice?: number;
  /** The first and last day of the festival on which the ticket is valid. */
  days: [number, number];
}

export interface Line {
  offer: Offer;
  quantity: number;
}

const festival = { eventId: BOOKING_IDS.active, stock: 500 };
const supper = { eventId: BOOKING_IDS.longTable, stock: 60, maxPerUser: 4 };

/**
 * Later properties win, so an offer's own values must follow the spreads: Night Owl's stock of 2
 * replaces the festival's 500.
 */
export const OFFERS: Offer[] = [
  { ...festival, ...TICKETS.dayOne, id: 101, name: 'Day 1', days: [1, 1] },
  { ...festival, ...TICKETS.dayTwo, id: 102, name: 'Day 2', days: [2, 2] },
  { ...festival, ...TICKETS.dayThree, id: 103, name: 'Day 3', days: [3, 3] },
  { ...festival, ...TICKETS.allTides, id: 104, name: 'All Tides', days: [1, 3], maxPerUser: 4 },
  {
    ...festival,
    ...TICKETS.frontDeck,
    id: 105,
    name: 'Front Deck',
    days: [1, 3],
    maxPerUser: 2,
    offerPrice: 612,
  },
  { ...festival, ...TICKETS.nightOwl, id: 106, name: 'Night Owl', days: [1, 2], stock: 2 },
  { ...festival, ...TICKETS.captain, id: 107, name: 'Captain’s Table', days: [2, 2], stock: 0 },
  { ...festival, ...TICKETS.neighbour, id: 108, name: 'Neighbour', days: [1, 3], maxPerUser: 1 },
  { ...supper, ...TICKETS.supper, id: 201, name: 'Supper', days: [41, 41] },
  { ...supper, ...TICKETS.supperPairing, id: 202, name: 'Supper with Tea', days: [41, 41] },
];

/** The most tickets of an event that one visitor can buy. */
export const EVENT_LIMITS: Record<number, number | undefined> = { [BOOKING_IDS.active]: 8 };

interface Discount {
  about: string;
  percent: number;
  minQuantity?: number;
  /** The code of the only ticket type that the discount is for. */
  only?: string;
  isRateLimited?: boolean;
}

export const DISCOUNT_CODES = new Map<string, Discount>([
  ['TIDE10', { about: '10% off every ticket', percent: 10 }],
  ['CREW3', { about: '20% off, from three tickets on', percent: 20, minQuantity: 3 }],
  ['OWL50', { about: 'Half off the Night Owl alone', percent: 50, only: TICKETS.nightOwl.code }],
  [
    'SLOWDOWN',
    { about: 'Answers that there were too many tries', percent: 0, isRateLimited: true },
  ],
]);

const SERVICE_FEE_RATE = 0.05;

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

export const countOf = (lines: Line[]) => sum(lines.map(({ quantity }) => quantity));

export const hasCardRule = (lines: Line[]) =>
  lines.some(({ offer }) => offer.offerPrice !== undefined);

/**
 * Without an offerPrice the result is 0. With a price of 720 and an offerPrice of 612 it is 15.
 * priceCart charges by this rounded percentage, so an offerPrice is met exactly only if it is a
 * whole percentage below the price.
 */
export const percentOff = ({ price, offerPrice = price }: Offer) =>
  Math.round((1 - offerPrice / price) * 100);

export function readCart(cart: unknown): Line[] {
  const rows = (Array.isArray(cart) ? cart : []) as Record<string, unknown>[];
  // Anything that isn't an array counts as an empty cart.
  if (rows.length === 0) throw refuseFlat(400, { error: 'The cart is empty' });
  return rows.map(({ ticketTypeId, quantity }) => {
    // Ids are compared as text, so 101 and "101" find the same offer. The quantity is stricter: it
    // must be a whole number of at least 1, and "2" is refused.
    const offer = OFFERS.find(({ id }) => String(id) === String(ticketTypeId));
    if (!offer || typeof quantity !== 'number' || !Number.isInteger(quantity) || quantity < 1) {
      throw refuseFlat(400, { error: 'The cart holds something that is not on sale' });
    }
    return { offer, quantity };
  });
}

/**
 * Without `only`, the offer's code is compared with itself, so the discount fits every line.
 */
const isFor = ({ only }: Discount, { offer }: Line) => (only ?? offer.code) === offer.code;

function requireDiscount(code: string, lines: Line[]): Discount {
  const refusal = (status: 400 | 429, error: string, fields?: object) =>
    refuseFlat(status, { error, code: error, ...fields });
  const discount = DISCOUNT_CODES.get(code);
  if (!discount) throw refusal(400, 'INVALID_DISCOUNT_CODE');
  // Comes before the cart is looked at, so this code gives 429 whatever the cart holds.
  if (discount.isRateLimited) throw refusal(429, 'DISCOUNT_CODE_RATE_LIMIT');

  // Only tickets that the discount is for count towards its minimum. CREW3 with two tickets is
  // refused with min_quantity 3 and eligible_quantity 2, and OWL50 without a Night Owl isn't
  // applicable at all.
  const eligible_quantity = countOf(lines.filter((line) => isFor(discount, line)));
  const min_quantity = discount.minQuantity ?? 1;
  if (eligible_quantity === 0) throw refusal(400, 'DISCOUNT_NOT_APPLICABLE');
  if (eligible_quantity < min_quantity) {
    throw refusal(400, 'DISCOUNT_MINIMUM_NOT_MET', { min_quantity, eligible_quantity });
  }
  return discount;
}

/** The `order` field of an answer, without the hold. */
export function priceCart(lines: Line[], code: unknown) {
  // Codes are stored in capitals, so tide10 works as well. A value that isn't a string means no
  // code.
  const discountCode = typeof code === 'string' ? code.toUpperCase() : undefined;
  const discount = discountCode === undefined ? undefined : requireDiscount(discountCode, lines);
  const items = lines.map((line) => {
    const { offer, quantity } = line;
    // A code replaces the card offer on the lines it is for, and the two never add up. Lines that
    // the code doesn't cover keep their card offer.
    const discountPercent =
      discount && isFor(discount, line) ? discount.percent : percentOff(offer);
    const chargedUnitPrice = (offer.price * (100 - discountPercent)) / 100;
    return {
      ticketTypeId: offer.id,
      quantity,
      unitPrice: offer.price,
      chargedUnitPrice,
      discountPercent,
    };
  });
  const listBaseAmount = sum(items.map((item) => item.unitPrice * item.quantity));
  const baseAmount = sum(items.map((item) => item.chargedUnitPrice * item.quantity));
  // The fee is taken on the reduced amount and rounded to whole dollars. Two tickets at 200 with
  // TIDE10 have a list amount of 400 and a base of 360, so the fee is 18 and the total 378.
  const serviceFee = Math.round(baseAmount * SERVICE_FEE_RATE);
  // discountAmount includes reductions from card offers, so it can be above 0 without a code.
  // discountPartial needs a code that misses some line, such as OWL50 on a cart with a Night Owl
  // and a Day 1.
  return {
    items,
    currency: 'HKD',
    discountCode,
    discountAmount: listBaseAmount - baseAmount,
    discountPartial: discount !== undefined && lines.some((line) => !isFor(discount, line)),
    listBaseAmount,
    baseAmount,
    serviceFeeRate: SERVICE_FEE_RATE,
    serviceFee,
    totalAmount: baseAmount + serviceFee,
  };
}

/** The ticket that an offer issues. */
export function ticketOf({ eventId, code, price, offerPrice, days }: Offer, now: Date) {
  const { at } = calendarOf(now);
  // Only the supper has real hours. Other tickets run from the start of their first day to the end
  // of their last, so All Tides lasts from 00:00 on day 1 to 23:59 on day 3.
  const [opens, closes] = eventId === supper.eventId ? ['19:00', '22:30'] : ['00:00', '23:59'];
  return {
    eventServiceId: eventId,
    ticketType: code,
    price: offerPrice ?? price,
    eventDate: at(days[0], opens),
    endDate: at(days[1], closes),
    can_wallet_transfer: true,
  } satisfies NewTicket;
}
