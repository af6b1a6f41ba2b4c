import { readTokens } from './authAnswers';
import { authService } from './authService';
import type { LoginIdentifiers } from './lastLogin';
import { decideOnboardingState, type WayIn } from './onboarding';
import type { NextStep } from './pendingAuthNavigation';
import { currentSession, hasDecidedSince } from './storedSession';

interface Verification {
  /** The typed code, or the token of the link. */
  token: string;
  identifiers: LoginIdentifiers;
  wayIn: WayIn;
  isReset: boolean;
  /** Whether the person still waits for it: nobody is signed in behind their back. */
  isWanted?: () => boolean;
}

export interface Verified extends NextStep {
  isSignedIn: boolean;
}

/**
 * Checks a code or a link and tells what comes next. Whoever has a password is signed in on the spot;
 * everybody else takes the access token along and sets one first.
 */
export async function verifySignIn({
  token,
  identifiers,
  wayIn,
  isReset,
  isWanted = () => true,
}: Verification): Promise<Verified> {
  const begun = currentSession();
  const { user, tokens } = await authService.verifyMagicLinkOnly({ token, ...identifiers });
  const { accessToken } = readTokens(tokens);
  const state = decideOnboardingState(user, wayIn, isReset);
  const step: Verified = { user, state, accessToken, isSignedIn: false };

  const maySignIn = user.hasPassword === true && !isReset;
  if (!maySignIn || tokens === undefined) return step;
  if (!isWanted() || hasDecidedSince(begun)) return step;

  const signIn = await authService.storeAuthFromVerification(user, tokens, identifiers);
  return { ...step, user: signIn.user, isSignedIn: true };
}
