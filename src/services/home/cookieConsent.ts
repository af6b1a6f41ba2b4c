import { cacheStorage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { isFilled } from '../../utils/text';
import { deviceKeyService } from '../device/deviceKeyService';
import { cookieConsentService } from '../user/cookieConsentService';
import { userService } from '../user/userService';

/** Set once the cookie question was answered on this phone, whatever the answer was. */
const CONSENT_KEY = '@user_cookie_consent';

export const markConsentSettled = (): Promise<void> =>
  cacheStorage.setItemAsync(CONSENT_KEY, 'true');

/**
 * Whether the cookie question was answered, on this phone or by this contact elsewhere. Rejects if
 * the store can't be read.
 */
export async function isConsentSettled(
  contactId: string | undefined,
  isStillWanted: () => boolean,
): Promise<boolean> {
  if ((await cacheStorage.getItemAsync(CONSENT_KEY)) !== null) return true;
  if (!isFilled(contactId)) return false;
  try {
    const { cookieConsent } = await userService.getRegistrationData(contactId);
    // The user may have changed while the request ran, and their answer doesn't count for the new
    // one.
    if (typeof cookieConsent !== 'boolean' || !isStillWanted()) return false;
    await markConsentSettled();
    return true;
  } catch {
    return false;
  }
}

/**
 * Saves the answer in the contact's record. Without a contact, or if that fails, it is stored and
 * sent later. Never rejects.
 */
export async function recordConsent(
  accepted: boolean,
  contactId: string | undefined,
): Promise<void> {
  const report = (error: unknown) =>
    logError('❌ [CookieConsent] Failed to process consent:', error);
  const key = await deviceKeyService.getKeyStatus();
  const devicePublicKey = key?.success === true && isFilled(key.publicKey) ? key.publicKey : null;
  const timestamp = new Date().toISOString();

  if (isFilled(contactId)) {
    try {
      return await userService.updateRegistrationData(contactId, {
        cookieConsent: accepted,
        cookieConsentAt: timestamp,
        devicePublicKey,
      });
    } catch (error) {
      report(error);
    }
  }
  await cookieConsentService
    .keepPendingConsent({
      accepted,
      timestamp,
      devicePublicKey,
      ...(isFilled(contactId) && { contactId }),
    })
    .catch(report);
}
