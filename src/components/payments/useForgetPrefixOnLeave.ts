import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

export const TICKET_PREFIX_FLOW: readonly string[] = ['DiscoverCart'];
export const TOP_UP_PREFIX_FLOW: readonly string[] = ['TopUpList', 'TopUpDetail', 'TopUpCheckout'];

/** The digits of a card are kept only while the buyer moves between the screens of one purchase. */
export function useForgetPrefixOnLeave(
  ownRoute: string,
  flowRoutes: readonly string[],
  forget: () => void,
): void {
  const navigation = useNavigation();
  const onLeave = useEffectEvent(() => {
    // The screen's own name is on top when something covers its whole stack.
    const top = navigation.getState()?.routes.at(-1)?.name ?? ownRoute;
    if (top === ownRoute || !flowRoutes.includes(top)) forget();
  });
  useEffect(() => {
    const unwatch = navigation.addListener('blur', () => onLeave());
    return () => {
      unwatch();
      onLeave();
    };
  }, [navigation]);
}
