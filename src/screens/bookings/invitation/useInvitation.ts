import { useQuery } from '@tanstack/react-query';

import { useTranslation } from '../../../i18n/i18n';
import type { InviteLinkParams } from '../../../routing/routes/bookings';
import { rsvpInvite, useBookingContent } from '../../../services/bookings/bookingQueries';
import { firstText, textOf } from '../../../utils/text';
import { toRsvpEventView } from './rsvpEventView';

/** Loads the invitation of a link, and its event as both pages show it. */
export function useInvitation(params: InviteLinkParams = {}, options: { retry?: number } = {}) {
  const { t, i18n } = useTranslation();
  const link = {
    eventId: textOf(params.eventId),
    invite_token: textOf(params.invite_token),
    user_id: textOf(params.user_id),
  };
  const invite = useQuery({ ...rsvpInvite(link), ...options });
  const bookingId = firstText(invite.data?.event.id, link.eventId);
  const content = useBookingContent(invite.isLoading ? undefined : bookingId, i18n.language);
  return {
    link,
    invite,
    event: toRsvpEventView(content.data, invite.data, t),
    isLoading: invite.isLoading || content.isLoading,
  };
}
