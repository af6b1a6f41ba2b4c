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
 * Changes the cart from the list, the details and the checkout. A quantity is increased only after
 * a card check, but decreased at once. The screen must render `modal`.
 */
export function useCartChanges(ownRoute: 'TopUpList' | 'TopUpDetail' | 'TopUpCheckout') {
  const { t } = useTranslation();
  const cart = useTopUpCart();
  const card = useCardCheck(cart.clearConditionInputs);
  useForgetPrefixOnLeave(ownRoute, TOP_UP_PREFIX_FLOW, card.forget);

  /** Incremented by later changes, which cancel an increase that still waits for its card check. */
  const generation = useRef(0);
  const cancelPending = () => {
    generation.current += 1;
    card.cancelPending();
  };

  /** Calls `goOn` with the card digits, unless the check fails or was cancelled. */
  async function checkCard(
    { id, conditions }: TopUp,
    goOn: (inputs: ConditionInputs) => unknown,
    { onlyIfUnanswered = false } = {},
  ): Promise<void> {
    const startGeneration = generation.current;
    const inputs = await card.check({
      conditions,
      answers: cart.conditionInputs,
      precheck: (answers) => topUpService.precheckTopUp(id, answers),
      isWanted: () => generation.current === startGeneration,
      onlyIfUnanswered,
    });
    if (inputs) goOn(inputs);
  }

  return {
    modal: card.modal,
    forgetCard: card.forget,
    cancelPending,

    afterCardCheck: (...check: Parameters<typeof checkCard>) => void checkCard(...check),

    /** Shows an alert and returns false if the cart rejects the change. */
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

    /** Returns the remaining quantity. */
    lower(topUp: TopUp): number {
      cancelPending();
      return cart.lowerQuantity(topUp);
    },
  };
}
