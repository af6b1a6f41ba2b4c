import { textOf } from '../../utils/text';
import type { CmsAppConfig } from '../content/edition/appConfig';
import type { DiscoverItem } from '../content/sales/discoverItems';
import { listedTicketTypes, type EventTicketAvailability } from './ticketAvailability';

/** An item of the CMS, with what the back end has on sale for it. */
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

/** Events beside the active edition are sold only where the editors allow it. */
export function resolveCanPurchase(item: DiscoverItem, config: CmsAppConfig | null): boolean {
  if (item.mode === 'displayOnly' || item.discoverVisibility === 'card') return false;
  const active = textOf(config?.activeEventId);
  const own = textOf(item.eventRef);
  return active === '' || own === '' || own === active || config?.allowSecondaryPurchase === true;
}

/** Without an availability the item can't be bought in the app. */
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
