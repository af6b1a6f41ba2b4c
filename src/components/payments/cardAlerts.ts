import { i18n } from '../../i18n/i18n';
import type { Translate } from '../../i18n/textKeys';
import { checkCardPrefix, type CardPrefixCheckResult } from '../../services/payments/cardPrefix';
import { showAppAlert } from '../dialogs/AppAlert';
import type { AppAlertButton } from '../dialogs/appAlertButtons';

/** The card was turned down before any money moved. */
export const showCardNotEligible = (buttons?: AppAlertButton[]): void =>
  showAppAlert(i18n.t('discover.cardNotEligible'), i18n.t('topUp.cardNotEligibleBody'), buttons);

/** The card was turned down after it had paid. */
export const showPaymentReturned = (): void =>
  showAppAlert(i18n.t('discover.cardNotEligible'), i18n.t('discover.cardNotEligibleBody'));

/** Tells the buyer why a precheck didn't pass. True when it did. */
export function explainCardPrefixCheck(result: CardPrefixCheckResult, t: Translate): boolean {
  if (result === 'ineligible') showCardNotEligible();
  else if (result !== 'ok') showAppAlert(t('common.error'), t('topUp.cardCheckUnavailable'));
  return result === 'ok';
}

/** True when the precheck passes. An answer that is no longer wanted is dropped without a word. */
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
