import { readTokens } from './authAnswers';
import { authService } from './authService';
import type { LoginIdentifiers } from './lastLogin';
import { decideOnboardingState, type SignInMethod } from './onboarding';
import type { NextStep } from './pendingAuthNavigation';
import { currentSession, hasDecidedSince } from './storedSession';
import { verifyWhenActive } from './verifyWhenActive';

interface Verification {
  /** The code that the user typed, or the token of the link. */
  token: string;
  identifiers: LoginIdentifiers;
  signInMethod: SignInMethod;
  isReset: boolean;
  /**
   * Returns false once the user has left the screen. The code is still verified then, but they
   * aren't signed in.
   */
  isWanted?: () => boolean;
}

export interface Verified extends NextStep {
  isSignedIn: boolean;
}

/**
 * Verifies a code or a link and returns the next step. A user with a password is signed in at once.
 * Any other must set one first, with the access token of the result.
 */
export async function verifySignIn({
  token,
  identifiers,
  signInMethod,
  isReset,
  isWanted = () => true,
}: Verification): Promise<Verified> {
  const sessionAtStart = currentSession();
  const send = () => authService.verifyMagicLinkOnly({ token, ...identifiers });
  const { user, tokens } = await (signInMethod === 'link' ? verifyWhenActive(send) : send());
  const { accessToken } = readTokens(tokens);
  const state = decideOnboardingState(user, signInMethod, isReset);
  const step: Verified = { user, state, accessToken, isSignedIn: false };

  const maySignIn = user.hasPassword === true && !isReset;
  if (!maySignIn || tokens === undefined) return step;
  if (!isWanted() || hasDecidedSince(sessionAtStart)) return step;

  const signIn = await authService.storeAuthFromVerification(user, tokens, identifiers);
  return { ...step, user: signIn.user, isSignedIn: true };
}
