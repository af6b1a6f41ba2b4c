import type { Translate } from '../../i18n/textKeys';
import type { WishlistItem } from './shopRecords';

export const DEFAULT_MAX_PER_PRODUCT = 5;

type Lines = readonly Pick<WishlistItem, 'productId' | 'variantId' | 'quantity' | 'maxPerOrder'>[];

interface LimitedProduct {
  id: string;
  maxPerOrder?: number | null;
}

export interface ProductLimit {
  /** How many more units can be added. */
  room: number;
  /** The limit that applies. */
  reason: 'item' | 'collection';
  /** The value of that limit. */
  max: number;
}

/** A limit is a whole number above 0; anything else means that there is none. */
export const asLimit = (value: unknown): number | null =>
  typeof value === 'number' && Number.isInteger(value) && value > 0 ? value : null;

export const countUnits = (lines: readonly { quantity: number }[]): number =>
  lines.reduce((sum, { quantity }) => sum + quantity, 0);

/** The units of all variants of a product. */
export const unitsOfProduct = (lines: Lines, productId: string): number =>
  countUnits(lines.filter((line) => line.productId === productId));

const maxOfProduct = (maxPerOrder: number | null | undefined) =>
  maxPerOrder === 0 ? DEFAULT_MAX_PER_PRODUCT : (maxPerOrder ?? DEFAULT_MAX_PER_PRODUCT);

/** The lower of the product's and the collection's limit; the product's if both are equal. */
export function limitFor(
  lines: Lines,
  product: LimitedProduct,
  collectionLimit: unknown = null,
): ProductLimit {
  const max = maxOfProduct(product.maxPerOrder);
  const room = Math.max(0, max - unitsOfProduct(lines, product.id));
  const maxInAll = asLimit(collectionLimit) ?? Infinity;
  const roomInAll = Math.max(0, maxInAll - countUnits(lines));
  return roomInAll < room
    ? { room: roomInAll, reason: 'collection', max: maxInAll }
    : { room, reason: 'item', max };
}

/** The limit of one line. Its `room` is the line's highest possible quantity. */
export function lineLimit(
  lines: Lines,
  variantId: string,
  collectionLimit: unknown = null,
): ProductLimit | null {
  const line = lines.find((one) => one.variantId === variantId);
  if (!line) return null;
  const others = lines.filter((one) => one !== line);
  return limitFor(others, { id: line.productId, maxPerOrder: line.maxPerOrder }, collectionLimit);
}

export const overLimit = (lines: Lines, collectionLimit: unknown = null): boolean =>
  countUnits(lines) > (asLimit(collectionLimit) ?? Infinity) ||
  lines.some((line) => unitsOfProduct(lines, line.productId) > maxOfProduct(line.maxPerOrder));

export const limitMessage = (t: Translate, { reason, max }: ProductLimit): string =>
  t(reason === 'collection' ? 'shop.limitPerCollection' : 'shop.limitPerItem', { count: max });
