import { useRef } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { useCardCheck } from '../../components/payments/useCardCheck';
import {
  TOP_UP_PREFIX_FLOW,
  useForgetPrefixOnLeave,
} from '../../components/payments/useForgetPrefixOnLeave';
import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import type { ConditionInputs } from '../../services/payments/cardPrefix';
import type { TopUpCartRefusal } from '../../services/topup/cartRules';
import type { TopUp } from '../../services/topup/topUpRecord';
import { topUpService } from '../../services/topup/topUpService';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { isPointsTopUp } from '../../utils/topUpFees';

const REFUSALS: Record<TopUpCartRefusal, TextKey> = {
  currency_mismatch: 'topUp.cartCurrencyMismatch',
  mode_mismatch: 'topUp.cartModeMismatch',
  type_mismatch: 'topUp.oneUpgradePerOrder',
  quantity_exceeded: 'topUp.cartQuantityExceeded',
};

export type CartChanges = ReturnType<typeof useCartChanges>;

/**
 * How the list, the detail and the checkout change the cart: more of a top-up only after its card
 * check, less of it at once. The screen draws `modal`.
 */
export function useCartChanges(ownRoute: 'TopUpList' | 'TopUpDetail' | 'TopUpCheckout') {
  const { t } = useTranslation();
  const cart = useTopUpCart();
  const card = useCardCheck(cart.clearConditionInputs);
  useForgetPrefixOnLeave(ownRoute, TOP_UP_PREFIX_FLOW, card.forget);

  /** An increase that waits for its card check is void once this has moved on. */
  const generation = useRef(0);
  const cancelPending = () => {
    generation.current += 1;
    card.cancelPending();
  };

  /** Goes on with the card's answers, unless the check fails or is overtaken. */
  async function checkCard(
    { id, conditions }: TopUp,
    goOn: (inputs: ConditionInputs) => unknown,
    { onlyIfUnanswered = false } = {},
  ): Promise<void> {
    const began = generation.current;
    const inputs = await card.check({
      conditions,
      answers: cart.conditionInputs,
      precheck: (answers) => topUpService.precheckTopUp(id, answers),
      isWanted: () => generation.current === began,
      onlyIfUnanswered,
    });
    if (inputs) goOn(inputs);
  }

  return {
    modal: card.modal,
    forgetCard: card.forget,
    cancelPending,

    afterCardCheck: (...check: Parameters<typeof checkCard>) => void checkCard(...check),

    /** Tells the visitor when the cart refuses. */
    setQuantity(topUp: TopUp, quantity: number, inputs: ConditionInputs): boolean {
      const result = cart.addToCart(topUp, quantity);
      if (result.ok) {
        cart.setConditionInputs(inputs);
        return true;
      }
      const isSecondPackage =
        result.reason === 'type_mismatch' && isPointsTopUp(topUp) && ownRoute !== 'TopUpDetail';
      const message = isSecondPackage ? 'topUp.onePackagePerOrder' : REFUSALS[result.reason];
      showAppAlert(t('common.error'), t(message));
      return false;
    },

    /** Gives the quantity that is left. */
    lower(topUp: TopUp): number {
      cancelPending();
      return cart.lowerQuantity(topUp);
    },
  };
}
