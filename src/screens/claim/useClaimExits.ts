import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useRef } from 'react';

import { resetRoot } from '../../routing/navigationRef';
import { deepLinkTracker } from '../../services/claim/deepLinkTracker';
import { useAuthStore } from '../../stores/AuthStore';

/** The card has faded by then. */
const WALLET_DELAY_MS = 300;

export type ClaimExits = ReturnType<typeof useClaimExits>;

/** The ways out of the claim screen. The first one taken counts, and none once it has closed. */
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
    /** No link waits to be followed any longer. */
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

    // A sign-in beneath the screen takes away the stack that lay there.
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
