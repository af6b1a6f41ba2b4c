import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useRef } from 'react';

import { resetRoot } from '../../routing/navigationRef';
import { deepLinkTracker } from '../../services/claim/deepLinkTracker';
import { useAuthStore } from '../../stores/AuthStore';

/** Waits until the card has faded out. */
const WALLET_DELAY_MS = 300;

export type ClaimExits = ReturnType<typeof useClaimExits>;

/** The ways to leave the claim screen. Only the first call has an effect. */
export function useClaimExits() {
  const navigation = useNavigation();
  const { currentDeepLink, setCurrentDeepLink, setIntendedUrl, setIsProcessingClaimLink } =
    useAuthStore();

  const link = useRef(currentDeepLink);
  useEffect(() => {
    link.current = currentDeepLink;
  }, [currentDeepLink]);

  const hasLeft = useRef(false);
  useEffect(() => {
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
    };
  }, []);

  return useMemo(() => {
    /** Clears the pending link. */
    function endProcessing() {
      if (hasLeft.current) return;
      setIsProcessingClaimLink(false);
      setIntendedUrl(null);
    }

    function forgetLink() {
      if (hasLeft.current || link.current === null) return;
      deepLinkTracker.clearProcessed(link.current);
      setCurrentDeepLink(null);
    }

    function leave(go: () => void) {
      if (hasLeft.current) return;
      endProcessing();
      hasLeft.current = true;
      go();
    }

    // After a sign-in below this screen, the stack it was on no longer exists.
    const goBack = () =>
      leave(() => (navigation.canGoBack() ? navigation.goBack() : resetRoot('Home')));

    function navigateToWallet() {
      forgetLink();
      leave(() => resetRoot('Wallet'));
    }

    return {
      endProcessing,
      goBack,
      close() {
        forgetLink();
        goBack();
      },
      navigateToWallet,
      navigateToWalletSoon: () => void setTimeout(navigateToWallet, WALLET_DELAY_MS),
    };
  }, [navigation, setCurrentDeepLink, setIntendedUrl, setIsProcessingClaimLink]);
}
