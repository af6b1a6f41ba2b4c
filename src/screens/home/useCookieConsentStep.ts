import { useEffect, useEffectEvent, useState } from 'react';

import { useIsMounted } from '../../components/useIsMounted';
import { isConsentSettled, markConsentSettled } from '../../services/home/cookieConsent';
import { shouldOfferTutorialAutomatically } from '../../services/home/tutorial';
import { pushNotificationService } from '../../services/push/pushNotificationService';
import { useAuthStore } from '../../stores/AuthStore';
import { errorFacts, logError } from '../../utils/logError';
import { isFilled } from '../../utils/text';

const PUSH_PROMPT_DELAY_MS = 1500;

/**
 * A newcomer's questions, in their order: cookies first; then `onOfferTutorial` where the tutorial
 * is due, and for a signed-in visitor the system's question about push messages.
 */
export function useCookieConsentStep(onOfferTutorial: () => void) {
  const { user, isAuthenticated } = useAuthStore();
  const contactId = isAuthenticated ? user?._sfId : undefined;
  const [step, setStep] = useState<'checking' | 'asking' | 'settled'>('checking');
  const isSettled = step === 'settled';
  const isMounted = useIsMounted();

  // The offer comes first, so that no other prompt slips in between the two.
  const settle = async () => {
    if (await shouldOfferTutorialAutomatically()) onOfferTutorial();
    setStep('settled');
  };

  const settleUnasked = useEffectEvent(settle);
  useEffect(() => {
    if (isSettled) return;
    let isCurrent = true;
    isConsentSettled(contactId, () => isCurrent).then(
      async (isAnswered) => {
        if (!isCurrent) return;
        if (isAnswered) await settleUnasked();
        else setStep('asking');
      },
      (error: unknown) => {
        logError('Error reading cookie consent', error);
        setStep('settled');
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [contactId, isSettled]);

  useEffect(() => {
    if (!isSettled || !isFilled(contactId)) return;
    const timer = setTimeout(() => {
      pushNotificationService.promptIfFirstTime(contactId).catch((error: unknown) => {
        console.warn('⚠️ [HomeScreen] Push auto-prompt failed:', errorFacts(error));
      });
    }, PUSH_PROMPT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isSettled, contactId]);

  async function handleCloseConsent() {
    // Signed out while the answer was on its way: the next visitor must be asked.
    if (!isMounted()) return;
    try {
      await markConsentSettled();
    } catch (error) {
      logError('Error saving cookie consent', error);
      return;
    }
    await settle();
  }

  return { isAsking: step === 'asking', isSettled, handleCloseConsent };
}
