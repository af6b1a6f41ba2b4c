import type { Translate } from '../../../i18n/textKeys';
import type { DiscoverCartParams } from '../../../routing/routes/discover';
import { resolveOffer, visibleBrandMarkUrl } from '../../../services/commerce/commerce';
import { hasCardRule, precheckCardRules } from '../../../services/commerce/purchaseConditions';
import type { CmsTicketType } from '../../../services/content/sales/ticketTypes';
import type { TicketTypeOnSale } from '../../../services/discover/ticketAvailability';
import {
  capOf,
  hasRoomFor,
  isAtEventCap,
  quantityOf,
  unitPriceOf,
  type TicketSelection,
} from './selectionRules';

/** A ticket type with its name from the CMS, and its CMS record if there is one. */
export interface ListedTicket extends TicketTypeOnSale {
  record?: CmsTicketType;
}

export const conditionsOf = ({ conditions, offerConditions }: TicketTypeOnSale) => [
  ...conditions,
  ...offerConditions,
];

interface Choice {
  selection: TicketSelection;
  eventCap: number | null;
  currency: string;
}

/** The texts and prices for the card and the details of a ticket type. */
export function ticketOfferOf(
  ticket: ListedTicket,
  { selection, eventCap, currency }: Choice,
  t: Translate,
) {
  const { record } = ticket;
  const price = unitPriceOf(ticket);
  const { badge, strikePrice } = resolveOffer(record ?? {}, price, ticket, t);
  return {
    name: ticket.name,
    record,
    brandMarkUrl: visibleBrandMarkUrl(record),
    badge: badge?.toUpperCase(),
    currency: ticket.currency ?? currency,
    /** Null if unknown or hidden by the CMS. */
    price: record?.showPriceOnTicket === false ? null : price,
    strikePrice,
    soldOut: !ticket.available,
    cap: capOf(ticket, eventCap),
    quantity: quantityOf(selection, ticket),
    canAddFirst: !isAtEventCap(selection, eventCap),
    canAdd: ticket.available && hasRoomFor(selection, ticket, eventCap),
  };
}

export type TicketOffer = ReturnType<typeof ticketOfferOf>;

/** The data about the selected types that the cart needs in addition to the order. */
export function describeLines(chosen: ListedTicket[], eventCap: number | null) {
  const conditions = chosen.flatMap(conditionsOf);
  const byId = <Value>(valueOf: (ticket: ListedTicket) => Value | undefined) =>
    Object.fromEntries(
      chosen.flatMap((ticket) => {
        const value = valueOf(ticket);
        return value === undefined ? [] : [[ticket.id, value] as const];
      }),
    );
  return {
    lineNames: byId(({ name }) => name),
    lineCaps: byId((ticket) => capOf(ticket, eventCap)),
    lineMarks: byId(({ record }) => visibleBrandMarkUrl(record) ?? undefined),
    lineOffers: byId(({ record }) => {
      if (!record) return undefined;
      const { offerBadge, showOfferBadge, showStrikethrough, compareAtPrice } = record;
      return { offerBadge, showOfferBadge, showStrikethrough, compareAtPrice };
    }),
    eventCap,
    cardRestricted: hasCardRule(conditions),
    prefixRequired: precheckCardRules(conditions).length > 0,
  } satisfies Partial<DiscoverCartParams>;
}
