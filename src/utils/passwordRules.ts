/**
 * Only ASCII letters and digits count. A space, a tilde or a backtick doesn't count as a special
 * character.
 */
const length = { text: 'auth.minimumCharacters', pattern: /^.{8}/s } as const;
const number = { text: 'auth.containsNumber', pattern: /[0-9]/ } as const;
const upperCase = { text: 'auth.containsUppercase', pattern: /[A-Z]/ } as const;
const lowerCase = { text: 'auth.containsLowercase', pattern: /[a-z]/ } as const;
const special = {
  text: 'auth.containsSpecialChar',
  pattern: /[!@#$%^&*()_+\-=[\]{};':"\\|,.<>/?]/,
} as const;

/** The password rules, in the order of the checklist. */
export const PASSWORD_RULES = [length, number, upperCase, lowerCase, special];

/**
 * The rules of the form for a new password, which is typed twice. Its messages are translation
 * keys, so they follow a change of the language. The first rule that fails gives the message; the
 * screens word it differently for a password that is too short.
 */
export const createPasswordSchema =
  (tooShort: 'auth.minimumCharacters' | 'auth.passwordRequirements' = length.text) =>
  ({ password, confirmPassword }: { password: string; confirmPassword: string }) => ({
    password: [{ ...length, text: tooShort }, upperCase, lowerCase, number, special].find(
      ({ pattern }) => !pattern.test(password),
    )?.text,
    confirmPassword:
      password === confirmPassword ? undefined : ('auth.passwordsDontMatch' as const),
  });
