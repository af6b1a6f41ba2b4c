import { asRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { flattenCmsColor, normalizeTopUpTags } from '../../utils/topUpFees';
import { asPurchaseConditions, type PurchaseCondition } from '../commerce/purchaseConditions';
import type { RichTextValue } from '../content/cms/cmsText';
import type { MapPoint } from '../content/cms/cmsTypes';
import type { CmsOffer } from '../content/sales/offers';

/** The back end can send other values too, which count as sold out. */
export type TopUpStatus =
  'AVAILABLE' | 'CONFLICTING' | 'MAX_ACQUIRED' | 'UNAVAILABLE' | (string & {});

export interface TopUpPricing {
  /** The price per unit in major units. If it is missing, the top-up is free. */
  amount?: number;
  currency: string;
  /** A fraction of the line's amount, such as 0.05. */
  service_fee_rate?: number | string;
}

export interface TopUpGrant {
  /** "ticket", or "monetary" for points. */
  kind: string;
  tickettype_id?: string;
  /** "TAVO-" followed by the number of points. */
  template_id?: string;
  /** Also set on the points cards that this grant creates. */
  grant_key?: string;
}

export interface FloorMap {
  imageUrl: string;
  originalWidth?: number;
  originalHeight?: number;
  coords?: MapPoint;
}

/** From the CMS. */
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

/** A ticket upgrade or a points package that this user can buy. */
export interface TopUp extends TopUpPresentation {
  /** Kept as a number or a string, since the back end expects it unchanged. */
  id: string | number;
  display: string;
  status: TopUpStatus;
  pricing: TopUpPricing;
  grants: TopUpGrant[];
  conditions: PurchaseCondition[];
  max_checkout_quantity?: number;
  availability_details: { remaining_user?: number; remaining_global?: number }[];
  /**
   * The status and limit for upgrading a certain ticket, by its GUID. They replace the general
   * ones.
   */
  per_origin_ticket: Record<string, { status?: TopUpStatus; remaining?: number }>;
  /** The user's tickets that it can upgrade. If it is empty, the top-up needs no ticket. */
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

/**
 * Drops a row without an id, which can't be ordered, and one with an invalid price, which would
 * show as free.
 */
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

/**
 * Reads the presentation from the top-up's CMS document, or from the one of the ticket type that it
 * grants.
 */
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
