import { cacheStorage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { isFilled } from '../../utils/text';
import { deviceKeyService } from '../device/deviceKeyService';
import { cookieConsentService } from '../user/cookieConsentService';
import { userService } from '../user/userService';

/** Says that the question is settled on this phone, not how it was answered. */
const CONSENT_MARK = '@user_cookie_consent';

export const markConsentSettled = (): Promise<void> =>
  cacheStorage.setItemAsync(CONSENT_MARK, 'true');

/** Whether the question was answered, here or by this contact elsewhere. Rejects if the phone can't say. */
export async function isConsentSettled(
  contactId: string | undefined,
  isStillWanted: () => boolean,
): Promise<boolean> {
  if ((await cacheStorage.getItemAsync(CONSENT_MARK)) !== null) return true;
  if (!isFilled(contactId)) return false;
  try {
    const { cookieConsent } = await userService.getRegistrationData(contactId);
    // A late answer must not settle it for whoever has the phone by now.
    if (typeof cookieConsent !== 'boolean' || !isStillWanted()) return false;
    await markConsentSettled();
    return true;
  } catch {
    return false;
  }
}

/**
 * Sends the answer to the contact's record. Without a contact, or when that fails, it is kept to be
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
