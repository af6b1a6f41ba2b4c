import { i18n } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { firstOf } from '../api/answerFields';
import type { SubEventContent } from '../content/sales/bookingContent';
import type { CmsTicketType } from '../content/sales/ticketTypes';
import { sanityService } from '../content/sanityService';
import { mapEventToTicket, type UserEventItem, type WalletTicket } from './ticketRecord';

/** The CMS content for a list of tickets: their ticket types and their events. */
export interface TicketContent {
  types: Map<string, CmsTicketType>;
  events: Map<string, SubEventContent>;
}

const NO_CONTENT: TicketContent = { types: new Map(), events: new Map() };

export const bookingIdOf = (item: UserEventItem) =>
  textOf(firstOf(item, 'eventServiceId', 'eventId', 'event_id'));

function typeCodeOf(item: UserEventItem): string {
  const type = isRecord(item.ticketType) ? item.ticketType.ticket_short_name : item.ticketType;
  return textOf(
    firstOf({ ...item, ticketType: type }, 'ticketType', 'tickettype_id', 'ticketTypeID'),
  );
}

/** The same ticket type code can be used by different events, so the key includes the event. */
const typeKeyOf = (item: UserEventItem) => `${typeCodeOf(item)}::${bookingIdOf(item)}`;

/** Looks up each key once. A key that fails or isn't found has no entry. */
export async function lookUp<T>(
  items: UserEventItem[],
  keyOf: (item: UserEventItem) => string,
  find: (item: UserEventItem) => Promise<T | null>,
): Promise<Map<string, T>> {
  const byKey = new Map(items.map((item) => [keyOf(item), item]));
  const found = new Map<string, T>();
  const lookUps = [...byKey].map(async ([key, item]) => {
    const content = await find(item).catch(() => null);
    if (content !== null) found.set(key, content);
  });
  await Promise.all(lookUps);
  return found;
}

export async function readTicketContent(items: UserEventItem[]): Promise<TicketContent> {
  const { language } = i18n;
  const [types, events] = await Promise.all([
    lookUp(
      items.filter((item) => typeCodeOf(item) !== ''),
      typeKeyOf,
      (item) => {
        const bookingId = bookingIdOf(item);
        const scope = bookingId === '' ? undefined : { bookingId };
        return sanityService.getTicketTypeByCode(typeCodeOf(item), language, scope);
      },
    ),
    lookUp(
      items.filter((item) => bookingIdOf(item) !== ''),
      bookingIdOf,
      (item) => sanityService.getSubEventByBookingId(bookingIdOf(item), language),
    ),
  ]);
  return { types, events };
}

/**
 * A ticket whose CMS content is invalid is kept without that content: if it were missing from the
 * list, its stored QR code would be deleted.
 */
export function mapTickets(items: UserEventItem[], content = NO_CONTENT): WalletTicket[] {
  return items.map((item) => {
    try {
      const type = content.types.get(typeKeyOf(item));
      return mapEventToTicket(item, type, content.events.get(bookingIdOf(item)));
    } catch (error) {
      logError('[TicketsService]', 'The content of a ticket could not be read', error);
      return mapEventToTicket(item);
    }
  });
}
