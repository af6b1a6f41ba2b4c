import { Fragment } from 'react';

import { TZYFooter } from '../../../components/cms/PoweredByLogo';
import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { Spinner } from '../../../components/Spinner';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { Translate } from '../../../i18n/textKeys';
import type { ScreenProps } from '../../../routing/appRoutes';
import type { SlotInfo } from '../../../routing/routes/bookings';
import { useBookingContent } from '../../../services/bookings/bookingQueries';
import type { SubEventContent } from '../../../services/content/sales/bookingContent';
import { PROGRAMME_ZONE } from '../../../utils/programmeDates';
import { heroPicture } from '../../../utils/smallPicture';
import { firstText, isFilled } from '../../../utils/text';
import { Facts, Notes, numbered, pageLook, PageTitle, Section } from '../bookingParts';
import { ReservationCancel } from './ReservationCancel';
import { ReservationPay } from './ReservationPay';
import { ReservationQr } from './ReservationQr';

/** The time and notes: for a slot with start and end, for an invitation with the start only. */
function describe(
  { startTime, endTime }: SlotInfo['timeSlot'],
  content: SubEventContent | null | undefined,
  t: Translate,
) {
  if (content?.requiresReservation === true) {
    return {
      timeLabel: t('booking.timeSlot'),
      time: isFilled(endTime) ? `${startTime} - ${endTime} ${PROGRAMME_ZONE}` : startTime,
      notesTitle: t('booking.importantNotes'),
      notes:
        numbered(content.important) ??
        ([1, 2, 3] as const).map((number) => t(`booking.defaultBookingNote${number}`)),
    };
  }
  return {
    timeLabel: t('booking.time'),
    time: startTime,
    notesTitle: t('booking.importantNotice'),
    notes: numbered(content?.notices) ?? [
      t('booking.defaultRSVPNote1'),
      t('booking.defaultRSVPNote2'),
    ],
  };
}

/** The page of a booking, with its QR code, or with the payment of an unpaid invitation. */
export function ReservationDetailScreen({ route, navigation }: ScreenProps<'ReservationDetail'>) {
  const booking = route.params;
  const { slotInfo, ticketGuid } = booking;
  const { t } = useTranslation();
  const content = useBookingContent(slotInfo.bookingId);

  const { timeLabel, time, notesTitle, notes } = describe(slotInfo.timeSlot, content.data, t);
  const isUnpaid = booking.paymentDue === true && isFilled(booking.inviteId);
  const canCancel = booking.selfCancellable === true && booking.paidSession !== true;
  // The payment may end after the user has left this screen.
  const leave = () => navigation.isFocused() && navigation.goBack();

  return (
    <DetailHeroLayout imageUrl={heroPicture(slotInfo.imageUrl)} contentInnerStyle={pageLook.page}>
      <PageTitle>{booking.eventTitle}</PageTitle>
      <Facts
        rows={[
          [timeLabel, time],
          [t('booking.date'), slotInfo.dateFormatted],
          [t('booking.venue'), firstText(slotInfo.eventLocation, t('booking.eventVenue'))],
        ]}
      />
      <Section title={notesTitle}>
        {content.isLoading ? (
          <Spinner size="small" color={colors.text.inverse} />
        ) : (
          <Notes lines={notes} />
        )}
      </Section>
      {isUnpaid ? (
        <ReservationPay key={booking.inviteId} invite={booking} onPaid={leave} />
      ) : (
        <Fragment key={ticketGuid}>
          <ReservationQr ticketGuid={ticketGuid} ticketNumber={booking.ticketNumber} />
          {canCancel && <ReservationCancel ticketGuid={ticketGuid} onDone={leave} />}
        </Fragment>
      )}
      <TZYFooter style={pageLook.footer} />
    </DetailHeroLayout>
  );
}
