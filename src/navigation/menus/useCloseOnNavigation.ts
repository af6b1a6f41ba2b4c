import { useEffect } from 'react';

import { navigationRef } from '../../routing/navigationRef';

/**
 * Closes a menu on every navigation. Menus cover all screens, so one that a push message or link
 * opens would otherwise stay hidden behind the menu.
 */
export function useCloseOnNavigation(closeMenu: () => void): void {
  useEffect(() => navigationRef.addListener('state', closeMenu), [closeMenu]);
}
