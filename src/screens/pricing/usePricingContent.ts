/*
 * Combines a session's own data with its content from the CMS. The session id fetches the page
 * content, and the codes derived from the session fetch the ticket type, both in the current
 * language. The picture and the ticket name each list the CMS value before the session's own.
 */
import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { useSessionContent, useTicketTypeContent } from '../../services/pricing/pricingContent';
import type { PricingSession } from '../../services/pricing/pricingRecords';
import { usePricingUserId } from '../../stores/useEligiblePricingSessions';
import { preferFilledText } from '../../utils/text';
import { pricingTicketTypeLookupCodes, resolvePricingTicketDisplayName } from './pricingTexts';

/** The CMS content of a session. Screens show their default texts until it has loaded. */
export function usePricingContent(
  sessionId: string,
  session: PricingSession | undefined,
  unnamedTicket: TextKey,
) {
  const { t, i18n } = useTranslation();
  const { data } = useSessionContent(sessionId, i18n.language, usePricingUserId() !== '');
  // While `session` is undefined, the list of codes is empty.
  const codes = pricingTicketTypeLookupCodes(session);
  const ticketType = useTicketTypeContent(codes, session?.event_id, i18n.language);
  return {
    cms: data ?? undefined,
    imageUrl: preferFilledText(data?.imageUrl, session?.event?.image_url),
    ticketName: resolvePricingTicketDisplayName({
      sanityName: ticketType.data?.name,
      ticketTypeName: session?.ticket_type_name,
      fallback: t(unnamedTicket),
    }),
  };
}

/**
 * Derived from the hook, so a field added to its result appears here without a second edit.
 */
export type PricingContent = ReturnType<typeof usePricingContent>;
