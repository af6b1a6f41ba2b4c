import { textOf } from '../../utils/text';
import type { CmsAppConfig } from '../content/edition/appConfig';
import type { DiscoverItem } from '../content/sales/discoverItems';
import { listedTicketTypes, type EventTicketAvailability } from './ticketAvailability';

/** An item of the CMS, combined with the availability at the back end. */
export interface DiscoverFeedItem extends DiscoverItem {
  canPurchase: boolean;
  availableTicketTypeIds: string[];
  soldOut: boolean;
  fromPrice: number | null;
  currency: string | null;
}

export const isSellable = ({ canPurchase, mode }: DiscoverFeedItem): boolean =>
  canPurchase !== false && mode !== 'displayOnly';

export const isSuppressedBySanity = ({ eventStatus, discoverVisibility }: DiscoverItem): boolean =>
  ['cancelled', 'completed', 'draft'].includes(eventStatus ?? '') ||
  discoverVisibility === 'hidden';

/** Events of other editions are only sold if the app's configuration allows it. */
export function resolveCanPurchase(item: DiscoverItem, config: CmsAppConfig | null): boolean {
  if (item.mode === 'displayOnly' || item.discoverVisibility === 'card') return false;
  const active = textOf(config?.activeEventId);
  const own = textOf(item.eventRef);
  return active === '' || own === '' || own === active || config?.allowSecondaryPurchase === true;
}

/** Combines an item with its availability. Without one it can't be bought in the app. */
export function toFeedItem(
  item: DiscoverItem,
  availability: EventTicketAvailability | undefined,
): DiscoverFeedItem {
  const listed = listedTicketTypes(availability?.ticketTypes ?? [], item.ticketTypeIds);
  const available = listed.filter((type) => type.available);
  const considered = available.length > 0 ? available : listed;
  const prices = considered.flatMap(({ price }) => price ?? []);
  return {
    ...item,
    canPurchase: availability !== undefined,
    availableTicketTypeIds: available.map(({ id }) => id),
    soldOut: availability !== undefined && available.length === 0,
    fromPrice: prices.length > 0 ? Math.min(...prices) : null,
    currency: considered.find(({ price }) => price !== null)?.currency ?? null,
  };
}
