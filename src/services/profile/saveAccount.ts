import { firstText, isFilled } from '../../utils/text';
import {
  type ContactDetails,
  hasRealEmail,
  hasVerifiedPhone,
  withContactDetails,
} from '../onboarding/contactDetails';
import { type Demographics, toRegistrationData } from '../onboarding/demographics';
import type { SessionUser } from '../session/sessionUser';
import { type ProfileUpdate, type RegistrationData, userService } from '../user/userService';

/**
 * Undefined if nothing has changed. An account with a phone number is identified by that number.
 */
function toAccountUpdate(user: SessionUser, details: ContactDetails): ProfileUpdate | undefined {
  const { email, firstName, lastName, phoneNumber } = withContactDetails(user, details);
  const isKnown =
    hasRealEmail(user) &&
    firstName === user.firstName &&
    lastName === user.lastName &&
    phoneNumber === user.phoneNumber;
  if (isKnown) return undefined;

  const changes = { firstName, lastName, phoneNumber };
  if (!hasVerifiedPhone(user)) return { email, ...changes };
  return { ...(!hasRealEmail(user) && { email }), phone: user.phoneNumber, ...changes };
}

/**
 * If all loaded answers were empty, the read may have failed, and the back end may still have
 * answers. Then only the answers that the user has filled in are sent, so that no other is
 * overwritten.
 */
function answersToSend(answers: Demographics, loaded: Demographics): RegistrationData {
  const whole = toRegistrationData(answers);
  if (Object.values(loaded).some(isFilled)) return whole;
  return Object.fromEntries(
    Object.entries(whole).filter(([name]) => answers[name as keyof Demographics] !== ''),
  );
}

/**
 * Saves the names, then the answers. Returns the changed fields of the stored user. A blank name
 * stays as it is stored: the form hides some last names, and without one the sign-up would replace
 * the app.
 */
export async function saveAccount(
  user: SessionUser,
  typed: ContactDetails,
  answers: Demographics,
  loaded: Demographics,
): Promise<Partial<SessionUser>> {
  const details = {
    ...typed,
    firstName: firstText(typed.firstName.trim(), user.firstName),
    lastName: firstText(typed.lastName.trim(), user.lastName),
  };
  const update = toAccountUpdate(user, details);
  if (update) await userService.updateProfile(update);

  const registration = answersToSend(answers, loaded);
  if (isFilled(user._sfId) && Object.keys(registration).length > 0) {
    await userService.updateRegistrationData(user._sfId, registration);
  }

  const { firstName, lastName, email, phoneNumber } = withContactDetails(user, details);
  // `phone` is the fallback for an empty `phoneNumber`, so it is overwritten too: otherwise a
  // removed number would show again.
  return { firstName, lastName, email, phoneNumber, phone: phoneNumber };
}
