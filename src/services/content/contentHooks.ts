import { useQuery, type UseQueryResult } from '@tanstack/react-query';

import type { LanguageCode } from '../../i18n/i18n';
import { preferFilledText } from '../../utils/textOverlay';
import type { Maybe } from './cms/cmsTypes';
import { CACHE_CONFIG } from './cms/contentConfig';
import type { DateRange } from './edition/events';
import type { LegalDocumentType } from './help/legalDocuments';
import { isFilled } from './cms/reading';
import { sanityService } from './sanityService';

/** Content of the CMS for screens. Each hook is one query: its key, its getter, how long it is fresh. */

const MINUTES = CACHE_CONFIG.SHORT_LIVED;
const HOUR = CACHE_CONFIG.MEDIUM_LIVED;
const DAY = CACHE_CONFIG.LONG_LIVED;
const HALF_A_MINUTE = 30_000;

/** A query for what the CMS holds. The key names all that the answer hangs on: id, language. */
export const useContent = <T>(
  key: readonly unknown[],
  read: () => Promise<T>,
  staleTime: number,
  enabled = true,
): UseQueryResult<T> =>
  useQuery({
    queryKey: ['sanity', ...key],
    queryFn: read,
    // Nothing may mean that the CMS couldn't be reached: the next look asks again.
    staleTime: ({ state }) => (state.data === null ? 0 : staleTime),
    enabled,
  });

/** One document, asked for once its id is known. */
const useDocument = <T>(
  key: readonly unknown[],
  id: Maybe<string>,
  read: (id: string) => Promise<T | null>,
  staleTime: number,
) =>
  useContent(key, () => (isFilled(id) ? read(id) : Promise.resolve(null)), staleTime, isFilled(id));

/** A list that hangs on the given values, asked for once all of them are known. */
const useListOf = <T>(
  key: readonly unknown[],
  needed: readonly Maybe<string>[],
  read: (...values: string[]) => Promise<T[]>,
  staleTime: number,
) => {
  const values = needed.filter(isFilled);
  const isKnown = values.length === needed.length;
  return useContent(
    key,
    () => (isKnown ? read(...values) : Promise.resolve([])),
    staleTime,
    isKnown,
  );
};

/**
 * Ends the keys of what belongs to the active edition, so that a change of edition asks anew. The
 * lists don't wait for it: their getters find the event by themselves.
 */
function useEdition(): string {
  const activeEvent = useContent(
    ['activeEventId'],
    () => sanityService.getMainEventId(),
    HALF_A_MINUTE,
  );
  return activeEvent.data ?? 'pending';
}

export const useEvents = (language: LanguageCode = 'en') =>
  useContent(['events', language], () => sanityService.getAllEvents(language), MINUTES);

export const useEvent = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(
    ['event', id, language],
    id,
    (known) => sanityService.getEventById(known, language),
    MINUTES,
  );

export const useEventsByDateRange = (range: Maybe<DateRange>) =>
  useListOf(
    ['events', 'dateRange', range?.startDate, range?.endDate],
    [range?.startDate, range?.endDate],
    (startDate, endDate) => sanityService.getEventsByDateRange({ startDate, endDate }),
    MINUTES,
  );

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

export const useArticles = (language: LanguageCode = 'en') =>
  useContent(
    ['articles', language, useEdition()],
    () => sanityService.getAllArticles(language),
    HOUR,
  );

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

export const useVoucherByCode = (code: Maybe<string>) =>
  useDocument(
    ['voucher', 'code', code, useEdition()],
    code,
    (known) => sanityService.getVoucherByCode(known),
    MINUTES,
  );

export interface VoucherTemplateThumb {
  thumbUrl: string | null;
  title: string | null;
}

/** Picture and title of each voucher template, by its id. */
export function useVoucherTemplateThumbs(
  templateIds: readonly Maybe<string>[],
  language: LanguageCode = 'en',
  bookingId?: Maybe<string | number>,
) {
  const ids = [...new Set(templateIds.filter(isFilled))].sort();
  return useContent(
    ['voucherTemplates', language, ids.join(','), bookingId ?? ''],
    async () => {
      const thumbs = ids.map(async (id): Promise<[string, VoucherTemplateThumb]> => {
        const template = await sanityService.getVoucherTemplateById(id, language, { bookingId });
        const thumbUrl = sanityService.getVoucherThumbUrl(template);
        return [id, { thumbUrl, title: preferFilledText(template?.title) ?? null }];
      });
      return Object.fromEntries(await Promise.all(thumbs)) as Partial<
        Record<string, VoucherTemplateThumb>
      >;
    },
    MINUTES,
    ids.length > 0,
  );
}

export const useExhibitorBrand = (
  accountId: Maybe<string>,
  eventId: Maybe<string | number>,
  boothLabel?: Maybe<string>,
  language: LanguageCode = 'en',
) =>
  useContent(
    ['exhibitorBrand', accountId, eventId, boothLabel ?? '', language],
    () => sanityService.getExhibitorBrand(accountId ?? '', eventId, boothLabel, language),
    HALF_A_MINUTE,
    isFilled(accountId) && (eventId ?? '') !== '',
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

export const useFAQs = (language: LanguageCode = 'en') =>
  useContent(['faqs', language, useEdition()], () => sanityService.getAllFAQs(language), DAY);

export const useFAQ = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(['faq', id, language], id, (known) => sanityService.getFAQById(known, language), DAY);

export const useFAQsByCategoryId = (categoryId: Maybe<string>, language: LanguageCode = 'en') =>
  useListOf(
    ['faqs', 'category', categoryId, language],
    [categoryId],
    (id) => sanityService.getFAQsByCategoryId(id, language),
    DAY,
  );

export const useTermsConditions = (
  language: LanguageCode = 'en',
  documentType: LegalDocumentType = 'general',
  enabled = true,
) =>
  useContent(
    ['termsConditions', language, documentType, useEdition()],
    () => sanityService.getTermsConditions(language, documentType),
    MINUTES,
    enabled,
  );

export const useTermsConditionsById = (id: Maybe<string>, language: LanguageCode = 'en') =>
  useDocument(
    ['termsConditions', 'id', id, language],
    id,
    (known) => sanityService.getTermsConditionsById(known, language),
    MINUTES,
  );

export const usePrivacyPolicy = (
  language: LanguageCode = 'en',
  documentType: LegalDocumentType = 'general',
) =>
  useContent(
    ['privacyPolicy', language, documentType, useEdition()],
    () => sanityService.getPrivacyPolicy(language, documentType),
    MINUTES,
  );

export const usePrivacyPolicyById = (id: Maybe<string>) =>
  useDocument(['privacyPolicy', 'id', id], id, sanityService.getPrivacyPolicyById, DAY);

/** Searches from the second character on. */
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
