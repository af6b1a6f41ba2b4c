import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import { openWallet } from '../../routing/navigationRef';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { useBookingContent } from '../../services/bookings/bookingQueries';
import { isAutoclaimModalVisible } from '../../services/claim/autoclaimPresenter';
import { resolveAutoclaimWalletTab } from '../../services/claim/autoclaimWalletTab';
import { notificationInboxService } from '../../services/inbox/notificationInboxService';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { useAutoclaimModal } from '../../stores/AutoclaimModalProvider';
import { firstText } from '../../utils/text';
import { presentPendingTransferOfferIfNeeded } from './presentPendingTransferOffer';

/** The delay before a transfer offer can open, until this dialog has faded out. */
const OFFER_DELAY_MS = 400;

/** Tells the user, on any screen, that the operator has added tickets to their wallet. */
export function TicketAutoclaimSuccessModal() {
  const { t, i18n } = useTranslation();
  const { visible, eventId, inboxId, notificationId, hide } = useAutoclaimModal();
  // Anybody can forge the link, so the event's name comes from the CMS.
  const eventName = firstText(useBookingContent(eventId, i18n.language).data?.title);
  const { run } = useOneAtATime();

  const close = () => {
    const noticeId = inboxId ?? notificationId;
    if (noticeId !== undefined) {
      notificationInboxService
        .markAsRead(noticeId)
        .catch(() => console.warn('[TicketAutoclaimSuccessModal] markAsRead failed'));
    }
    hide();
    const session = currentSession();
    setTimeout(() => {
      if (isCurrentSession(session)) void presentPendingTransferOfferIfNeeded();
    }, OFFER_DELAY_MS);
  };

  const viewNow = async () => {
    const tab = await resolveAutoclaimWalletTab(eventId);
    // The dialog was closed during the request, by the user or by a sign-out.
    if (!isAutoclaimModalVisible()) return;
    close();
    void refreshHoldings('tickets');
    openWallet(tab);
  };

  if (!visible) return null;
  return (
    <ConfirmationModal
      visible
      title={t('ticketAutoclaim.title')}
      message={
        eventName === ''
          ? t('ticketAutoclaim.subtitleNoEvent')
          : t('ticketAutoclaim.subtitle', { eventName })
      }
      confirmText={t('ticketAutoclaim.viewNow')}
      cancelText={t('ticketAutoclaim.close')}
      onConfirm={() => void run(viewNow)}
      onCancel={close}
    />
  );
}
