import { useLayoutEffect, useRef } from 'react';

import { useIsMounted } from '../../components/useIsMounted';
import type { SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';

/** Changes fields of the signed-in user as that is by then: other fields may change during a call. */
export function useChangeUser() {
  const { user, setUser, storeUser } = useAuthStore();
  const latest = useRef(user);
  const isMounted = useIsMounted();
  useLayoutEffect(() => {
    latest.current = user;
  }, [user]);

  return {
    /** On the screens alone. After a sign-out it would bring the visitor back, and does nothing. */
    showChange(changes: Partial<SessionUser>): void {
      if (isMounted() && latest.current) setUser({ ...latest.current, ...changes });
    },
    async storeChange(changes: Partial<SessionUser>): Promise<void> {
      if (latest.current) await storeUser({ ...latest.current, ...changes });
    },
  };
}
