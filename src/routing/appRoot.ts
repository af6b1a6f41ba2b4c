interface SessionKind {
  isAuthenticated: boolean;
  isGuest: boolean;
  profileComplete: boolean;
}

/** The one of its two stacks that the root holds for a session. */
export const appRootForSession = ({
  isAuthenticated,
  isGuest,
  profileComplete,
}: SessionKind): 'Main' | 'Auth' =>
  isGuest || (isAuthenticated && profileComplete) ? 'Main' : 'Auth';
