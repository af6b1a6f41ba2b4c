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
 * The questions for new users, in this order: cookies, then the tutorial (`onOfferTutorial`) if it
 * is due, and for signed-in users the system's permission prompt for push messages.
 */
export function useCookieConsentStep(onOfferTutorial: () => void) {
  const { user, isAuthenticated } = useAuthStore();
  const contactId = isAuthenticated ? user?._sfId : undefined;
  const [step, setStep] = useState<'checking' | 'asking' | 'settled'>('checking');
  const isSettled = step === 'settled';
  const isMounted = useIsMounted();

  // Offers the tutorial before the state change, so that no other prompt can open in between.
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
    // The user signed out while the answer was being sent, so the next user must be asked again.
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
