import type { TextKey, Translate } from '../../i18n/textKeys';
import { describeFailure, getApiErrorBody } from '../../services/api/errors';
import type { TopUpPaymentEnd } from '../../services/topup/payForTopUp';
import { asText } from '../../utils/text';

/** The title and message of the alert for a payment's outcome, where no success screen opens. */
export function describeOutcome(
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

/** Explains why the payment couldn't start. If `error` is a code, `message` has the text. */
export function describePaymentError(failure: unknown, t: Translate): string {
  const { error, message } = getApiErrorBody(failure);
  if (error === 'CARD_CHECK_UNAVAILABLE') return asText(message) ?? t('topUp.cardCheckUnavailable');
  const hasCode = typeof error === 'string' && /^[A-Z\d_]+$/.test(error);
  return (
    (hasCode ? asText(message) : undefined) ?? describeFailure(failure, t('topUp.errorProcessing'))
  );
}
