import { Text } from 'react-native';

import { Dialog, DialogButton } from '../../../components/dialogs/Dialog';
import { styles } from '../../../components/styles/styles';
import { useTranslation } from '../../../i18n/i18n';
import type { Translate } from '../../../i18n/textKeys';
import { firstText } from '../../../utils/text';
import type { DiscoverPurchaseError } from './reservationError';

function wordsOf(error: DiscoverPurchaseError, t: Translate): [title: string, message: string] {
  const name = firstText('ticketName' in error ? error.ticketName : '', t('discover.thisTicket'));
  switch (error.kind) {
    case 'soldOut':
      return [t('discover.soldOutTitle'), t('discover.soldOutBody', { name })];
    case 'notEnough':
      return [
        t('discover.notEnoughTitle'),
        t('discover.notEnoughBody', { name, count: error.available }),
      ];
    case 'limit':
      return [
        t('discover.limitReachedTitle'),
        t('discover.limitReachedBody', { name, count: error.maxPerUser }),
      ];
    case 'eventLimit':
      return [
        t('discover.limitReachedTitle'),
        t('discover.eventLimitBody', { count: error.maxTicketsPerPerson }),
      ];
    case 'generic':
      return [
        t('discover.reserveFailedTitle'),
        error.rawMessage ?? t('discover.reserveFailedBody'),
      ];
  }
}

interface DiscoverPurchaseErrorModalProps {
  error: DiscoverPurchaseError | null;
  onClose: () => void;
}

export function DiscoverPurchaseErrorModal({ error, onClose }: DiscoverPurchaseErrorModalProps) {
  const { t } = useTranslation();
  if (!error) return null;
  const [title, message] = wordsOf(error, t);
  return (
    <Dialog
      visible
      isError
      title={title}
      onRequestClose={onClose}
      buttons={<DialogButton title={t('discover.errorClose')} onPress={onClose} />}
    >
      <Text style={styles['modal-message']}>{message}</Text>
    </Dialog>
  );
}
