import { DEEP_LINK_CONFIG } from '../config/constants';
import { i18n } from '../i18n/i18n';
import { resolveAuthErrorDisplay } from '../services/api/errors';
import type { MagicLinkParams, MagicLinkRequested, SignIn } from '../services/session/authAnswers';
import { authService } from '../services/session/authService';
import type { OnboardingState } from '../services/session/onboarding';
import type { SessionUser } from '../services/session/sessionUser';
import {
  dropStoredSession,
  hasDecidedSince,
  startNewSession,
} from '../services/session/storedSession';
import { updateStoredUser } from '../services/session/storedUser';
import { logError } from '../utils/logError';
import { asRecord, type UnknownRecord } from '../utils/record';
import { restoreSession } from './sessionRestore';
import { FORGOTTEN, messageOf, type SetSession } from './sessionState';
import { signOut } from './sessionSignOut';

export type SessionActions = ReturnType<typeof createSessionActions>;

/** The actions write the session's state and never read it, so each is made once and stays. */
export function createSessionActions(set: SetSession) {
  /** Nothing is drawn meanwhile. */
  async function whileLoading<T>(call: () => Promise<T>, fallback: string): Promise<T> {
    set({ isLoading: true, error: null });
    try {
      return await call();
    } catch (error) {
      set({ error: messageOf(error, fallback) });
      throw error;
    } finally {
      set({ isLoading: false });
    }
  }

  const signIn = (call: () => Promise<SignIn>, fallback: string): Promise<SessionUser> =>
    whileLoading(async () => {
      const { user } = await call();
      set({ user });
      return user;
    }, fallback);

  /** Takes over a user who is stored already; everybody else calls `storeUser`. */
  const setUser = (user: SessionUser | null) => set({ user });

  /** The one way to change the signed-in user: on the phone, then on every screen. */
  async function storeUser(user: SessionUser): Promise<void> {
    if (await updateStoredUser(user)) setUser(user);
  }

  return {
    login: (email: string, password: string) =>
      signIn(() => authService.login({ email, password }), 'Login failed'),

    register: (fields: UnknownRecord) =>
      signIn(() => authService.register(fields), 'Registration failed'),

    loginWithMagicLink: (token: string, email?: string, phone?: string) => {
      const redirectURI = DEEP_LINK_CONFIG.APP_ROOT;
      return signIn(
        () => authService.loginWithMagicLink({ token, email, phone, redirectURI }),
        'Magic link login failed',
      );
    },

    updateProfile: (fields: UnknownRecord) =>
      whileLoading(
        async () => storeUser(await authService.updateProfile(fields)),
        'Profile update failed',
      ),

    changePassword: (currentPassword: string, newPassword: string) =>
      whileLoading(
        () => authService.changePassword(currentPassword, newPassword),
        'Password change failed',
      ),

    /**
     * Fails with the text to show; the status of the answer, if any, goes with it. The cause lets a
     * screen word it again after a change of the language.
     */
    async requestMagicLink(request: Omit<MagicLinkParams, 'token'>): Promise<MagicLinkRequested> {
      const { email, phone, returnUrl, redirectURI, mode } = request;
      set({ error: null });
      try {
        return await authService.requestMagicLink({ email, phone, returnUrl, redirectURI, mode });
      } catch (failure) {
        const display = resolveAuthErrorDisplay(failure, i18n.t, 'Failed to send magic link');
        set({
          error: display.message,
          ...(display.showInactiveModal && { isInactiveAccountShown: true }),
        });
        const { response, status } = asRecord(failure);
        const error = new Error(display.message, { cause: failure });
        throw Object.assign(error, { response, status });
      }
    },

    closeInactiveAccount: () => set({ isInactiveAccountShown: false }),

    setUser,
    storeUser,
    clearError: () => set({ error: null }),
    setLoading: (isLoading: boolean) => set({ isLoading }),
    setOnboardingState: (onboardingState: OnboardingState) => set({ onboardingState }),
    clearOnboardingState: () => set({ onboardingState: null }),
    setIntendedUrl: (intendedUrl: string | null) => set({ intendedUrl }),
    setIsProcessingClaimLink: (isProcessingClaimLink: boolean) => set({ isProcessingClaimLink }),
    setCurrentDeepLink: (currentDeepLink: string | null) => set({ currentDeepLink }),

    /** Forgets the path to open, so a path for a guest is set afterwards. */
    async continueAsGuest(): Promise<void> {
      const session = startNewSession();
      set(FORGOTTEN);
      try {
        await dropStoredSession(session);
      } catch (error) {
        logError('⚠️ [AuthStore] Failed to clear storage:', error);
      }
      if (!hasDecidedSince(session)) set({ isGuest: true, isLoading: false });
    },

    exitGuestMode: () => set({ isGuest: false }),

    loadStoredAuth: () => restoreSession(set),
    logout: () => signOut(set),
  };
}
