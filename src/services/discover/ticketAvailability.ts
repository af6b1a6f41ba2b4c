import { isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { NoAnswerError } from '../api/errors';
import { asPurchaseConditions, type PurchaseCondition } from '../commerce/purchaseConditions';

/** A ticket type in the back end's sale. Prices are in major units. */
export interface TicketTypeOnSale {
  /** The id that a cart uses. */
  id: string;
  /** The code that the CMS uses. */
  code: string | null;
  name: string;
  available: boolean;
  from?: string;
  to?: string;
  userHasReservation: boolean;
  price: number | null;
  currency: string | null;
  listPrice: number | null;
  offerPrice: number | null;
  discountPercent: number | null;
  conditions: PurchaseCondition[];
  offerConditions: PurchaseCondition[];
  maxPerUser: number | null;
}

export interface EventTicketAvailability {
  ticketTypes: TicketTypeOnSale[];
  /** The limit for all ticket types of the event together. */
  maxTicketsPerPerson: number | null;
}

export const NOTHING_ON_SALE: EventTicketAvailability = {
  ticketTypes: [],
  maxTicketsPerPerson: null,
};

const readTicketType = (row: UnknownRecord): TicketTypeOnSale => ({
  id: textOf(row.id),
  code: asText(textOf(row.code)) ?? null,
  name: textOf(row.name),
  available: Boolean(row.available),
  from: asText(row.from),
  to: asText(row.to),
  userHasReservation: Boolean(row.userHasReservation),
  price: numberOf(row.price),
  currency: asText(row.currency) ?? null,
  listPrice: numberOf(row.listPrice),
  offerPrice: numberOf(row.offerPrice),
  discountPercent: numberOf(row.discountPercent),
  conditions: asPurchaseConditions(row.conditions),
  offerConditions: asPurchaseConditions(row.offerConditions),
  maxPerUser: numberOf(row.maxPerUser ?? row.max_per_user),
});

export function readAvailability(payload: unknown): EventTicketAvailability {
  if (!isRecord(payload)) throw new NoAnswerError();
  return {
    ticketTypes: recordsOf(payload.ticketTypes)
      .map(readTicketType)
      .filter(({ id }) => id !== ''),
    maxTicketsPerPerson: numberOf(payload.maxTicketsPerPerson ?? payload.max_tickets_per_person),
  };
}

export const findTicketType = (types: TicketTypeOnSale[], codeOrId: string) =>
  types.find(({ code, id }) => code === codeOrId || id === codeOrId);

/**
 * The ticket types that the CMS lists, in its order. Those that the back end doesn't know are left
 * out.
 */
export const listedTicketTypes = (types: TicketTypeOnSale[], listed: string[]) => [
  ...new Set(listed.flatMap((codeOrId) => findTicketType(types, codeOrId) ?? [])),
];
