import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';

import { watchBackKey } from './backKey';

/** While `enabled` and the caller's screen is in front, the back key runs `onBack` and nothing else. */
export function useBackKey(onBack: () => void, enabled = true): void {
  const screen = useContext(NavigationContext);
  const take = useEffectEvent(() => {
    if (screen?.isFocused() === false) return false;
    onBack();
    return true;
  });
  useEffect(() => (enabled ? watchBackKey(() => take()) : undefined), [enabled]);
}
