import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { CACHE_CONFIG } from '../content/cms/contentConfig';
import { useDocument } from '../content/contentHooks';
import { sanityService } from '../content/sanityService';
import { ticketsService } from '../tickets/ticketsService';
import { rsvpService } from './rsvpInviteService';

/** What the link of an invitation carries. */
export interface InviteLink {
  eventId: string;
  invite_token: string;
  user_id: string;
}

export const isWholeLink = ({ eventId, invite_token, user_id }: InviteLink): boolean =>
  ![eventId, invite_token, user_id].includes('');

export const rsvpInvite = (link: InviteLink) =>
  queryOptions({
    queryKey: QUERY_KEYS.rsvpInvite(link.eventId, link.invite_token),
    queryFn: () => rsvpService.getInviteDetails(link.eventId, link.invite_token, link.user_id),
    enabled: isWholeLink(link),
  });

/** Slots fill up by the minute: every visit asks anew, and none sees an earlier one's answer. */
export const eventSlots = (bookingId: string, language: LanguageCode) =>
  queryOptions({
    queryKey: QUERY_KEYS.eventSlots(bookingId, language),
    queryFn: () => ticketsService.getEventSlots(bookingId),
    staleTime: 0,
    gcTime: 0,
    retry: false,
  });

/** What the CMS says of the event behind a booking id. Without an id it isn't asked. */
export const useBookingContent = (bookingId: string | undefined, language: LanguageCode = 'en') =>
  useDocument(
    ['subevent', 'booking', bookingId, language],
    bookingId,
    (id) => sanityService.getSubEventByBookingId(id, language),
    CACHE_CONFIG.SHORT_LIVED,
  );
