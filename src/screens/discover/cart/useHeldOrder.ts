import { StackActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useSecondsUntil } from '../../../components/useSecondsUntil';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { replaceOwnRoute } from '../../../routing/replaceOwnRoute';
import { hasTypedPrefix } from '../../../services/commerce/purchaseConditions';
import type { CartLine, DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import type { PaidOutcome } from '../../../services/discover/paymentStatus';
import { noteCardPrefixRejected } from '../../../services/payments/cardPrefix';
import { OUTCOMES } from '../outcomes';
import { CartHold } from './cartHold';

/** The field for a discount code. */
export interface CodeField {
  text: string;
  /** Typed in since the hold was taken. */
  isEdited?: boolean;
  message?: string;
}

/** What covers the cart while it works. Paying itself is covered by the sheet. */
export type CartActivity = 'updating' | 'paying' | 'confirming';

/** The cart's hold and its ways out: what changing the order and paying for it share. */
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

  // A link can replace the whole stack, of which `beforeRemove` says nothing.
  useEffect(() => () => hold.leave(), [hold]);

  const goBack = () => {
    // From the cart's own place in its stack, whatever has opened above it.
    const target = navigation.getState().key;
    if (!hold.isAbandoned) navigation.dispatch({ ...StackActions.pop(), target });
  };
  const okAndBack = [{ text: t('common.ok'), onPress: goBack }];

  /** Shows a new hold, or the same one with other seats. */
  const adopt = (adopted: DiscoverPurchase) => {
    hold.notePurchase(adopted);
    setCode({ text: cardRestricted ? '' : (adopted.order.discountCode ?? '') });
    navigation.setParams({ purchase: adopted });
  };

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
    showOutcome: (outcome: PaidOutcome) => {
      if (!hold.isAbandoned) return replaceOwnRoute(navigation, 'DiscoverSuccess', { outcome });
      // Who has left meanwhile stands before the same selection, and would buy it again.
      showAppAlert(t(OUTCOMES[outcome].title), t(OUTCOMES[outcome].text));
    },

    /** Does one thing at a time, and nothing once the hold has run out. */
    perform: (as: CartActivity, work: () => Promise<void>) => {
      if (!isExpired) runAs(as, work);
    },

    /** The same once it has: the buyer can leave meanwhile. */
    performLate: (work: () => Promise<void>) => runAs(null, work),

    /** Takes a new hold and shows it. */
    take: async (cart: CartLine[], discountCode?: string) => {
      const taken = await hold.take(cart, discountCode);
      adopt(taken);
      return taken;
    },

    /** Without the digits that a card rule needs, sends the buyer back to where they are asked for. */
    requirePrefix: (): boolean => {
      if (!prefixRequired || hasTypedPrefix(conditionInputs)) return true;
      noteCardPrefixRejected();
      showAppAlert(t('discover.verifyCardTitle'), t('discover.verifyCardBody'), okAndBack);
      return false;
    },
  };
}

export type HeldOrder = ReturnType<typeof useHeldOrder>;
