import { useState } from 'react';

import { useTranslation } from '../../i18n/i18n';
import {
  type ContactDetails,
  contactDetailsOf,
  hasRealEmail,
} from '../../services/onboarding/contactDetails';
import { isPlaceholderName, type SessionUser } from '../../services/session/sessionUser';
import { formatPhoneInput, isValidEmail, isValidPhone } from '../../utils/authLinks';
import { hasText } from '../../utils/text';

type Field = keyof ContactDetails;

/** Validates filled fields. */
const RULES = {
  firstName: { isValid: (text) => !isPlaceholderName(text), problem: 'auth.enterYourFirstName' },
  lastName: { isValid: (text) => !isPlaceholderName(text), problem: 'auth.enterYourLastName' },
  email: { isValid: isValidEmail, problem: 'auth.pleaseEnterValidEmail' },
  phone: { isValid: isValidPhone, problem: 'auth.pleaseEnterValidPhoneWithCountryCode' },
} as const satisfies Record<Field, { isValid: (text: string) => boolean; problem: string }>;

const FIELDS = Object.keys(RULES) as Field[];

/**
 * The state of the name, e-mail and phone fields of a form. `inputs` holds the props of an `Input`
 * for each. Leaving a field validates it, and typing clears its error.
 */
export function useContactFields(user: SessionUser) {
  const { t } = useTranslation();
  const [opened] = useState(() => contactDetailsOf(user));
  const [details, setDetails] = useState(opened);
  const [faulty, setFaulty] = useState<Field[]>([]);

  const isFaulty = (name: Field) => {
    const text = details[name].trim();
    // A name that the form has shown can be changed, but not removed.
    return text === '' ? name !== 'phone' && hasText(opened[name]) : !RULES[name].isValid(text);
  };
  const mark = (name: Field, hasFault: boolean) =>
    setFaulty((before) => [
      ...before.filter((other) => other !== name),
      ...(hasFault ? [name] : []),
    ]);

  const field = (name: Field, shape = (text: string) => text) => ({
    value: details[name],
    error: faulty.includes(name) ? t(RULES[name].problem) : undefined,
    onChangeText: (text: string) => {
      setDetails((before) => ({ ...before, [name]: shape(text) }));
      mark(name, false);
    },
    onBlur: () => mark(name, isFaulty(name)),
    autoCorrect: false,
  });

  const inputs = {
    firstName: {
      ...field('firstName'),
      label: `${t('auth.firstName')}*`,
      placeholder: t('auth.enterYourFirstName'),
      autoCapitalize: 'words',
      autoComplete: 'given-name',
    },
    lastName: {
      ...field('lastName'),
      label: `${t('auth.lastName')}*`,
      placeholder: t('auth.enterYourLastName'),
      autoCapitalize: 'words',
      autoComplete: 'family-name',
    },
    email: {
      ...field('email'),
      label: `${t('auth.email')}*`,
      placeholder: t('auth.email'),
      editable: !hasRealEmail(user),
      inputMode: 'email',
      autoCapitalize: 'none',
      autoComplete: 'email',
    },
    phone: {
      ...field('phone', formatPhoneInput),
      label: t('auth.phoneNumber'),
      placeholder: t('auth.phoneNumber'),
      inputMode: 'tel',
      autoComplete: 'tel',
    },
  } as const;

  /** Validates all fields and shows their errors. The e-mail address must be there. */
  function validate(): boolean {
    const found = FIELDS.filter(isFaulty);
    setFaulty(found);
    return found.length === 0 && hasText(details.email);
  }

  return { details, inputs, showsError: faulty.length > 0, validate };
}
