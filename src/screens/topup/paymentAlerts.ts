import type { TextKey, Translate } from '../../i18n/textKeys';
import { describeFailure, getApiErrorBody } from '../../services/api/errors';
import type { TopUpPaymentEnd } from '../../services/topup/payForTopUp';
import { asText } from '../../utils/text';

/** Title and message for who sees no other sign of how the payment ended. */
export function describeEnd(
  ending: Exclude<TopUpPaymentEnd, 'card_refused'>,
  isPoints: boolean,
): [TextKey, TextKey] {
  switch (ending) {
    case 'fulfilled':
      return isPoints
        ? ['topUp.pointsPurchased', 'topUp.purchasePointsConfirmation']
        : ['topUp.ticketPurchased', 'topUp.purchaseConfirmation'];
    case 'fulfillment_failed':
      return isPoints
        ? ['topUp.fulfillmentFailedPointsTitle', 'topUp.fulfillmentFailedPointsMessage']
        : ['topUp.fulfillmentFailedUpgradeTitle', 'topUp.fulfillmentFailedMessage'];
    case 'processing':
      return [
        'topUp.processingTimeout',
        isPoints ? 'topUp.processingTimeoutPointsMessage' : 'topUp.processingTimeoutMessage',
      ];
    default:
      return ['topUp.paymentCancelled', 'topUp.paymentCancelledMessage'];
  }
}

/** Why there was no order or no payment sheet. Beside a code, the back end's sentence is shown. */
export function describePaymentError(failure: unknown, t: Translate): string {
  const { error, message } = getApiErrorBody(failure);
  if (error === 'CARD_CHECK_UNAVAILABLE') return asText(message) ?? t('topUp.cardCheckUnavailable');
  const hasCode = typeof error === 'string' && /^[A-Z\d_]+$/.test(error);
  return (
    (hasCode ? asText(message) : undefined) ?? describeFailure(failure, t('topUp.errorProcessing'))
  );
}
