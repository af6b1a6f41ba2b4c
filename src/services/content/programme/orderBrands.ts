import type { Maybe } from '../cms/cmsTypes';
import { compareTexts } from '../cms/reading';

export interface OrderableBrand<T = unknown> {
  /** The document in the language that is shown. */
  doc: T;
  /** The id of the English document, which the editors' order refers to. */
  orderId?: Maybe<string>;
  name?: Maybe<string>;
}

export const withoutDraft = (id: string): string => id.replace(/^drafts\./, '');

/** Sorts brands in the editors' order. Those that aren't in it follow by name. */
export function orderBrands<Brand extends OrderableBrand>(
  brands: readonly Brand[],
  orderIds: Maybe<readonly string[]>,
): Brand[] {
  const places = new Map(
    (orderIds ?? [])
      .map(withoutDraft)
      .filter((id) => id !== '')
      .map((id, place) => [id, place]),
  );
  const placeOf = ({ orderId }: Brand) => places.get(orderId ?? '') ?? Number.MAX_SAFE_INTEGER;
  return [...brands].sort((a, b) => {
    const distance = placeOf(a) - placeOf(b);
    return distance === 0 ? compareTexts(a.name, b.name) : distance;
  });
}
