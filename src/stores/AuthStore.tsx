/*
 * Holds the session as one state object and offers it together with the actions that change it.
 * The actions and the API client's expiry callback both go through `change`, and each new state
 * reaches the consumers and the push token sync.
 */
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useReducer,
  useState,
} from 'react';

import { apiClient } from '../services/api/apiClient';
import { usePushTokenSync } from '../services/push/usePushTokenSync';
import { createSessionActions, type SessionActions } from './sessionActions';
import { EXPIRED, INITIAL_SESSION, type SessionState } from './sessionState';

export interface AuthStore extends SessionState, SessionActions {
  /** True for a signed-in user, false for a guest. */
  isAuthenticated: boolean;
}

export const AuthContext = createContext<AuthStore | null>(null);

export function AuthProvider({ children }: { children: ReactNode }) {
  // Merges partial changes: fields that a change leaves out keep their values.
  const [state, change] = useReducer(
    (before: SessionState, changes: Partial<SessionState>) => ({ ...before, ...changes }),
    INITIAL_SESSION,
  );
  // Created once, so the actions keep their identity for as long as the provider is mounted.
  const [actions] = useState(() => createSessionActions(change));

  useEffect(() => apiClient.setSessionExpiredCallback(() => change(EXPIRED)), []);
  usePushTokenSync(state.user, state.isGuest);

  // Both conditions are needed: a guest who has a user record still does not count as signed in.
  const store = useMemo(
    () => ({ ...state, ...actions, isAuthenticated: state.user !== null && !state.isGuest }),
    [state, actions],
  );
  return <AuthContext.Provider value={store}>{children}</AuthContext.Provider>;
}

export function useAuthStore(): AuthStore {
  const store = useContext(AuthContext);
  if (!store) throw new Error('useAuthStore must be used within AuthProvider');
  return store;
}

/** Whether a user is signed in. Screens that need an account ask a guest to join instead. */
export function useRequireAuth(): boolean {
  return useAuthStore().isAuthenticated;
}
