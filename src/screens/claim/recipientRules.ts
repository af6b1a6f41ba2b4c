import type { TransferRecipient } from '../../services/claim/claimRecords';
import { isValidEmail } from '../../utils/authLinks';
import { hasText } from '../../utils/text';
import { emailsMatch } from '../../utils/transferRules';

export const NO_RECIPIENT = { firstName: '', lastName: '', email: '', confirmEmail: '' };

export type RecipientValues = typeof NO_RECIPIENT;
export type RecipientField = keyof RecipientValues;

function checkEmail(email: string) {
  if (!hasText(email)) return 'wallet.emailRequired';
  return isValidEmail(email.trim()) ? undefined : 'wallet.emailInvalid';
}

function checkConfirmation({ email, confirmEmail }: RecipientValues) {
  if (!hasText(confirmEmail)) return 'wallet.emailRequired';
  return emailsMatch(email, confirmEmail) ? undefined : 'wallet.emailMismatch';
}

const checkSelf = (email: string, ownEmail: string) =>
  emailsMatch(ownEmail, email) ? 'wallet.transferToSelf' : undefined;

/** The error of each field, as a text key. */
export const findRecipientErrors = (values: RecipientValues, ownEmail: string) =>
  ({
    firstName: hasText(values.firstName) ? undefined : 'wallet.firstNameRequired',
    lastName: hasText(values.lastName) ? undefined : 'wallet.lastNameRequired',
    email: checkSelf(values.email, ownEmail) ?? checkEmail(values.email),
    confirmEmail: checkConfirmation(values),
  }) as const;

/** The first error, for a form that has a single error line. */
export function findFirstRecipientError(values: RecipientValues, ownEmail: string) {
  if (!hasText(values.firstName) || !hasText(values.lastName)) return 'wallet.nameRequired';
  return checkEmail(values.email) ?? checkConfirmation(values) ?? checkSelf(values.email, ownEmail);
}

export const toRecipient = ({
  firstName,
  lastName,
  email,
}: RecipientValues): TransferRecipient => ({
  firstName: firstName.trim(),
  lastName: lastName.trim(),
  email: email.trim(),
});
