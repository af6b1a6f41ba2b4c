import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

export const TICKET_PREFIX_FLOW: readonly string[] = ['DiscoverCart'];
export const TOP_UP_PREFIX_FLOW: readonly string[] = ['TopUpList', 'TopUpDetail', 'TopUpCheckout'];

/** Clears the entered card digits when the buyer leaves the screens of a purchase flow. */
export function useForgetPrefixOnLeave(
  ownRoute: string,
  flowRoutes: readonly string[],
  forget: () => void,
): void {
  const navigation = useNavigation();
  const onLeave = useEffectEvent(() => {
    // If a screen outside this stack covers it, this screen is still the top one of its own stack.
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
