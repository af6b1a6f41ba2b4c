import { asRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { flattenCmsColor, normalizeTopUpTags } from '../../utils/topUpFees';
import { asPurchaseConditions, type PurchaseCondition } from '../commerce/purchaseConditions';
import type { RichTextValue } from '../content/cms/cmsText';
import type { MapPoint } from '../content/cms/cmsTypes';
import type { CmsOffer } from '../content/sales/offers';

/** The back end may send others; those rank with the sold-out ones. */
export type TopUpStatus =
  'AVAILABLE' | 'CONFLICTING' | 'MAX_ACQUIRED' | 'UNAVAILABLE' | (string & {});

export interface TopUpPricing {
  /** Of one unit, in major units. Without it the top-up is free. */
  amount?: number;
  currency: string;
  /** A fraction of the line's amount. */
  service_fee_rate?: number | string;
}

export interface TopUpGrant {
  /** "ticket", or "monetary" for points. */
  kind: string;
  tickettype_id?: string;
  /** "TAVO-" and the number of points. */
  template_id?: string;
  /** The points cards that come of this grant carry it too. */
  grant_key?: string;
}

export interface FloorMap {
  imageUrl: string;
  originalWidth?: number;
  originalHeight?: number;
  coords?: MapPoint;
}

/** How the CMS shows a top-up. */
export interface TopUpPresentation {
  cmsName?: string;
  cmsSubtitle?: string;
  description?: RichTextValue | null;
  termsConditions?: RichTextValue | null;
  primaryColor?: string;
  secondaryColor?: string;
  locationName?: string;
  floorMap?: FloorMap;
  eventDate?: string;
  eventTime?: string;
  tags?: ReturnType<typeof normalizeTopUpTags>;
  brandMarkUrl?: string | null;
  showBrandMark?: boolean | null;
  showOfferBadge?: boolean | null;
  showStrikethrough?: boolean | null;
  offerBadge?: string | null;
  compareAtPrice?: number | null;
}

/** A ticket upgrade or a points package, as it is on sale to this visitor. */
export interface TopUp extends TopUpPresentation {
  /** Goes back to the back end as it came. */
  id: string | number;
  display: string;
  status: TopUpStatus;
  pricing: TopUpPricing;
  grants: TopUpGrant[];
  conditions: PurchaseCondition[];
  max_checkout_quantity?: number;
  availability_details: { remaining_user?: number; remaining_global?: number }[];
  /** What holds instead when one certain ticket is upgraded, by its GUID. */
  per_origin_ticket: Record<string, { status?: TopUpStatus; remaining?: number }>;
  /** The visitor's tickets that it can upgrade. Empty: it isn't tied to any. */
  eligible_origin_tickets: { ticket_guid: string; tickettype_id: string }[];
  hasCmsData: boolean;
}

const asNumber = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined;

function readPricing({ amount, currency, service_fee_rate: rate }: UnknownRecord): TopUpPricing {
  return {
    amount: amount === null || amount === undefined ? undefined : Number(amount),
    currency: asText(currency) ?? 'HKD',
    service_fee_rate: typeof rate === 'string' ? rate : asNumber(rate),
  };
}

/** A row without an id can't be ordered, and one whose price is no number would read as free. */
function readTopUp(row: UnknownRecord): TopUp[] {
  const id = asText(row.id) ?? asNumber(row.id);
  const pricing = readPricing(asRecord(row.pricing));
  if (id === undefined || Number.isNaN(pricing.amount)) return [];

  const perTicket = Object.entries(asRecord(row.per_origin_ticket)).map(([guid, entry]) => {
    const { status, remaining } = asRecord(entry);
    return [guid, { status: asText(status), remaining: asNumber(remaining) }] as const;
  });
  return [
    {
      id,
      display: textOf(row.display),
      status: textOf(row.status),
      pricing,
      grants: recordsOf(row.grants).map((grant) => ({
        kind: textOf(grant.kind),
        tickettype_id: asText(textOf(grant.tickettype_id)),
        template_id: asText(grant.template_id),
        grant_key: asText(grant.grant_key),
      })),
      conditions: asPurchaseConditions(row.conditions),
      max_checkout_quantity: asNumber(row.max_checkout_quantity),
      availability_details: recordsOf(row.availability_details).map((detail) => ({
        remaining_user: asNumber(detail.remaining_user),
        remaining_global: asNumber(detail.remaining_global),
      })),
      per_origin_ticket: Object.fromEntries(perTicket),
      eligible_origin_tickets: recordsOf(row.eligible_origin_tickets).map((ticket) => ({
        ticket_guid: textOf(ticket.ticket_guid),
        tickettype_id: textOf(ticket.tickettype_id),
      })),
      hasCmsData: false,
    },
  ];
}

export const readTopUps = (rows: unknown): TopUp[] => recordsOf(rows).flatMap(readTopUp);

function floorMapOf({ mapInfo, mapCoords }: CmsOffer): FloorMap | undefined {
  const imageUrl = asText(mapInfo?.imageUrl);
  if (imageUrl === undefined) return undefined;
  return {
    imageUrl,
    originalWidth: asNumber(mapInfo?.width),
    originalHeight: asNumber(mapInfo?.height),
    coords: mapCoords ?? undefined,
  };
}

/** From the top-up's own document, or from that of the ticket type which it grants. */
export const presentationOf = (offer: CmsOffer, subtitle?: string | null): TopUpPresentation => ({
  cmsName: asText(offer.name),
  cmsSubtitle: asText(subtitle)?.trim(),
  description: offer.description,
  termsConditions: offer.termsConditions,
  primaryColor: flattenCmsColor(offer.primaryColor),
  secondaryColor: flattenCmsColor(offer.secondaryColor),
  locationName: asText(offer.locationName)?.trim(),
  floorMap: floorMapOf(offer),
  eventDate: asText(offer.startDate),
  eventTime: asText(offer.startTime),
  tags: normalizeTopUpTags(offer.tags),
  brandMarkUrl: asText(offer.brandMarkUrl) ?? null,
  showBrandMark: offer.showBrandMark,
  showOfferBadge: offer.showOfferBadge,
  showStrikethrough: offer.showStrikethrough,
  offerBadge: asText(offer.offerBadge) ?? null,
  compareAtPrice: asNumber(offer.compareAtPrice) ?? null,
});
