/*
 * Finishes the profile step with up to two writes to the back end, in a fixed order, and keeps no
 * state of its own. The helpers for contact details and demographics turn the form values into
 * requests. A rejected call ends the sequence, so the caller gets an updated user only after both
 * writes have gone through.
 */
import { deviceKeyService } from '../device/deviceKeyService';
import type { SessionUser } from '../session/sessionUser';
import { cookieConsentService } from '../user/cookieConsentService';
import { userService } from '../user/userService';
import {
  type ContactDetails,
  requireContactId,
  toProfileUpdate,
  withContactDetails,
} from './contactDetails';
import { type Demographics, toRegistrationData } from './demographics';

export interface Consents {
  acceptedPrivacy: boolean;
  acceptedTerms: boolean;
  acceptedMarketing: boolean;
}

/**
 * Saves the names, then the answers and consents. Returns the updated user, which the caller
 * stores.
 */
export async function completeProfile(
  user: SessionUser,
  details: ContactDetails,
  answers: Demographics,
  consents: Consents,
): Promise<SessionUser> {
  const update = toProfileUpdate(user, details);
  if (update) await userService.updateProfile(update);

  // Checked after the names are saved: an account without a contact id keeps its new names,
  // although this throws.
  const contactId = requireContactId(user);
  const key = await deviceKeyService.getKeyStatus();
  const cookies = await cookieConsentService.readPendingConsent(contactId);
  await userService.updateRegistrationData(contactId, {
    ...toRegistrationData(answers),
    ...consents,
    ...(cookies && { cookieConsent: cookies.accepted, cookieConsentAt: cookies.timestamp }),
    devicePublicKey: (key?.success === true ? key.publicKey : undefined) ?? null,
    submittedAt: new Date().toISOString(),
  });
  // Cleared only once the answers are stored, so that a failed request leaves the pending consent
  // for the next try.
  if (cookies) await cookieConsentService.clearPendingConsent();

  return {
    ...withContactDetails(user, details),
    hasCompletedPreferences: user.hasCompletedPreferences ?? false,
    hasCompletedSelfie: user.hasCompletedSelfie ?? false,
  };
}
