/*
 * Takes a payment from the tap to its outcome. `pay` puts the first cart line through the card
 * check and hands it to `purchase`, which marks the cart as paying, awaits the payment and then
 * navigates or shows an alert. The session noted beforehand is compared afterwards, so that a
 * result arriving after a sign-out changes nothing for the next user.
 */
import { useNavigation } from '@react-navigation/native';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { showCardNotEligible, showPaymentReturned } from '../../components/payments/cardAlerts';
import { useIsMounted } from '../../components/useIsMounted';
import { useTranslation } from '../../i18n/i18n';
import { replaceOwnRoute } from '../../routing/ownRoute';
import { getRefusalCode } from '../../services/api/errors';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import type { ConditionInputs } from '../../services/payments/cardPrefix';
import type { SessionUser } from '../../services/session/sessionUser';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import type { TopUpCartLine } from '../../services/topup/cartRules';
import { payForTopUp } from '../../services/topup/payForTopUp';
import { useAuthStore } from '../../stores/AuthStore';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { logError } from '../../utils/logError';
import { firstText } from '../../utils/text';
import { isPointsTopUp } from '../../utils/topUpFees';
import { describePaymentError, describeOutcome } from './paymentAlerts';
import type { CartChanges } from './useCartChanges';

/**
 * The names get placeholders and the phone an empty text, so that each field is filled even for a
 * sparse profile.
 */
const customerOf = ({ email, firstName, lastName, phoneNumber }: SessionUser) => ({
  email,
  firstName: firstText(firstName, 'Guest'),
  lastName: firstText(lastName, 'User'),
  phone: phoneNumber ?? '',
});

/** Orders and pays for the top-up in the cart. The payment continues if the checkout closes. */
export function useTopUpPayment(originTicketGuid: string | undefined, changes: CartChanges) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { user } = useAuthStore();
  const cart = useTopUpCart();
  const isMounted = useIsMounted();

  async function purchase(line: TopUpCartLine, conditionInputs: ConditionInputs): Promise<void> {
    const isPoints = isPointsTopUp(line.topUp);
    if (!user) return showAppAlert(t('common.error'), t('topUp.userNotAuthenticated'));
    // Only an upgrade needs an origin ticket. Points are paid for without one, even if a ticket is
    // selected.
    if (!isPoints && originTicketGuid === undefined) {
      return showAppAlert(t('common.error'), t('topUp.selectTicketFirst'));
    }

    // Must be read before the first await, or a change of user during the payment would go
    // unnoticed.
    const session = currentSession();
    // Stays outside the `try`: if another payment is already running, the `finally` below must not
    // end it.
    if (!cart.startPaying()) return;
    try {
      const { end, quantity } = await payForTopUp(line, {
        customer: customerOf(user),
        originTicketGuid: isPoints ? undefined : originTicketGuid,
        conditionInputs,
      });
      if (!isCurrentSession(session)) return;

      // Even an unconfirmed or cancelled payment may have succeeded.
      void refreshHoldings('tickets', 'vouchers', 'walletCards', 'walletHistory');
      // Removes only what was paid, because the user may have added more meanwhile.
      if (end === 'fulfilled') cart.removeFromCart(line.topUp.id, quantity);
      // A fulfilled payment whose checkout has closed falls through to the last branch, which
      // reports it in an alert instead of navigating.
      if (end === 'fulfilled' && isMounted()) {
        replaceOwnRoute(navigation, 'TopUpSuccess', { mode: isPoints ? 'points' : 'upgrade' });
      } else if (end === 'card_refused') {
        changes.forgetCard();
        showPaymentReturned();
      } else {
        const [title, message] = describeOutcome(end, isPoints);
        showAppAlert(t(title), t(message));
      }
    } catch (error) {
      if (!isCurrentSession(session)) return;
      logError('[TopUpCheckout]', 'The payment could not be made', error);
      // This refusal concerns the card, so it is handled like `card_refused` above, with an alert
      // of its own.
      if (getRefusalCode(error) === 'CONDITION_FAILED') {
        changes.forgetCard();
        showCardNotEligible();
      } else {
        showAppAlert(t('common.error'), describePaymentError(error, t));
      }
    } finally {
      // After a sign-out, the cart belongs to the next user, who may be paying.
      if (isCurrentSession(session)) cart.endPaying();
    }
  }

  const pay = () => {
    // Only the first line is paid. With an empty cart, the tap does nothing.
    const [line] = cart.cartItems;
    if (!line) return;
    // Runs once the card check has passed, so cancelling pending changes here can't cancel this
    // order itself.
    const order = (inputs: ConditionInputs) => {
      // Cancels a pending increase, which would change the cart during the payment.
      changes.cancelPending();
      cart.setConditionInputs(inputs);
      void purchase(line, inputs);
    };
    // `order` isn't called if the check fails or a later change cancels it, so no payment starts
    // then.
    changes.afterCardCheck(line.topUp, order, { onlyIfUnanswered: true });
  };

  return { isPaying: cart.isPaying, pay };
}
