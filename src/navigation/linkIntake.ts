import { useEffect, useLayoutEffect, useRef } from 'react';

import { getWaitingLink, clearWaitingLink, watchLinks } from '../platform/incomingLinks';
import { deepLinkTracker } from '../services/claim/deepLinkTracker';
import { dubDeepLinkService } from '../services/links/dubDeepLinkService';
import { parseFoodBoothsLink, toFoodBoothsPath } from '../services/links/foodBoothsLink';
import { type AuthStore, useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { handleAutoclaimLink } from './claimIntake';

/** The session as it is now: it may have changed while a link was resolved. */
type GetSession = () => AuthStore;

export function intendClaim(token: string, session: AuthStore): void {
  session.setIntendedUrl(`/tickets/claim/${token}`);
  session.setIsProcessingClaimLink(true);
}

/** False when the address is neither a claim nor a pricing session. */
function intendAfterSignIn(url: string, session: AuthStore): boolean {
  const token = dubDeepLinkService.extractClaimToken(url);
  if (token !== null) {
    intendClaim(token, session);
    return true;
  }
  const pricing = dubDeepLinkService.extractPricingSession(url);
  if (!pricing) return false;
  const { sessionId, purchaseRightId, invitationId } = pricing;
  let rest = invitationId === undefined ? '' : `?invitationId=${invitationId}`;
  if (purchaseRightId !== undefined) rest = `/purchase-order?purchaseRightId=${purchaseRightId}`;
  session.setIntendedUrl(`/pricing/session/${sessionId}${rest}`);
  return true;
}

const isSignedOut = ({ isAuthenticated, isGuest }: AuthStore) => !isAuthenticated && !isGuest;

/** Booths need no account: whoever is signed out goes on as a guest. False for any other address. */
async function intendFoodBooths(url: string, getSession: GetSession): Promise<boolean> {
  const link = parseFoodBoothsLink(url);
  if (!link) return false;
  if (isSignedOut(getSession())) await getSession().continueAsGuest();
  getSession().setIntendedUrl(toFoodBoothsPath(link));
  return true;
}

/** Turns into an intended URL what the table of paths can't serve. Never rejects. */
export async function handleDubDeepLink(url: string, source: string, getSession: GetSession) {
  const begun = Date.now();
  try {
    if (!dubDeepLinkService.isDubLink(url)) {
      if (isSignedOut(getSession())) await intendFoodBooths(url, getSession);
      return;
    }
    deepLinkTracker.markAsProcessed(url);
    getSession().setCurrentDeepLink(url);
    const destination = await dubDeepLinkService.trackDeepLinkOpen(url);
    if (intendAfterSignIn(destination, getSession())) return;
    if (await intendFoodBooths(destination, getSession)) return;
    console.warn('[RootNavigator] A short link leads to nothing in the app');
  } catch (error) {
    const when = `${source}, after ${Date.now() - begun} ms`;
    logError('❌ [RootNavigator] handleDubDeepLink() ERROR:', when, error);
    try {
      intendAfterSignIn(url, getSession());
    } catch (failure) {
      logError('❌ [RootNavigator] handleDubDeepLink() fallback extraction also failed:', failure);
    }
  }
}

/** The link that waits for the navigation, if it can be read. */
export function readWaitingLink(): string | null {
  try {
    return getWaitingLink();
  } catch (error) {
    logError('[RootNavigator]', 'Failed to read the link that opened the app', error);
    return null;
  }
}

/**
 * The second reader of every link, beside the container's table of paths. While the session loads
 * there is no container, and the newest link waits on the phone. The next container reads it as it
 * is drawn; only then is it spent here.
 */
export function useLinkIntake(): void {
  const session = useAuthStore();
  const latest = useRef(session);
  useLayoutEffect(() => {
    latest.current = session;
  });

  useEffect(() => {
    if (session.isLoading) return;
    const take = (link: string, source: string) => {
      if (!handleAutoclaimLink(link)) void handleDubDeepLink(link, source, () => latest.current);
    };
    const waiting = readWaitingLink();
    if (waiting !== null) {
      take(waiting, 'cold start');
      clearWaitingLink();
    }
    return watchLinks((link) => take(link, 'while running'));
  }, [session.isLoading]);
}
