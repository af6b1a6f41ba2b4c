import { useEffect } from 'react';

import { navigationRef } from '../../routing/navigationRef';

/** A menu lies above all screens, also above one that a tapped message or a link opens. */
export function useCloseOnNavigation(closeMenu: () => void): void {
  useEffect(() => navigationRef.addListener('state', closeMenu), [closeMenu]);
}
