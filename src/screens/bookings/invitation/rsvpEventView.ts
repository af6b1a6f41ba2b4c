import type { Translate } from '../../../i18n/textKeys';
import type { RsvpInviteDetails } from '../../../services/bookings/rsvpInviteService';
import type { SubEventContent } from '../../../services/content/sales/bookingContent';
import { readInstant } from '../../../utils/instant';
import { heroPicture } from '../../../utils/smallPicture';
import { firstText } from '../../../utils/text';
import { formatRsvpDateCard, type RsvpDateCard } from '../../../utils/time';

export interface RsvpEventView {
  title: string;
  location: string;
  /** Undefined without a valid date, because a default one would mislead guests. */
  dateCard?: RsvpDateCard;
  /** Empty if there is none; each screen then shows its own text. */
  description: string;
  heroImage: string | null;
  notices: string[];
}

/** The event of an invitation. Each field comes from the CMS, or else from the invitation. */
export function toRsvpEventView(
  content: SubEventContent | null | undefined,
  invite: RsvpInviteDetails | undefined,
  t: Translate,
): RsvpEventView {
  const event = invite?.event;
  const start = [content?.startTime, event?.start_date].find((time) => readInstant(time) !== null);
  const notices = content?.notices ?? [];
  return {
    title: firstText(content?.title, event?.name),
    location: firstText(content?.locationName, event?.venue, t('booking.venueTBA')),
    dateCard: start === undefined ? undefined : formatRsvpDateCard(start),
    description: firstText(content?.description, event?.description),
    heroImage: heroPicture(content?.imageUrl),
    notices: notices.length > 0 ? notices : [t('rsvp.defaultNotice1'), t('rsvp.defaultNotice2')],
  };
}
