import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { CACHE_CONFIG } from '../content/cms/contentConfig';
import { useDocument } from '../content/contentHooks';
import { sanityService } from '../content/sanityService';
import { ticketsService } from '../tickets/ticketsService';
import { rsvpService } from './rsvpInviteService';

/** The parameters of an invitation's link. */
export interface InviteLink {
  eventId: string;
  invite_token: string;
  user_id: string;
}

export const isCompleteLink = ({ eventId, invite_token, user_id }: InviteLink): boolean =>
  ![eventId, invite_token, user_id].includes('');

export const rsvpInvite = (link: InviteLink) =>
  queryOptions({
    queryKey: ['rsvp', 'invite', link.eventId, link.invite_token],
    queryFn: () => rsvpService.getInviteDetails(link.eventId, link.invite_token, link.user_id),
    enabled: isCompleteLink(link),
  });

/** Never cached, since slots fill up by the minute. */
export const eventSlots = (bookingId: string, language: LanguageCode) =>
  queryOptions({
    queryKey: QUERY_KEYS.eventSlots(bookingId, language),
    queryFn: () => ticketsService.getEventSlots(bookingId),
    staleTime: 0,
    gcTime: 0,
    retry: false,
  });

/** The CMS content of the event with this booking id. Nothing is fetched without an id. */
export const useBookingContent = (bookingId: string | undefined, language: LanguageCode = 'en') =>
  useDocument(
    ['subevent', 'booking', bookingId, language],
    bookingId,
    (id) => sanityService.getSubEventByBookingId(id, language),
    CACHE_CONFIG.SHORT_LIVED,
  );
