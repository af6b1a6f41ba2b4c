import type { Translate } from '../../i18n/textKeys';
import { isRecord } from '../../utils/record';
import { preferFilledText } from '../../utils/text';
import type { CmsOffer } from '../content/sales/offers';

/** Rules for the cards of everything that is sold: ticket types, top-ups, invitations. */

/** The fields that the card of a ticket type or a top-up needs. */
export type SellableItem = Partial<
  Pick<
    CmsOffer,
    | 'brandMarkUrl'
    | 'showBrandMark'
    | 'showOfferBadge'
    | 'offerBadge'
    | 'showStrikethrough'
    | 'compareAtPrice'
    | 'description'
  >
>;

type Maybe<T> = T | null | undefined;

/** True for a price above 0, so not for NaN. */
const isPrice = (value: Maybe<number>): value is number =>
  typeof value === 'number' && value > 0 && Number.isFinite(value);

export const visibleBrandMarkUrl = (item: Maybe<SellableItem>): string | null =>
  item?.showBrandMark === false ? null : (preferFilledText(item?.brandMarkUrl) ?? null);

export const ticketCardDescription = (item: Maybe<SellableItem>): string =>
  preferFilledText(item?.description) ?? '';

export function resolveOfferBadge(
  item: SellableItem,
  percent: Maybe<number>,
  formatPercent: (percent: number) => string,
): string | null {
  if (item.showOfferBadge === false) return null;
  return preferFilledText(item.offerBadge) ?? (isPrice(percent) ? formatPercent(percent) : null);
}

/** The discount in percent; null if it rounds to 0. */
export function percentOff(price: Maybe<number>, reference: Maybe<number>): number | null {
  if (!isPrice(price) || !isPrice(reference) || reference <= price) return null;
  const percent = Math.round((1 - price / reference) * 100);
  return percent > 0 ? percent : null;
}

/** The higher price to strike through. */
export function resolveStrikeAmount(
  item: SellableItem,
  price: Maybe<number>,
  listPrice?: Maybe<number>,
): number | null {
  if (item.showStrikethrough === false) return null;
  const higher = [item.compareAtPrice, listPrice].find(isPrice);
  return higher !== undefined && isPrice(price) && higher > price ? higher : null;
}

export function resolveStrikePercent(
  item: SellableItem,
  price: Maybe<number>,
  discountPercent?: Maybe<number>,
  referencePrice?: Maybe<number>,
): number | null {
  if (isPrice(item.compareAtPrice)) return percentOff(price, item.compareAtPrice);
  return isPrice(discountPercent) ? discountPercent : percentOff(price, referencePrice);
}

/** The parts of an offer that a card shows beside the price. */
export const resolveOffer = (
  item: SellableItem,
  price: Maybe<number>,
  { discountPercent, listPrice }: { discountPercent?: Maybe<number>; listPrice: Maybe<number> },
  t: Translate,
) => ({
  strikePrice: resolveStrikeAmount(item, price, listPrice),
  badge: resolveOfferBadge(
    item,
    resolveStrikePercent(item, price, discountPercent, listPrice),
    (percent) => t('discover.percentOff', { percent }),
  ),
});

/** The price of an invitation for one quantity, in major units of its currency. */
export interface PriceOption {
  quantity: number;
  subtotal: number;
  serviceFee: number;
  total: number;
}

/** Reads the price options. Numbers can be strings; a row with an invalid one is dropped. */
export function asPriceOptions(rows: unknown): PriceOption[] | null {
  if (!Array.isArray(rows)) return null;
  const options = rows
    .filter(isRecord)
    .map(({ quantity, subtotal, serviceFee, total }) => ({
      quantity: Number(quantity),
      subtotal: Number(subtotal),
      serviceFee: Number(serviceFee),
      total: Number(total),
    }))
    .filter(
      ({ quantity, ...amounts }) =>
        Number.isInteger(quantity) && quantity > 0 && Object.values(amounts).every(Number.isFinite),
    );
  return options.length > 0 ? options : null;
}

export const priceForQuantity = (
  options: Maybe<PriceOption[]>,
  quantity: number,
): PriceOption | null => options?.find((option) => option.quantity === quantity) ?? null;

/** Whether text on this background must be dark. Takes a hex colour such as "#ffcc00". */
export function isLightColor(color: string): boolean {
  const [, ...parts] = /^#?([\da-f]{2})([\da-f]{2})([\da-f]{2})/i.exec(color) ?? [];
  const [red = 0, green = 0, blue = 0] = parts.map((part) => Number.parseInt(part, 16));
  return (0.299 * red + 0.587 * green + 0.114 * blue) / 255 > 0.5;
}
