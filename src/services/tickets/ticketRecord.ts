import { displayLabel } from '../../utils/displayLabel';
import { readInstant } from '../../utils/instant';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import { resolveBookingSlotBounds } from '../../utils/time';
import { firstOf } from '../api/answerFields';
import { asPriceOptions, type PriceOption, visibleBrandMarkUrl } from '../commerce/commerce';
import { asPurchaseConditions, type PurchaseCondition } from '../commerce/purchaseConditions';
import { richTextPlain } from '../content/cms/cmsText';
import type { SubEventContent } from '../content/sales/bookingContent';
import type { CmsTicketType } from '../content/sales/ticketTypes';
import { sanityService } from '../content/sanityService';
import { describeOccasion, isActivity } from './ticketOccasion';
import { mapTicketSeat, type TicketSeatFields } from './ticketSeat';

type Maybe<T> = T | null | undefined;

export type TicketStatus = 'active' | 'used' | 'expired';

/**
 * A ticket record of the back end: from the ticket list, the pending claims, or a QR payload. Its
 * fields are in camel case or snake case, and any can be missing.
 */
export type UserEventItem = UnknownRecord;

export interface TicketTag {
  text: string;
  fontColor: string;
  backgroundColor: string;
}

export interface EntryTimeGroup {
  groupName: string;
  ticketTypeIds: string[];
}

/** A ticket in the app: a ticket, a booking, an invitation or a pending claim. */
export interface WalletTicket extends TicketSeatFields {
  id: string;
  /** Empty for an invitation that isn't paid yet. */
  ticketGuid: string;
  /** The number printed on the ticket. */
  ticketNumber: string;
  qrCode: string;
  qrExpiryDate: string;
  qrRotationInterval: number;
  queueNumber?: string | number;
  displayDate: string;
  displayTime: string;
  status: TicketStatus;
  ticketTypeId: string;
  ticketTypeName: string;
  /** Start of the event or of the booked slot. */
  eventDate: string;
  slotEndDate?: string;
  createdAt: string;
  /** Set on tickets that were granted with a bundle or a top-up. */
  grant_key?: string;
  /** The holder's id. */
  userId: string;
  holderName: string;
  holderEmail: string;
  eventId: string;
  price: number;
  currency: string;
  eventTitle: string;
  eventLocation: string;
  eventDescription: string;
  eventImage: string;
  /** The same as `ticketTypeName`. */
  ticketType: string;
  primaryColor: string;
  secondaryColor: string;
  backgroundImageUrl: string | null;
  logoUrl: string | null;
  templateStyle: string;
  description: string;
  isBundle: boolean;
  hideQueueNumber: boolean;
  bundleIconUrl: string | null;
  qrInstructionText?: string;
  tags: TicketTag[];
  /**
   * The ticket types of the bundle's other tickets that are listed under this one. Empty means all.
   */
  visibleSubTicketTypeIds: string[];
  entryTimeGroups: EntryTimeGroup[];
  showDateOnTicket: boolean;
  showPriceOnTicket: boolean;
  brandMarkUrl: string | null;
  requiresReservation: boolean;
  fromInvitation: boolean;
  /** Only set on activities. */
  bookingId?: string;
  isRSVPEvent: boolean;
  paymentDue: boolean;
  rsvpBooking: boolean;
  bookingComplete: boolean;
  bookingTicketCount: number | null;
  paidSession: boolean;
  selfCancellable: boolean;
  inviteId?: string;
  paymentTicketTypeId: string | number | null;
  maxTicketsPerGuest: number | null;
  preselectedTicketQuantity: number | null;
  ticketCurrency: string | null;
  priceOptions: PriceOption[] | null;
  purchaseConditions: PurchaseCondition[];
  /** The main ticket of the bundle that this one belongs to. */
  originTicketGuid?: string;
  /** The intended holder. While the ticket is being transferred, this is the recipient. */
  intendedHolderSub?: string;
  is_b2b: boolean;
  transferable: boolean;
  can_wallet_transfer?: boolean;
  /** The unmapped status of the back end. */
  rawStatus?: string;
  claim_token?: string;
  claim_link_url?: string;
  claim_expires_at?: string;
}

const USED = ['used', 'cancelled', 'redeemed'];
const VALID = ['issued', 'claimed', 'active', 'activated'];

/**
 * A ticket without a readable end doesn't expire. An unknown status counts as used, so that the
 * ticket isn't offered for entry.
 */
export function mapTicketStatus(rawStatus: unknown, end?: unknown): TicketStatus {
  const status = textOf(rawStatus).toLowerCase();
  if (USED.includes(status)) return 'used';
  if ((readInstant(textOf(end))?.getTime() ?? Infinity) < Date.now()) return 'expired';
  return VALID.includes(status) ? 'active' : 'used';
}

const optional = (value: unknown): string | undefined => {
  const text = textOf(value);
  return text === '' ? undefined : text;
};

const orNull = <T>(value: unknown, isWanted: (value: unknown) => value is T): T | null =>
  isWanted(value) ? value : null;

const isText = (value: unknown): value is string => typeof value === 'string';
const isNumber = (value: unknown): value is number => typeof value === 'number';
const isAmount = (value: unknown): value is number => isNumber(value) && value > 0;
const isCount = (value: unknown): value is number => isAmount(value) && Number.isInteger(value);
const isId = (value: unknown): value is string | number => isText(value) || isNumber(value);

/**
 * The time of the booked slot or event. The validity of an invitation's ticket type is ignored,
 * since it isn't the event's time.
 */
function findSlot(item: UserEventItem) {
  const times = {
    eventDate: optional(item.eventDate),
    endDate: optional(item.endDate),
    ticketTypeValidFrom: optional(item.ticketTypeValidFrom),
    ticketTypeValidTo: optional(item.ticketTypeValidTo),
  };
  if (Boolean(item.isRSVPEvent)) {
    times.ticketTypeValidFrom = undefined;
    times.ticketTypeValidTo = undefined;
  }
  const slot = resolveBookingSlotBounds(times);
  // Without an end, the slot has no duration, so only the ticket's validity counts.
  const hasEnd = (times.endDate ?? times.ticketTypeValidTo) !== undefined;
  const slotEnd = hasEnd ? slot?.slotEnd : undefined;
  return { slot, end: slotEnd ?? optional(firstOf(item, 'valid_to', 'validTo', 'endDate')) };
}

function describeType(item: UserEventItem, ticketType: Maybe<CmsTicketType>) {
  const sent = item.ticketType;
  const { ticket_short_name, ticket_description } = asRecord(sent);
  const code = isRecord(sent) ? undefined : sent;
  const name = firstText(
    displayLabel(
      ticketType?.name,
      item.ticketTypeName,
      item.ticket_type_name,
      ticket_short_name,
      ticket_description,
      code,
    ),
    'General Admission',
  );
  return {
    ticketTypeId: displayLabel(ticketType?.ticketTypeId, code, ticket_short_name),
    ticketTypeName: name,
    ticketType: name,
  };
}

const codesOf = (types: Maybe<Maybe<{ ticketTypeId?: Maybe<string> }>[]>) =>
  (types ?? []).map((type) => firstText(type?.ticketTypeId)).filter((code) => code !== '');

function describeLook(ticketType: Maybe<CmsTicketType>) {
  const { ticketDesign, bundleIcon } = ticketType ?? {};
  return {
    primaryColor: firstText(ticketType?.primaryColor?.hex, '#000000'),
    secondaryColor: firstText(ticketType?.secondaryColor?.hex, '#ffffff'),
    backgroundImageUrl: sanityService.getImageUrl(ticketDesign?.backgroundImage),
    logoUrl: sanityService.getImageUrl(ticketDesign?.logo),
    templateStyle: firstText(ticketDesign?.template, 'standard'),
    isBundle: ticketType?.isBundle ?? false,
    hideQueueNumber: ticketType?.hideQueueNumber ?? false,
    bundleIconUrl: sanityService.getImageUrl(bundleIcon),
    qrInstructionText: optional(ticketType?.qrInstructionText),
    tags: (ticketType?.tags ?? [])
      .map(({ text, fontColor, backgroundColor }) => ({
        text: displayLabel(text),
        fontColor: firstText(fontColor?.hex, '#000000'),
        backgroundColor: firstText(backgroundColor?.hex, '#FFFFFF'),
      }))
      .filter(({ text }) => text !== ''),
    visibleSubTicketTypeIds: codesOf(ticketType?.visibleSubTicketTypes),
    entryTimeGroups: (ticketType?.entryTimeGroups ?? []).map((group) => ({
      groupName: firstText(group?.groupName),
      ticketTypeIds: codesOf(group?.ticketTypeIds),
    })),
    showDateOnTicket: ticketType?.showDateOnTicket !== false,
    showPriceOnTicket: ticketType?.showPriceOnTicket !== false,
    brandMarkUrl: visibleBrandMarkUrl(ticketType),
  };
}

function nameHolder(item: UserEventItem): string {
  const first = textOf(item.userFirstName);
  const full = first === '' ? '' : `${first} ${textOf(item.userLastName)}`.trim();
  return firstText(textOf(item.holderName), full);
}

/**
 * Converts a record of the back end to a ticket. Missing fields get default values, so that screens
 * needn't check for them.
 */
export function mapEventToTicket(
  item: UserEventItem,
  ticketType?: Maybe<CmsTicketType>,
  event?: Maybe<SubEventContent>,
): WalletTicket {
  const { slot, end } = findSlot(item);
  const sources = { item, ticketType, event, slot };
  const read = (...keys: string[]) => textOf(firstOf(item, ...keys));
  const now = new Date().toISOString();
  const ticketGuid = read('ticketGuid', 'ticket_guid');
  const price = Number(item.price);
  const transfer = item.can_wallet_transfer;
  const typeDescription = richTextPlain(ticketType?.description);
  return {
    id: firstText(ticketGuid, read('inviteId', 'id')),
    ticketGuid,
    ticketNumber: read('humanReadableId', 'human_readable_ticket_id'),
    qrCode: read('qrCode'),
    qrExpiryDate: firstText(read('qrExpiryDate'), now),
    qrRotationInterval: 5,
    queueNumber: orNull(item.queueNumber, isId) ?? undefined,
    status: item.paymentDue === true ? 'active' : mapTicketStatus(item.status, end),
    ...describeOccasion(sources),
    ...describeType(item, ticketType),
    ...describeLook(ticketType),
    slotEndDate: slot?.slotEnd ?? optional(firstOf(item, 'endDate', 'ticketTypeValidTo')),
    createdAt: firstText(read('createdAt'), now),
    grant_key: optional(item.grant_key),
    userId: read('intendedHolderSub', 'intended_holder_sub', 'userId'),
    holderName: nameHolder(item),
    holderEmail: read('holderEmail', 'userEmail'),
    eventId: read('eventServiceId', 'eventId', 'event_id'),
    price: Number.isFinite(price) ? price : 0,
    currency: firstText(read('currency'), 'HKD'),
    eventDescription: firstText(typeDescription, event?.description, read('description')),
    description: firstText(typeDescription, read('description')),
    ...mapTicketSeat(item),
    fromInvitation: item.fromInvitation === true,
    bookingId: isActivity(sources) ? optional(item.eventServiceId) : undefined,
    isRSVPEvent: Boolean(item.isRSVPEvent),
    paymentDue: item.paymentDue === true,
    rsvpBooking: item.rsvpBooking === true,
    bookingComplete: item.bookingComplete === true,
    bookingTicketCount: orNull(item.ticketCount, isNumber),
    paidSession: item.paidSession === true,
    selfCancellable: item.selfCancellable === true,
    inviteId: optional(item.inviteId),
    paymentTicketTypeId: orNull(item.paymentTicketTypeId, isId),
    maxTicketsPerGuest: orNull(item.maxTicketsPerGuest, isAmount),
    preselectedTicketQuantity: orNull(item.preselectedTicketQuantity, isCount),
    ticketCurrency: orNull(item.ticketCurrency, isText),
    priceOptions: asPriceOptions(item.priceOptions),
    purchaseConditions: asPurchaseConditions(item.conditions),
    originTicketGuid: optional(firstOf(item, 'origin_ticket_guid', 'originTicketGuid')),
    intendedHolderSub: optional(firstOf(item, 'intendedHolderSub', 'intended_holder_sub')),
    is_b2b: Boolean(item.is_b2b),
    transferable: item.transferable !== false,
    can_wallet_transfer: typeof transfer === 'boolean' ? transfer : undefined,
    rawStatus: optional(item.status),
    claim_token: optional(item.claim_token),
    claim_link_url: optional(item.claim_link_url),
    claim_expires_at: optional(item.claim_expires_at),
  };
}

/** The fields that come from the CMS, in addition to those of `describeLook`. */
const DESCRIBED_FIELDS = [
  'eventTitle',
  'eventLocation',
  'eventImage',
  'eventDate',
  'displayDate',
  'displayTime',
  'requiresReservation',
  'bookingId',
  'ticketTypeId',
  'ticketTypeName',
  'ticketType',
  'eventDescription',
  'description',
] satisfies (keyof WalletTicket)[];

/** Combines a new ticket of the back end with the CMS content of its earlier copy. */
export function withContentOf(
  earlier: WalletTicket | undefined,
  ticket: WalletTicket,
): WalletTicket {
  const fields = [...DESCRIBED_FIELDS, ...Object.keys(describeLook(null))];
  const content = Object.entries(earlier ?? {}).filter(([name]) => fields.includes(name));
  return { ...ticket, ...Object.fromEntries(content) };
}
