import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';

import { watchBackKey } from './backKey';

/**
 * Runs `onBack` instead of the default action of the back key, while `enabled` and the caller's
 * screen has the focus.
 */
export function useBackKey(onBack: () => void, enabled = true): void {
  const screen = useContext(NavigationContext);
  const take = useEffectEvent(() => {
    if (screen?.isFocused() === false) return false;
    onBack();
    return true;
  });
  useEffect(() => (enabled ? watchBackKey(() => take()) : undefined), [enabled]);
}
