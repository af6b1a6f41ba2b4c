import { useEffect, useState } from 'react';

import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useSecondsUntil } from '../../../components/useSecondsUntil';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { popOwnRoute, replaceOwnRoute } from '../../../routing/ownRoute';
import { hasTypedPrefix } from '../../../services/commerce/purchaseConditions';
import type { CartLine, DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import type { PaidOutcome } from '../../../services/discover/paymentStatus';
import { noteCardPrefixRejected } from '../../../services/payments/cardPrefix';
import { CartHold } from './cartHold';
import { explainUnfitCode } from './cartRules';
import { reportPaidTickets } from './leftCarts';

/** The state of the discount code field. */
export interface CodeField {
  text: string;
  /** Whether the text has changed since the hold was taken. */
  isEdited?: boolean;
  message?: string;
}

/** The overlay over the cart during requests. During the payment, its sheet covers the cart. */
export type CartActivity = 'updating' | 'paying' | 'confirming';

/** The state of the cart, used both for changing the order and for paying. */
export function useHeldOrder({ route, navigation }: ScreenProps<'DiscoverCart'>) {
  const { t } = useTranslation();
  const { purchase, lineNames, conditionInputs } = route.params;
  const { cardRestricted = false, prefixRequired = false } = route.params;
  const [hold] = useState(() => new CartHold(purchase, conditionInputs));
  const [code, setCode] = useState<CodeField>({ text: '' });
  const [activity, setActivity] = useState<CartActivity | null>(null);
  const { isBusy, run } = useOneAtATime();
  const secondsLeft = useSecondsUntil(purchase.order.reservedUntil);
  const isExpired = secondsLeft === 0;

  // On unmounting, because `beforeRemove` isn't sent when a link replaces the whole stack.
  useEffect(() => () => hold.leave(), [hold]);

  const goBack = () => {
    if (!hold.isAbandoned) popOwnRoute(navigation);
  };
  const okAndBack = [{ text: t('common.ok'), onPress: goBack }];

  /** Updates the cart with a new hold, or with other seats for the same one. */
  const adopt = (adopted: DiscoverPurchase) => {
    hold.notePurchase(adopted);
    setCode({ text: cardRestricted ? '' : (adopted.order.discountCode ?? '') });
    navigation.setParams({ purchase: adopted });
    return adopted;
  };

  /**
   * Takes a new hold and updates the cart. If the discount code no longer applies, takes it without
   * the code.
   */
  async function take(cart: CartLine[], discountCode?: string): Promise<DiscoverPurchase> {
    try {
      return adopt(await hold.take(cart, discountCode));
    } catch (failure) {
      const message = explainUnfitCode(failure, t);
      if (discountCode === undefined || message === undefined) throw failure;
      const taken = adopt(await hold.take(cart));
      setCode({ text: discountCode, message });
      return taken;
    }
  }

  const runAs = (as: CartActivity | null, work: () => Promise<void>) =>
    void run(async () => {
      setActivity(as);
      await work().finally(() => setActivity(null));
    });

  return {
    hold,
    lineNames,
    cardRestricted,
    code,
    setCode,
    isBusy,
    activity,
    setActivity,
    secondsLeft,
    isExpired,
    goBack,
    okAndBack,
    adopt,
    take,
    showOutcome: (outcome: PaidOutcome) => {
      // A buyer who has left is told by `finishLeftCart`.
      if (hold.isAbandoned) return;
      hold.noteSale();
      reportPaidTickets(hold.ticketTypeIds);
      replaceOwnRoute(navigation, 'DiscoverSuccess', { outcome });
    },

    /** Runs one action at a time, and none after the hold has expired. */
    perform: (as: CartActivity, work: () => Promise<void>) => {
      if (!isExpired) runAs(as, work);
    },

    /** Runs an action after the hold has expired, without an overlay: the buyer can leave. */
    performLate: (work: () => Promise<void>) => runAs(null, work),

    /** If the card digits that a rule needs are missing, sends the buyer back to enter them. */
    requirePrefix: (): boolean => {
      if (!prefixRequired || hasTypedPrefix(conditionInputs)) return true;
      noteCardPrefixRejected();
      showAppAlert(t('discover.verifyCardTitle'), t('discover.verifyCardBody'), okAndBack);
      return false;
    },
  };
}

export type HeldOrder = ReturnType<typeof useHeldOrder>;
