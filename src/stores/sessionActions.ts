import { DEEP_LINK_CONFIG } from '../config/constants';
import { i18n } from '../i18n/i18n';
import { resolveAuthErrorDisplay } from '../services/api/errors';
import type { MagicLinkParams, MagicLinkRequested, SignIn } from '../services/session/authAnswers';
import { authService } from '../services/session/authService';
import type { OnboardingState } from '../services/session/onboarding';
import type { SessionUser } from '../services/session/sessionUser';
import {
  changeStoredSession,
  deleteEntries,
  hasDecidedSince,
  SIGN_IN_KEYS,
  startNewSession,
} from '../services/session/storedSession';
import { updateStoredUser } from '../services/session/storedUser';
import { logError } from '../utils/logError';
import { asRecord, type UnknownRecord } from '../utils/record';
import { restoreSession } from './sessionRestore';
import { signOut } from './sessionSignOut';
import { CLEARED_SESSION, messageOf, type SetSession } from './sessionState';

export type SessionActions = ReturnType<typeof createSessionActions>;

/**
 * The actions only write the session's state and never read it, so they are created once and stay
 * stable.
 */
export function createSessionActions(set: SetSession) {
  /** Runs a call with `isLoading` set, which hides all screens. */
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

  /** Only for a user who is already stored on the phone; else use `storeUser`. */
  const setUser = (user: SessionUser | null) => set({ user });

  /** Changes the signed-in user, on the phone and then on the screens. */
  async function storeUser(user: SessionUser): Promise<void> {
    if (await updateStoredUser(user)) setUser(user);
  }

  /** Deletes the stored session, without a sign-out at the back end. Never rejects. */
  async function forgetSession(): Promise<number> {
    const session = startNewSession();
    try {
      await changeStoredSession(session, () => deleteEntries(SIGN_IN_KEYS));
    } catch (error) {
      logError('⚠️ [AuthStore] Failed to clear storage:', error);
    }
    return session;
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
     * Rejects with an error whose message can be shown, and which has the answer's status, if any.
     * Its cause lets a screen translate the message again after a change of the language.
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

    /** Also resets `intendedUrl`, so a path that a guest should open must be set afterwards. */
    async continueAsGuest(): Promise<void> {
      set(CLEARED_SESSION);
      const session = await forgetSession();
      if (!hasDecidedSince(session)) set({ isGuest: true, isLoading: false });
    },

    /** Back to the sign-in. Unlike a sign-out, keeps the links that wait for it. */
    async leaveSignUp(): Promise<void> {
      set({ user: null, onboardingState: null });
      await forgetSession();
    },

    exitGuestMode: () => set({ isGuest: false }),

    loadStoredAuth: () => restoreSession(set),
    logout: () => signOut(set),
  };
}
