import { isFilled } from '../../utils/text';
import {
  type ContactDetails,
  hasRealEmail,
  hasVerifiedPhone,
  withContactDetails,
} from '../onboarding/contactDetails';
import { type Demographics, toRegistrationData } from '../onboarding/demographics';
import type { SessionUser } from '../session/sessionUser';
import { type ProfileUpdate, type RegistrationData, userService } from '../user/userService';

/** Nothing when the back end knows it all. It finds an account with a number by that number. */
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
 * A form that began blank may have missed what the back end holds: the read failed, or a gateway
 * answered it. Then only what the visitor has filled in is sent, and the rest stays as it is there.
 */
function answersToSend(answers: Demographics, loaded: Demographics): RegistrationData {
  const whole = toRegistrationData(answers);
  if (Object.values(loaded).some(isFilled)) return whole;
  return Object.fromEntries(
    Object.entries(whole).filter(([name]) => answers[name as keyof Demographics] !== ''),
  );
}

/** Sends the names, then the answers. Gives what changes in the stored user. */
export async function saveAccount(
  user: SessionUser,
  details: ContactDetails,
  answers: Demographics,
  loaded: Demographics,
): Promise<Partial<SessionUser>> {
  const update = toAccountUpdate(user, details);
  if (update) await userService.updateProfile(update);

  const registration = answersToSend(answers, loaded);
  if (isFilled(user._sfId) && Object.keys(registration).length > 0) {
    await userService.updateRegistrationData(user._sfId, registration);
  }

  const { firstName, lastName, email, phoneNumber } = withContactDetails(user, details);
  // `phone` stands in for a blank `phoneNumber`, and would bring a removed number back.
  return { firstName, lastName, email, phoneNumber, phone: phoneNumber };
}
