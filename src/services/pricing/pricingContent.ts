import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { useContent } from '../content/contentHooks';
import { sanityService } from '../content/sanityService';
import { eventsService } from '../events/eventsService';

/** What the CMS and the catalogue of events add to the back end's pricing sessions. */

const FRESH_MS = 300_000;

export const useSessionContent = (sessionId: string, language: LanguageCode, enabled: boolean) =>
  useContent(
    ['pricingSession', sessionId, language, 'v3'],
    () => sanityService.getPricingSessionById(sessionId, language),
    FRESH_MS,
    enabled && sessionId !== '',
  );

/** The CMS content of a ticket type, by the first of these codes that the CMS knows. */
export const useTicketTypeContent = (
  codes: string[],
  bookingId: string | undefined,
  language: LanguageCode,
) =>
  useContent(
    ['ticketType', 'pricing', codes, language, bookingId ?? ''],
    async () => {
      for (const code of codes) {
        const found = await sanityService.getTicketTypeByCode(code, language, { bookingId });
        if (found) return found;
      }
      return null;
    },
    FRESH_MS,
    codes.length > 0,
  );

/** Makes a query that reads several ids in parallel. */
const lookUp =
  <T>(name: string[], read: (id: string, language: LanguageCode) => Promise<T | null>) =>
  (ids: string[], userId: string, language: LanguageCode) =>
    queryOptions({
      queryKey: [...name, userId, ids.join(','), language],
      queryFn: () => Promise.all(ids.map((id) => read(id, language))),
      staleTime: FRESH_MS,
      enabled: ids.length > 0,
    });

export type LookUp<T> = ReturnType<typeof lookUp<T>>;

const nothing = () => null;

/** The CMS content of sessions, of the vouchers that give access to them, and of their events. */
export const sessionContents = lookUp(
  [...QUERY_KEYS.contentRoot, 'pricingSessionsWallet'],
  (id, language) => sanityService.getPricingSessionById(id, language),
);
export const voucherContents = lookUp(
  [...QUERY_KEYS.contentRoot, 'pricingWalletVouchers'],
  (id, language) => sanityService.getVoucherTemplateById(id, language).catch(nothing),
);
export const eventContents = lookUp(
  [...QUERY_KEYS.contentRoot, 'pricingWalletEvents'],
  (id, language) => sanityService.getSubEventByBookingId(id, language).catch(nothing),
);

/** The same events in the back end's catalogue. */
export const catalogueEvents = lookUp(['events', 'pricingWallet'], (id, language) =>
  eventsService.getEventById(id, { locale: language }).catch(nothing),
);
