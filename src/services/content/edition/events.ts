/*
 * Reads events from the CMS: the active one, single ones by id, and lists. The active event is put
 * together in steps: the configuration or the main event gives an id, the id gives the English
 * document, and a second query gives the translated texts that are laid over it. Some functions
 * catch a failure and answer with null or an empty list, while others pass it on, so check which
 * kind you call.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { isFilled } from '../../../utils/text';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { translatedCopyOfId } from '../cms/groq';
import { readOverlayList } from '../cms/overlayList';
import { getMainEventId } from './activeEvent';
import { getAppConfig } from './appConfig';
import {
  EVENT,
  EVENT_COPY,
  EVENT_SUMMARY,
  mergeEventWithHomeSections,
  type CmsEvent,
} from './eventRecord';

/** The event that the app shows, with the sections of its home screen; null if there is none. */
export async function getActiveEvent(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<CmsEvent | null> {
  try {
    const config = await getAppConfig(core, language);
    // The reference comes first because it is known even if the event behind it can't be resolved.
    // The main event is only looked up when the configuration names none or couldn't be read.
    const configured = config?.activeEventId ?? config?.activeEvent?._id;
    const id = configured ?? (await getMainEventId(core));
    if (!isFilled(id)) return null;
    const english = await getEventById(core, id);
    // Without an English document there is nothing to lay a translation over, so the
    // configuration's own copy is used.
    if (!english) return config?.activeEvent ?? null;
    const translated = await fetchTranslatedEventSibling(core, id, language);
    return mergeEventWithHomeSections(english, translated);
  } catch (error) {
    logError('[Sanity] Error fetching active event:', error);
    return null;
  }
}

/**
 * Catches its own failure, so that a translation that can't be read costs only the translated
 * texts and the active event still shows in English.
 */
export async function fetchTranslatedEventSibling(
  core: ContentCore,
  id: string,
  language: LanguageCode,
): Promise<CmsEvent | null> {
  if (language === 'en') return null;
  try {
    return await core.fetchWithCache<CmsEvent>(
      `event:translated:v2:${id}:${language}`,
      translatedCopyOfId(EVENT_COPY),
      { id, language },
      CONTENT_CACHE_STRATEGY.event,
    );
  } catch (error) {
    console.warn('[Sanity] Translated event sibling fetch failed:', error);
    return null;
  }
}

/** Each translation has an id of its own, so an English id only finds the English event. */
export const getEventById = (
  core: ContentCore,
  id: string,
  language: LanguageCode = 'en',
): Promise<CmsEvent | null> =>
  core.fetchWithCache(
    `event:v8:${id}:${language}`,
    `*[_type == "event" && _id == $id && language == $language][0]{${EVENT}}`,
    { id, language },
    CONTENT_CACHE_STRATEGY.event,
    { useCdn: false },
  );

export const getAllEvents = (
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<CmsEvent[]> =>
  readOverlayList(core, language, {
    key: (code) => `event:all:v3:${code}`,
    select: '*[_type == "event" && language == "en"] | order(date desc)',
    fields: `${EVENT}, "eventLocationRef": eventLocation._ref`,
    copyFields: EVENT_COPY,
    ttl: CONTENT_CACHE_STRATEGY.event,
    merge: mergeEventWithHomeSections,
    failure: '[Sanity] Error fetching events:',
  });

/**
 * Both bounds are included and are compared with the event's date as text. An endDate of
 * 2026-05-01 leaves out an event dated 2026-05-01T10:00:00Z, because the longer text sorts after
 * it.
 */
export interface DateRange {
  startDate: string;
  endDate: string;
}

export async function getEventsByDateRange(
  core: ContentCore,
  { startDate, endDate }: DateRange,
  language: LanguageCode = 'en',
): Promise<CmsEvent[]> {
  // A rejected fetch isn't caught here and reaches the caller, unlike in getUpcomingEvents.
  const events = await core.fetchWithCache<CmsEvent[]>(
    `event:range:v2:${startDate}:${endDate}:${language}`,
    `*[_type == "event" && date >= $startDate && date <= $endDate]
      | order(date asc){${EVENT_SUMMARY}}`,
    { startDate, endDate, language },
    CONTENT_CACHE_STRATEGY.event,
  );
  return events ?? [];
}

export async function getUpcomingEvents(
  core: ContentCore,
  limit = 10,
  language: LanguageCode = 'en',
): Promise<CmsEvent[]> {
  try {
    // Asks the client directly, without a cache key, because the result depends on the present
    // moment. The three dots in the slice exclude its end, so a limit of 1 gives one event.
    const events = await core.client.fetch<CmsEvent[]>(
      `*[_type == "event" && date >= $now] | order(date asc)[0...$limit]{${EVENT_SUMMARY}}`,
      { now: new Date().toISOString(), limit, language },
    );
    return events ?? [];
  } catch (error) {
    logError('❌ [Sanity Debug] CRITICAL ERROR:', error);
    return [];
  }
}
