import { type LanguageCode, useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { useContent } from '../../services/content/contentHooks';
import { sanityService } from '../../services/content/sanityService';
import type { PricingSession } from '../../services/pricing/pricingRecords';
import { usePricingUserId } from '../../stores/useEligiblePricingSessions';
import { preferFilledText } from '../../utils/text';
import { pricingTicketTypeLookupCodes, resolvePricingTicketDisplayName } from './pricingTexts';

const CONTENT_FRESH_MS = 300_000;

export function usePricingTicketTypeCms(
  session: PricingSession | undefined,
  language: LanguageCode,
) {
  const codes = pricingTicketTypeLookupCodes(session);
  const bookingId = session?.event_id;
  const findFirst = async () => {
    for (const code of codes) {
      const found = await sanityService.getTicketTypeByCode(code, language, { bookingId });
      if (found) return found;
    }
    return null;
  };
  const key = ['ticketType', 'pricing', codes, language, bookingId ?? ''];
  return useContent(key, findFirst, CONTENT_FRESH_MS, codes.length > 0);
}

/** What the CMS adds to a session. No screen waits for it: each has words of its own meanwhile. */
export function usePricingContent(
  sessionId: string,
  session: PricingSession | undefined,
  unnamedTicket: TextKey,
) {
  const { t, i18n } = useTranslation();
  const userId = usePricingUserId();
  const { data } = useContent(
    ['pricingSession', sessionId, i18n.language, 'v3'],
    () => sanityService.getPricingSessionById(sessionId, i18n.language),
    CONTENT_FRESH_MS,
    sessionId !== '' && userId !== '',
  );
  const sanityName = usePricingTicketTypeCms(session, i18n.language).data?.name;
  return {
    cms: data ?? undefined,
    imageUrl: preferFilledText(data?.imageUrl, session?.event?.image_url),
    ticketName: resolvePricingTicketDisplayName({
      sanityName,
      ticketTypeName: session?.ticket_type_name,
      fallback: t(unnamedTicket),
    }),
  };
}

export type PricingContent = ReturnType<typeof usePricingContent>;
