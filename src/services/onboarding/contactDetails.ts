import { firstText } from '../../utils/text';
import {
  getFormPrefillLastName,
  isPlaceholderName,
  type SessionUser,
} from '../session/sessionUser';
import type { ProfileUpdate } from '../user/userService';

/** Names, address and number as a form holds them. */
export interface ContactDetails {
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
}

/**
 * An account made by phone has no address, or its number in that place. Only then is the address
 * asked for, sent and kept.
 */
export const hasRealEmail = ({ email }: Partial<SessionUser>): boolean =>
  email?.includes('@') === true;

export const hasVerifiedPhone = ({ phoneNumber }: SessionUser): boolean =>
  phoneNumber?.startsWith('+') === true;

/** Fails for an account that the CRM doesn't know. */
export function requireContactId({ _sfId }: SessionUser): string {
  if (_sfId === undefined || _sfId === '') throw new Error('User Salesforce ID is missing');
  return _sfId;
}

/** "unknown" and its like aren't offered: saved again, they would leave the profile incomplete. */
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

/** Nothing when the back end knows it all already. */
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
