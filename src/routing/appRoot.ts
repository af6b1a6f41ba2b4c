interface SessionKind {
  isAuthenticated: boolean;
  isGuest: boolean;
  profileComplete: boolean;
}

/** The stack that the root navigator shows for a session. */
export const appRootForSession = ({
  isAuthenticated,
  isGuest,
  profileComplete,
}: SessionKind): 'Main' | 'Auth' =>
  isGuest || (isAuthenticated && profileComplete) ? 'Main' : 'Auth';
