import { useEffect } from 'react';

import { cookieConsentService } from '../services/user/cookieConsentService';
import { useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { isFilled } from '../utils/text';

async function submitPendingCookieConsent(contactId: string): Promise<void> {
  try {
    if (await cookieConsentService.hasPendingConsent()) {
      await cookieConsentService.submitPendingConsent(contactId);
    }
  } catch (error) {
    logError('❌ [App] Failed to submit pending cookie consent:', error);
  }
}

/** Sends a cookie choice that was made before the sign-in, once the account is known. */
export function usePendingCookieConsent(): void {
  const contactId = useAuthStore().user?._sfId;
  useEffect(() => {
    if (isFilled(contactId)) void submitPendingCookieConsent(contactId);
  }, [contactId]);
}
