import type { IconName } from '../../components/icons';
import type { TextKey } from '../../i18n/textKeys';
import type { PaidOutcome } from '../../services/discover/paymentStatus';

interface OutcomeTexts {
  icon: IconName;
  title: TextKey;
  text: TextKey;
  isAlert?: boolean;
}

const title = 'discover.paymentReceivedTitle';

export const OUTCOMES: Record<PaidOutcome, OutcomeTexts> = {
  issued: {
    icon: 'checkmark',
    title: 'discover.successTitle',
    text: 'discover.successDescription',
  },
  delayed: { icon: 'time-outline', title, text: 'discover.ticketDelayedBody' },
  failed: { icon: 'refresh', title, text: 'discover.ticketFailedBody', isAlert: true },
  manual_intervention: { icon: 'alert', title, text: 'discover.ticketRefundBody', isAlert: true },
};
