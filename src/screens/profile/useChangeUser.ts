import { useLayoutEffect, useRef } from 'react';

import { useIsMounted } from '../../components/useIsMounted';
import type { SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';

/** Changes fields of the latest user record, since others may change during a request. */
export function useChangeUser() {
  const { user, setUser, storeUser } = useAuthStore();
  const latest = useRef(user);
  const isMounted = useIsMounted();
  useLayoutEffect(() => {
    latest.current = user;
  }, [user]);

  return {
    /**
     * Updates the store only, not the stored session. Does nothing after unmounting: after a
     * sign-out, it would sign the user in again.
     */
    showChange(changes: Partial<SessionUser>): void {
      if (isMounted() && latest.current) setUser({ ...latest.current, ...changes });
    },
    async storeChange(changes: Partial<SessionUser>): Promise<void> {
      if (latest.current) await storeUser({ ...latest.current, ...changes });
    },
  };
}
