import { useQuery, type UseQueryResult } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { isFilled, preferFilledText } from '../../utils/text';
import type { Maybe } from './cms/cmsTypes';
import { CACHE_CONFIG } from './cms/contentConfig';
import type { LegalDocumentType } from './help/legalDocuments';
import { sanityService } from './sanityService';

const MINUTES = CACHE_CONFIG.SHORT_LIVED;
const DAY = CACHE_CONFIG.LONG_LIVED;
const HALF_A_MINUTE = 30_000;

/**
 * A query for CMS content. The key must include all that the answer depends on, such as an id or
 * the language.
 */
export const useContent = <T>(
  key: readonly unknown[],
  read: () => Promise<T>,
  staleTime: number,
  enabled = true,
  options: { retry?: boolean } = {},
): UseQueryResult<T> =>
  useQuery({
    ...options,
    queryKey: [...QUERY_KEYS.contentRoot, ...key],
    queryFn: read,
    // Null can also mean that the CMS couldn't be reached, so it is stale at once.
    staleTime: ({ state }) => (state.data === null ? 0 : staleTime),
    enabled,
  });

/** A query for one document, which is enabled once its id is known. */
export const useDocument = <T>(
  key: readonly unknown[],
  id: Maybe<string>,
  read: (id: string) => Promise<T | null>,
  staleTime: number,
) =>
  useContent(key, () => (isFilled(id) ? read(id) : Promise.resolve(null)), staleTime, isFilled(id));

/**
 * The active edition, as the last part of a query key, so that the content is fetched again when
 * the edition changes. The queries don't wait for it: their getters find the active event
 * themselves.
 */
export function useEdition(): string {
  const activeEvent = useContent(
    ['activeEventId'],
    () => sanityService.getMainEventId(),
    HALF_A_MINUTE,
  );
  return activeEvent.data ?? 'pending';
}

export const useActiveEvent = (language: LanguageCode) =>
  useContent(['activeEvent', language], () => sanityService.getActiveEvent(language), MINUTES);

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

export const useFAQs = (language: LanguageCode = 'en') =>
  useContent(['faqs', language, useEdition()], () => sanityService.getAllFAQs(language), DAY);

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
