import { firstText } from '../../utils/text';
import {
  getFormPrefillLastName,
  isPlaceholderName,
  type SessionUser,
} from '../session/sessionUser';
import type { ProfileUpdate } from '../user/userService';

export interface ContactDetails {
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
}

/**
 * An account that was created by phone has no e-mail address, or the phone number in its place.
 * Only for these accounts, the form asks for an address and saves it.
 */
export const hasRealEmail = ({ email }: Partial<SessionUser>): boolean =>
  email?.includes('@') === true;

export const hasVerifiedPhone = ({ phoneNumber }: SessionUser): boolean =>
  phoneNumber?.startsWith('+') === true;

/** Throws if the account has no CRM contact. */
export function requireContactId({ _sfId }: SessionUser): string {
  if (_sfId === undefined || _sfId === '') throw new Error('User Salesforce ID is missing');
  return _sfId;
}

/**
 * Omits placeholder names such as "unknown": if one were saved again, the profile would stay
 * incomplete.
 */
const realName = (name = '') => (isPlaceholderName(name) ? '' : name);

export const contactDetailsOf = (user: SessionUser): ContactDetails => ({
  firstName: realName(user.firstName),
  lastName: realName(getFormPrefillLastName(user.lastName, user.email)),
  email: hasRealEmail(user) ? user.email : '',
  phone: firstText(user.phoneNumber, user.phone),
});

export const withContactDetails = (user: SessionUser, details: ContactDetails) => ({
  ...user,
  firstName: details.firstName.trim(),
  lastName: details.lastName.trim(),
  email: hasRealEmail(user) ? user.email : details.email.trim(),
  phoneNumber: details.phone.trim(),
});

/** Undefined if nothing has changed. */
export function toProfileUpdate(
  user: SessionUser,
  details: ContactDetails,
): ProfileUpdate | undefined {
  const { email, firstName, lastName, phoneNumber } = withContactDetails(user, details);
  const isKnown =
    hasRealEmail(user) &&
    firstName === user.firstName &&
    lastName === user.lastName &&
    phoneNumber === (user.phoneNumber ?? '');
  if (isKnown) return undefined;

  const isPhoneOnly = !hasRealEmail(user) && hasVerifiedPhone(user);
  return {
    email,
    ...(isPhoneOnly && { phone: user.phoneNumber }),
    firstName,
    lastName,
    phoneNumber,
  };
}
