import type { UnknownRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import type { BookingSlotBounds } from '../../utils/time';
import type { SubEventContent } from '../content/sales/bookingContent';
import type { CmsTicketType } from '../content/sales/ticketTypes';
import { sanityService } from '../content/sanityService';
import {
  formatDateDisplay,
  formatSingleTime,
  formatTimeRange,
  NO_DATE,
  NO_TIME,
} from './ticketTexts';

/** The event, booking or product that a ticket is for. */
export interface Occasion {
  eventTitle: string;
  eventLocation: string;
  eventImage: string;
  eventDate: string;
  displayDate: string;
  displayTime: string;
  requiresReservation: boolean;
}

/**
 * The sources for the description of a ticket: the back end's record, and the CMS content of its
 * type and event.
 */
export interface TicketSources {
  item: UnknownRecord;
  ticketType?: CmsTicketType | null;
  event?: SubEventContent | null;
  slot: BookingSlotBounds | null;
}

const titleOf = (item: UnknownRecord) => firstText(textOf(item.eventTitle), textOf(item.name));

const needsReservation = (item: UnknownRecord, event?: SubEventContent) =>
  Boolean(item.requiresReservation ?? event?.requiresReservation);

/**
 * True for an activity of the programme. A ticket that was granted with another one doesn't count.
 */
export const isActivity = ({ item, event }: TicketSources): boolean =>
  event?._type === 'subevent' && textOf(item.grant_key) === '';

/**
 * The date and time of `moment`. If it is only a time of day, the date is taken from `otherDate`.
 */
function describeMoment(moment: string, otherDate: string) {
  const isDate = formatDateDisplay(moment) !== NO_DATE;
  const eventDate = isDate ? moment : firstText(otherDate, moment);
  return {
    eventDate,
    displayDate: formatDateDisplay(eventDate),
    displayTime: formatSingleTime(moment),
  };
}

const describeDay = (eventDate: string) =>
  eventDate === '' ? {} : { eventDate, displayDate: formatDateDisplay(eventDate) };

/** Invitations take their description from the event. */
function describeInvitation({ item, event }: TicketSources): Partial<Occasion> {
  const date = textOf(item.eventDate);
  const start = firstText(event?.startTime, textOf(item.eventTime), date);
  return {
    eventTitle: firstText(event?.title, titleOf(item)),
    eventLocation: firstText(event?.locationName, textOf(item.eventLocation)),
    eventImage: firstText(event?.imageUrl),
    ...(start !== '' && describeMoment(start, date)),
  };
}

/** Activities take their description from the event and the booked slot. */
function describeActivity({ item, event, slot }: TicketSources): Partial<Occasion> {
  const requiresReservation = needsReservation(item, event ?? undefined);
  const start = firstText(event?.startTime);
  const hasSlot = textOf(item.ticketTypeValidFrom) !== '' && textOf(item.ticketTypeValidTo) !== '';
  return {
    eventTitle: firstText(event?.title),
    eventLocation: firstText(event?.locationName),
    eventImage: firstText(event?.imageUrl),
    requiresReservation,
    ...(start !== '' && describeMoment(start, '')),
    ...(requiresReservation && { displayTime: formatTimeRange(start, event?.endTime) }),
    ...(slot &&
      hasSlot && {
        eventDate: slot.slotStart,
        displayDate: formatDateDisplay(slot.slotStart),
        displayTime: formatTimeRange(slot.slotStart, slot.slotEnd),
      }),
  };
}

/** Other tickets take it from the CMS content of their ticket type. */
function describeProduct(item: UnknownRecord, ticketType: CmsTicketType): Partial<Occasion> {
  const { ticketTypeSubtitle, name, locationName, ticketDesign, parentEvent } = ticketType;
  const { startDate, startTime } = ticketType;
  const eventDate = firstText(startDate, textOf(item.eventDate));
  return {
    eventTitle: firstText(ticketTypeSubtitle, name),
    eventLocation: firstText(locationName),
    eventImage: firstText(
      sanityService.getImageUrl(ticketDesign?.backgroundImage),
      sanityService.getImageUrl(parentEvent?.heroImage),
    ),
    requiresReservation: needsReservation(item),
    ...describeDay(eventDate),
    // A time of day is shown unchanged.
    displayTime: /^\d{1,2}:\d\d/.test(startTime ?? '')
      ? firstText(startTime)
      : formatSingleTime(startTime),
  };
}

/** Tickets without CMS content are described by the back end's record. */
function describeOther({ item, event }: TicketSources): Partial<Occasion> {
  const isEvent = event?._type === 'event';
  return {
    eventTitle: isEvent ? firstText(event.title) : titleOf(item),
    eventImage: isEvent ? firstText(event.imageUrl) : '',
    requiresReservation: needsReservation(item),
    ...describeDay(textOf(item.eventDate)),
  };
}

export function describeOccasion(sources: TicketSources): Occasion {
  const { item, ticketType } = sources;
  return {
    eventTitle: '',
    eventLocation: '',
    eventImage: '',
    eventDate: firstText(textOf(item.eventDate), new Date().toISOString()),
    displayDate: NO_DATE,
    displayTime: NO_TIME,
    requiresReservation: false,
    ...describe(),
  };

  function describe() {
    if (Boolean(item.isRSVPEvent)) return describeInvitation(sources);
    if (isActivity(sources)) return describeActivity(sources);
    return ticketType ? describeProduct(item, ticketType) : describeOther(sources);
  }
}
