import { TICKETS } from './festival/ticketTypes.ts';
import { TOP_UPS } from './festival/topUps.ts';

/** A top-up on sale. It grants a ticket, by its code, or points, by a template. */
export interface Offer {
  id: string | number;
  display: string;
  /** In major units, such as dollars. */
  price: number;
  /** 5 % by default. */
  feeRate?: number | string;
  ticket?: string;
  template?: string;
  /** The day of the festival on which the ticket is valid. By default, all three. */
  day?: number;
  /** The ticket types that can be upgraded. */
  upgrades?: string[];
  /** A ticket type that already includes this. */
  conflictsWith?: string;
  perOrder?: number;
  perTicket?: number;
  perVisitor?: number;
  stock?: number;
  hasCardRule?: boolean;
}

const DAY_TICKETS = [TICKETS.dayOne.code, TICKETS.dayTwo.code, TICKETS.dayThree.code];
const ENTRY = [...DAY_TICKETS, TICKETS.allTides.code, TICKETS.neighbour.code];
const ANY = [...ENTRY, TICKETS.frontDeck.code];

export const OFFERS: Offer[] = [
  {
    id: 'SGNT-UP-CAPTAIN',
    display: 'Paid TopUp - VIP Captain’s Table',
    price: 900,
    ticket: TICKETS.captain.code,
    upgrades: ANY,
    stock: 0,
  },
  {
    ...TOP_UPS.frontDeck,
    display: 'Paid TopUp - Front Deck',
    upgrades: ENTRY,
    perTicket: 1,
    stock: 40,
  },
  {
    ...TOP_UPS.breakfast,
    display: 'Paid TopUp - Day 2 Breakfast',
    day: 2,
    feeRate: '0.075',
    upgrades: ANY,
    perOrder: 4,
    perVisitor: 6,
  },
  {
    ...TOP_UPS.extraDay,
    display: 'Paid TopUp - Third Day',
    day: 3,
    upgrades: [TICKETS.dayOne.code, TICKETS.dayTwo.code, TICKETS.allTides.code],
    conflictsWith: TICKETS.allTides.code,
    perTicket: 1,
  },
  {
    ...TOP_UPS.nightOwl,
    display: 'Paid TopUp - Day 1 Night Owl',
    day: 1,
    upgrades: ANY,
    stock: 3,
    hasCardRule: true,
  },
  // The CMS says that this one isn't on sale.
  {
    id: 'SGNT-UP-SUNSET',
    display: 'Paid TopUp - Sunset Cruise',
    price: 220,
    ticket: 'SGNT-SUNSET',
    upgrades: ANY,
  },
  { ...TOP_UPS.points25, display: '25 TAVO Tokens', perOrder: 10 },
  { ...TOP_UPS.points50, display: '50 TAVO Tokens', perOrder: 5 },
  { ...TOP_UPS.points100, display: '100 TAVO Tokens', feeRate: 0.03, perVisitor: 1 },
  // These two have no document in the CMS.
  { id: 'SGNT-PTS-5', display: '5 TAVO Tokens', price: 99.5, template: 'TAVO-5' },
  { id: 'SGNT-PTS-200', display: '200 TAVO Tokens', price: 3400, template: 'TAVO-200', stock: 0 },
];
