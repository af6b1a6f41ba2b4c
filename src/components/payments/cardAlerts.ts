import { i18n } from '../../i18n/i18n';
import type { Translate } from '../../i18n/textKeys';
import { checkCardPrefix, type CardPrefixCheckResult } from '../../services/payments/cardPrefix';
import { showAppAlert } from '../dialogs/AppAlert';
import type { AppAlertButton } from '../dialogs/appAlertButtons';

/** The card was refused before the payment, so nothing was charged. */
export const showCardNotEligible = (buttons?: AppAlertButton[]): void =>
  showAppAlert(i18n.t('discover.cardNotEligible'), i18n.t('topUp.cardNotEligibleBody'), buttons);

/** The card was refused after the payment, which is refunded. */
export const showPaymentReturned = (): void =>
  showAppAlert(i18n.t('discover.cardNotEligible'), i18n.t('discover.cardNotEligibleBody'));

/** Shows an alert if the card precheck failed. Returns whether it passed. */
export function explainCardPrefixCheck(result: CardPrefixCheckResult, t: Translate): boolean {
  if (result === 'ineligible') showCardNotEligible();
  else if (result !== 'ok') showAppAlert(t('common.error'), t('topUp.cardCheckUnavailable'));
  return result === 'ok';
}

/**
 * Runs a card precheck and shows an alert if it fails. Returns whether it passed. If `stillWanted`
 * returns false by then, the result is dropped without an alert.
 */
export async function guardCardPrefix(
  precheck: () => Promise<unknown>,
  t: Translate,
  onIneligible?: () => void,
  stillWanted?: () => boolean,
): Promise<boolean> {
  const result = await checkCardPrefix(precheck);
  if (stillWanted?.() === false) return false;
  if (result === 'ineligible') onIneligible?.();
  return explainCardPrefixCheck(result, t);
}
