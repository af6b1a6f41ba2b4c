import { useEffect, useLayoutEffect, useRef } from 'react';

import { getWaitingLink, clearWaitingLink, watchLinks } from '../platform/incomingLinks';
import { deepLinkTracker } from '../services/claim/deepLinkTracker';
import { dubDeepLinkService } from '../services/links/dubDeepLinkService';
import { parseFoodBoothsLink, toFoodBoothsPath } from '../services/links/foodBoothsLink';
import { type AuthStore, useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { handleAutoclaimLink } from './claimIntake';

/** Reads the current session, which may have changed while a short link was resolved. */
type GetSession = () => AuthStore;

export function intendClaim(token: string, session: AuthStore): void {
  session.setIntendedUrl(`/tickets/claim/${token}`);
  session.setIsProcessingClaimLink(true);
}

/** Stores a claim or pricing link, to be opened after the sign-in. Returns false for other URLs. */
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

/** Signed-out users see the booths as guests. Returns false for other URLs. */
async function intendFoodBooths(url: string, getSession: GetSession): Promise<boolean> {
  const link = parseFoodBoothsLink(url);
  if (!link) return false;
  if (isSignedOut(getSession())) await getSession().continueAsGuest();
  getSession().setIntendedUrl(toFoodBoothsPath(link));
  return true;
}

/**
 * Handles links that the path table in `linking.ts` can't resolve: short links, and booth links of
 * signed-out users. Stores their target as the intended URL. Never rejects.
 */
export async function handleDubDeepLink(url: string, source: string, getSession: GetSession) {
  const startedAt = Date.now();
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
    const when = `${source}, after ${Date.now() - startedAt} ms`;
    logError('❌ [RootNavigator] handleDubDeepLink() ERROR:', when, error);
    try {
      intendAfterSignIn(url, getSession());
    } catch (failure) {
      logError('❌ [RootNavigator] handleDubDeepLink() fallback extraction also failed:', failure);
    }
  }
}

/** The link that arrived before the navigation was ready, or null. */
export function readWaitingLink(): string | null {
  try {
    return getWaitingLink();
  } catch (error) {
    logError('[RootNavigator]', 'Failed to read the link that opened the app', error);
    return null;
  }
}

/**
 * Reads every link in addition to the `NavigationContainer`, which resolves the path table. While
 * the session loads there is no container, and `incomingLinks` keeps the newest link. The container
 * reads that link when it mounts, so it may only be cleared afterwards, here.
 */
export function useLinkIntake(): void {
  const session = useAuthStore();
  const latest = useRef(session);
  useLayoutEffect(() => {
    latest.current = session;
  });

  useEffect(() => {
    if (session.isLoading) return;
    const handleLink = (link: string, source: string) => {
      if (!handleAutoclaimLink(link)) void handleDubDeepLink(link, source, () => latest.current);
    };
    const waiting = readWaitingLink();
    if (waiting !== null) {
      handleLink(waiting, 'cold start');
      clearWaitingLink();
    }
    return watchLinks((link) => handleLink(link, 'while running'));
  }, [session.isLoading]);
}
