import { getTopUpEventIdFromEnv } from '../../config/constants';
import { i18n, type LanguageCode } from '../../i18n/i18n';
import { asRecord } from '../../utils/record';
import { apiClient } from '../api/apiClient';
import { throwIfRefused } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import type { CmsTopUp } from '../content/sales/topUps';
import { sanityService } from '../content/sanityService';
import { presentationOf, readTopUps, type TopUp, type TopUpPresentation } from './topUpRecord';

/** The event whose top-ups are sold; undefined if none is configured. */
export function topUpEventId(): number | undefined {
  const eventId = getTopUpEventIdFromEnv();
  return Number.isNaN(eventId) ? undefined : eventId;
}

async function fetchDocuments(language: LanguageCode): Promise<Map<string, CmsTopUp>> {
  try {
    return await sanityService.getAllTopUps(language);
  } catch {
    console.warn(
      '[TopUpService] Failed to batch-fetch CMS topup data, will try individual fallback',
    );
    return new Map();
  }
}

async function presentationOfTicket(
  { id, grants }: TopUp,
  language: LanguageCode,
): Promise<TopUpPresentation | undefined> {
  const code = grants.find(
    ({ kind, tickettype_id }) => kind === 'ticket' && tickettype_id !== undefined,
  )?.tickettype_id;
  if (code === undefined) return undefined;
  try {
    const ticketType = await sanityService.getTicketTypeByCode(code, language);
    return ticketType ? presentationOf(ticketType) : undefined;
  } catch {
    console.warn('[TopUpService] No ticket type for top-up', id);
    return undefined;
  }
}

/**
 * The top-ups on sale, in the back end's order. If the CMS fails, they only lack their
 * presentation.
 */
export async function fetchTopUps(): Promise<TopUp[]> {
  const event_id = topUpEventId();
  if (event_id === undefined) {
    console.warn('[TopUpService] No top-up event id is set: the back end needs one of its own');
  }
  const body = await apiClient.get('/api/topups/available', { params: { event_id } });
  throwIfRefused(body);
  const rows = asRecord(body).top_ups;
  if (!Array.isArray(rows)) {
    console.warn('[TopUpService] No top_ups found in response');
    throw new NoAnswerError();
  }

  const { language } = i18n;
  const documents = await fetchDocuments(language);
  return Promise.all(
    readTopUps(rows).map(async (topUp) => {
      const document = documents.get(String(topUp.id));
      const presentation = document
        ? presentationOf(document, document.subtitle)
        : await presentationOfTicket(topUp, language);
      return { ...topUp, ...presentation, hasCmsData: presentation !== undefined };
    }),
  );
}
