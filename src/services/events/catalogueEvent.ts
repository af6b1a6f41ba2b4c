import { EVENT_PLACEHOLDER_IMAGE_URL } from '../../config/constants';
import { localizeInstant, readInstant, type Instant } from '../../utils/instant';
import { asRecord } from '../../utils/record';
import { asText, isFilled, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';

/** An event of the back end's catalogue. */
export interface CatalogueEvent {
  id: string;
  title: string;
  description: string;
  startDate?: string;
  endDate?: string;
  location: string;
  imageUrl: string;
  category: string;
  /** "InviteOnly" for an event that only invited visitors can attend, else a category. */
  eventType?: string;
  rsvpRequired: boolean;
  rsvpCount?: number;
  maxRsvp?: number;
}

const NO_DESCRIPTION = 'No description available';
const DAY_MS = 86_400_000;

const firstFilled = (...values: unknown[]) => values.find(isFilled);

export const getFallbackImage = (): string => EVENT_PLACEHOLDER_IMAGE_URL;

export const formatImageUrl = (url: unknown): string => firstFilled(url) ?? getFallbackImage();

function textOfNode(node: unknown): string {
  const { text, children } = asRecord(node);
  return firstFilled(text) ?? (Array.isArray(children) ? children.map(textOfNode).join(' ') : '');
}

/** The description can be a string or a rich-text tree. */
export function extractDescription(description: unknown): string {
  if (typeof description === 'string') return description;
  const { children } = asRecord(description);
  return Array.isArray(children) ? textOfNode({ children }).trim() : NO_DESCRIPTION;
}

/** Converts a date to ISO format in UTC. An invalid date is returned unchanged. */
export function formatDateString(value: unknown): string | undefined {
  const text = asText(value);
  return readInstant(typeof value === 'number' ? new Date(value) : text)?.toISOString() ?? text;
}

export function formatEvent(raw: unknown): CatalogueEvent {
  const event = asRecord(raw);
  const eventType = firstFilled(event.eventType, event.category);
  return {
    id: textOf(event.id),
    title: firstFilled(event.name, event.title) ?? 'Untitled Event',
    description: firstFilled(extractDescription(event.description)) ?? NO_DESCRIPTION,
    startDate: formatDateString(event.startDate),
    endDate: formatDateString(event.endDate),
    location: firstFilled(event.venue, event.location) ?? 'Location TBD',
    imageUrl: formatImageUrl(
      firstFilled(asRecord(event.heroImage).url, asRecord(event.posterImage).url, event.imageUrl),
    ),
    category: eventType ?? 'General',
    eventType,
    rsvpRequired: Boolean(event.rsvpRequired),
    rsvpCount: numberOf(event.rsvpCount) ?? undefined,
    maxRsvp: numberOf(event.maxRsvp) ?? undefined,
  };
}

/** Formats the dates in the phone's locale. */
export function formatDateRange(start: Instant, end: Instant): string {
  const [from, until] = [start, end].map((instant) => localizeInstant(instant, undefined, {}));
  if (from === '' || until === '') return 'Date TBD';
  const time = localizeInstant(start, undefined, { hour: '2-digit', minute: '2-digit' });
  return from === until ? `${from} at ${time}` : `${from} - ${until}`;
}

/** NaN for an invalid date, so that every comparison with it is false. */
const msUntil = (instant: Instant) => (readInstant(instant)?.getTime() ?? NaN) - Date.now();

export const isEventLive = (start: Instant, end: Instant): boolean =>
  msUntil(start) <= 0 && msUntil(end) >= 0;

export function getEventTimeDisplay(start: Instant, end: Instant): string {
  if (msUntil(start) <= 0 && msUntil(end) > 0) return 'Happening now';
  const days = Math.ceil(msUntil(start) / DAY_MS);
  if (days > 7) return formatDateRange(start, end);
  if (days > 1) return `In ${days} days`;
  return days === 1 ? 'Tomorrow' : 'Event ended';
}

export function getEventStatus({
  startDate,
  endDate,
}: Pick<CatalogueEvent, 'startDate' | 'endDate'>): 'upcoming' | 'live' | 'ended' {
  if (msUntil(startDate) > 0) return 'upcoming';
  return isEventLive(startDate, endDate) ? 'live' : 'ended';
}
