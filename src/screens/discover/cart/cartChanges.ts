import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { showCardNotEligible } from '../../../components/payments/cardAlerts';
import { i18n } from '../../../i18n/i18n';
import { describeFailure } from '../../../services/api/errors';
import type { CartLine } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { isConditionFailure, noteCardPrefixRejected } from '../../../services/payments/cardPrefix';
import { refusalText } from '../refusalText';
import { isFreeToChange } from './cartPayment';
import { explainRefusedQuote, linesOf, withStep } from './cartRules';
import type { HeldOrder } from './useHeldOrder';

/** A hold can't be changed. Every change of the cart releases it and takes a new one. */

async function rereserve(held: HeldOrder, cart: CartLine[], code?: string): Promise<void> {
  const { hold, take, okAndBack } = held;
  if (hold.isAbandoned || (cart.length > 0 && !held.requirePrefix())) return;
  await hold.release();
  if (cart.length === 0) return held.goBack();
  try {
    await take(cart, code);
  } catch (failure) {
    if (hold.isAbandoned) return;
    if (isConditionFailure(failure)) {
      noteCardPrefixRejected();
      return showCardNotEligible(okAndBack);
    }
    const message =
      refusalText(failure) ?? describeFailure(failure, i18n.t('discover.rereserveFailed'));
    showAppAlert(i18n.t('common.error'), message, okAndBack);
  }
}

export function changeQuantity(held: HeldOrder, ticketTypeId: string, step: 1 | -1): void {
  held.perform('updating', async () => {
    if (!(await isFreeToChange(held))) return;
    const { order } = held.hold.purchase;
    await rereserve(held, withStep(order, ticketTypeId, step), order.discountCode);
  });
}

/**
 * Applies or removes the code. A new one is checked first, or an invalid one would cost the hold.
 */
export function applyCode(held: HeldOrder): void {
  const { hold, code, setCode } = held;
  const { order } = hold.purchase;
  const text = code.text.trim();
  setCode({ ...code, message: undefined });
  if (text === (order.discountCode ?? '')) return;

  held.perform('updating', async () => {
    if (!(await isFreeToChange(held))) return;
    if (text === '') return rereserve(held, linesOf(order));
    try {
      await discoverService.quoteDiscount(linesOf(order), text);
    } catch (failure) {
      return setCode({ ...code, message: explainRefusedQuote(failure, i18n.t) });
    }
    await rereserve(held, linesOf(order), text);
  });
}
