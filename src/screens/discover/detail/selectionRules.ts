import type { CartLine } from '../../../services/discover/discoverPurchase';
import type { TicketTypeOnSale } from '../../../services/discover/ticketAvailability';
import { firstText, isFilled } from '../../../utils/text';

/** The selected quantity by ticket type id. Types with 0 tickets have no entry. */
export type TicketSelection = Readonly<Record<string, number>>;

type Limited = Pick<TicketTypeOnSale, 'id' | 'maxPerUser'>;
type Priced = Pick<TicketTypeOnSale, 'id' | 'price' | 'offerPrice'>;

export const quantityOf = (selection: TicketSelection, { id }: { id: string }): number =>
  selection[id] ?? 0;

export const ticketCountOf = (selection: TicketSelection): number =>
  Object.values(selection).reduce((count, quantity) => count + quantity, 0);

export const cartOf = (selection: TicketSelection): CartLine[] =>
  Object.entries(selection).map(([ticketTypeId, quantity]) => ({ ticketTypeId, quantity }));

export const unitPriceOf = ({ offerPrice, price }: Priced): number | null => offerPrice ?? price;

export const totalOf = (types: Priced[], selection: TicketSelection): number =>
  types.reduce((total, type) => total + quantityOf(selection, type) * (unitPriceOf(type) ?? 0), 0);

export const capOf = ({ maxPerUser }: Limited, eventCap: number | null): number | null =>
  maxPerUser ?? eventCap;

export const isAtEventCap = (selection: TicketSelection, eventCap: number | null): boolean =>
  ticketCountOf(selection) >= (eventCap ?? Infinity);

export const hasRoomFor = (selection: TicketSelection, type: Limited, eventCap: number | null) =>
  !isAtEventCap(selection, eventCap) &&
  quantityOf(selection, type) < (capOf(type, eventCap) ?? Infinity);

/**
 * Selects one ticket of a type. The back end decides whether the buyer may have the type at all.
 */
export const withFirst = (selection: TicketSelection, type: Limited, eventCap: number | null) =>
  isAtEventCap(selection, eventCap) ? selection : { ...selection, [type.id]: 1 };

export const withOneMore = (selection: TicketSelection, type: Limited, eventCap: number | null) =>
  hasRoomFor(selection, type, eventCap)
    ? { ...selection, [type.id]: quantityOf(selection, type) + 1 }
    : selection;

export function withOneLess(selection: TicketSelection, { id }: { id: string }): TicketSelection {
  const { [id]: quantity = 0, ...others } = selection;
  return quantity > 1 ? { ...selection, [id]: quantity - 1 } : others;
}

export const withoutTypes = (selection: TicketSelection, ids: string[]): TicketSelection =>
  Object.fromEntries(Object.entries(selection).filter(([id]) => !ids.includes(id)));

/** The currency of the total: that of the first selected type, else the event's, else any. */
export function resolveDiscoverOrderCurrency(
  types: { id: string; currency?: string | null }[],
  selection: TicketSelection,
  fallback: string | null | undefined,
): string {
  const named = types.filter(({ currency }) => isFilled(currency));
  const chosen = named.find((type) => quantityOf(selection, type) > 0);
  return firstText(chosen?.currency, fallback, named[0]?.currency, 'HKD');
}
