/*
 * Wraps getters of sanityService in query hooks, each with a key, a reader and a cache time. Three
 * forms occur: useContent for reads that need no id, useDocument for one document whose id may not
 * be known yet, and useListOf for lists that depend on values which may be missing. The key has to
 * name each argument that changes the result, because calls with the same key share one result.
 * Some keys also contain the edition, so that a change of edition leads to a new read.
 */
import type { LanguageCode } from '../../i18n/i18n';
import { isFilled } from '../../utils/text';
import type { Maybe } from './cms/cmsTypes';
import { CACHE_CONFIG } from './cms/contentConfig';
import { useContent, useDocument, useEdition } from './contentHooks';
import type { DateRange } from './edition/events';
import { sanityService } from './sanityService';

/** Hooks for content that no screen uses yet, so the app doesn't load this file. */

const { SHORT_LIVED: MINUTES, MEDIUM_LIVED: HOUR, LONG_LIVED: DAY } = CACHE_CONFIG;

/**
 * A query for a list that depends on the given values, and is enabled once all of them are known.
 */
const useListOf = <T>(
  key: readonly unknown[],
  needed: readonly Maybe<string>[],
  read: (...values: string[]) => Promise<T[]>,
  staleTime: number,
) => {
  // The filter keeps the order, so the reader gets the values in the positions of needed.
  const values = needed.filter(isFilled);
  // One missing value is enough to hold the query back. Of ['festival', undefined, '2026-05-03']
  // two values remain for three places; passed on, the end time would land in the place of the
  // start time.
  const isKnown = values.length === needed.length;
  // The reader checks isKnown as well, so even if it is run while the query is disabled, it gives
  // an empty list and never calls the getter with too few values.
  return useContent(
    key,
    () => (isKnown ? read(...values) : Promise.resolve([])),
    staleTime,
    isKnown,
  );
};

export const useEvents = (language: LanguageCode = 'en') =>
  useContent(['events', language], () => sanityService.getAllEvents(language), MINUTES);

/**
 * The key takes the id as it is, null and undefined included. The reader uses the id that
 * useDocument hands over, so it needs no null check.
 */
export const useEvent = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(
    ['event', id, language],
    id,
    (known) => sanityService.getEventById(known, language),
    MINUTES,
  );

/**
 * useListOf checks strings, so the range is split into its two dates and put together again for
 * the getter. A null range gives undefined twice, and the query waits.
 */
export const useEventsByDateRange = (range: Maybe<DateRange>) =>
  useListOf(
    ['events', 'dateRange', range?.startDate, range?.endDate],
    [range?.startDate, range?.endDate],
    (startDate, endDate) => sanityService.getEventsByDateRange({ startDate, endDate }),
    MINUTES,
  );

/**
 * The limit is part of the key, so lists of 5 and of 10 are kept apart.
 */
export const useUpcomingEvents = (limit = 10) =>
  useContent(['events', 'upcoming', limit], () => sanityService.getUpcomingEvents(limit), MINUTES);

export const useSubEventsByEvent = (eventId: Maybe<string>, language: LanguageCode = 'en') =>
  useListOf(
    ['subevents', 'event', eventId, language],
    [eventId],
    (id) => sanityService.getSubEventsByEvent(id, language),
    MINUTES,
  );

export const useSubEvent = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(
    ['subevent', id, language],
    id,
    (known) => sanityService.getSubEventById(known, language),
    MINUTES,
  );

/**
 * The order of the three values must match the parameters of the reader, which gets them by
 * position.
 */
export const useSubEventsByTimeRange = (
  eventId: Maybe<string>,
  startTime: Maybe<string>,
  endTime: Maybe<string>,
  language: LanguageCode = 'en',
) =>
  useListOf(
    ['subevents', 'timeRange', eventId, startTime, endTime, language],
    [eventId, startTime, endTime],
    (id, start, end) => sanityService.getSubEventsByTimeRange(id, start, end, language),
    MINUTES,
  );

export const useLocations = (language: LanguageCode = 'en') =>
  useContent(['locations', language], () => sanityService.getAllLocations(language), DAY);

export const useLocation = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(
    ['location', id, language],
    id,
    (known) => sanityService.getLocationById(known, language),
    DAY,
  );

/**
 * useEdition is itself a hook, so it has to stay in the body of this one and can't move into the
 * reader.
 */
export const useArticles = (language: LanguageCode = 'en') =>
  useContent(
    ['articles', language, useEdition()],
    () => sanityService.getAllArticles(language),
    HOUR,
  );

/**
 * The getter can be passed without a wrapper because the service's fields are arrow functions that
 * keep their instance.
 */
export const useArticle = (id: Maybe<string>) =>
  useDocument(['article', id], id, sanityService.getArticleById, HOUR);

export const useFeaturedArticles = (language: LanguageCode = 'en', limit = 5) =>
  useContent(
    ['articles', 'featured', language, limit, useEdition()],
    () => sanityService.getFeaturedArticles(language, limit),
    HOUR,
  );

export const useArticlesByDateRange = (range: Maybe<DateRange>, language: LanguageCode = 'en') =>
  useListOf(
    ['articles', 'dateRange', range?.startDate, range?.endDate, language],
    [range?.startDate, range?.endDate],
    (startDate, endDate) => sanityService.getArticlesByDateRange({ startDate, endDate }, language),
    HOUR,
  );

export const useMedia = () => useContent(['media'], () => sanityService.getAllMedia(), DAY);

export const useMediaById = (id: Maybe<string>) =>
  useDocument(['media', id], id, sanityService.getMediaById, DAY);

/**
 * useListOf calls the getter with the event id alone, so any further parameter keeps its default.
 */
export const useMediaByEvent = (eventId: Maybe<string>) =>
  useListOf(['media', 'event', eventId], [eventId], sanityService.getMediaByEvent, DAY);

export const useTicketTypes = (language: LanguageCode = 'en') =>
  useContent(
    ['ticketTypes', language, useEdition()],
    () => sanityService.getAllTicketTypes(language),
    MINUTES,
  );

export const useTicketType = (id: Maybe<string>) =>
  useDocument(['ticketType', id], id, sanityService.getTicketTypeById, MINUTES);

export const useTicketTypesByEvent = (eventId: Maybe<string>) =>
  useListOf(
    ['ticketTypes', 'event', eventId],
    [eventId],
    sanityService.getTicketTypesByEvent,
    MINUTES,
  );

export const useVouchers = (language: LanguageCode = 'en') =>
  useContent(
    ['vouchers', language, useEdition()],
    () => sanityService.getAllVouchers(language),
    MINUTES,
  );

export const useVoucher = (id: Maybe<string>) =>
  useDocument(['voucher', id], id, sanityService.getVoucherById, MINUTES);

/**
 * The wrapper passes the code alone, so the scope stays undefined. The edition is in the key
 * because the same code can lead to another voucher in another edition.
 */
export const useVoucherByCode = (code: Maybe<string>) =>
  useDocument(
    ['voucher', 'code', code, useEdition()],
    code,
    (known) => sanityService.getVoucherByCode(known),
    MINUTES,
  );

export const useFAQCategories = (language: LanguageCode = 'en') =>
  useContent(
    ['faqCategories', language, useEdition()],
    () => sanityService.getAllFAQCategories(language),
    DAY,
  );

export const useFAQCategory = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(
    ['faqCategory', id, language],
    id,
    (known) => sanityService.getFAQCategoryById(known, language),
    DAY,
  );

export const useFAQ = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(['faq', id, language], id, (known) => sanityService.getFAQById(known, language), DAY);

export const useFAQsByCategoryId = (categoryId: Maybe<string>, language: LanguageCode = 'en') =>
  useListOf(
    ['faqs', 'category', categoryId, language],
    [categoryId],
    (id) => sanityService.getFAQsByCategoryId(id, language),
    DAY,
  );

/**
 * The extra 'id' sets these entries apart from others whose key starts with 'privacyPolicy'.
 */
export const usePrivacyPolicyById = (id: Maybe<string>) =>
  useDocument(['privacyPolicy', 'id', id], id, sanityService.getPrivacyPolicyById, DAY);

/** Only searches for texts of two characters or more. */
export const useContentSearch = (text: string, language: LanguageCode = 'en') =>
  useContent(
    ['search', text, language],
    () =>
      text.length >= 2
        ? sanityService.searchContent(text, language)
        : Promise.resolve({ events: [], articles: [] }),
    0,
    text.length >= 2,
  );
