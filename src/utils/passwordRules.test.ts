/*
 * Runs passwords through both the form's schema and the checklist, which share their patterns but
 * differ in order.
 */
import { createPasswordSchema, PASSWORD_RULES } from './passwordRules';

/** The first error message of the form, and the number of ticked rows in the checklist. */
function judge(password: string, confirmPassword = password) {
  const problems = createPasswordSchema('auth.passwordRequirements')({
    password,
    confirmPassword,
  });
  const ticked = PASSWORD_RULES.filter(({ pattern }) => pattern.test(password)).length;
  // A broken rule hides a mismatch, so the mismatch is reported only for a password that passes.
  return [problems.password ?? problems.confirmPassword, ticked];
}

// "abcdefg!" lacks a capital and a digit: 3 rows are ticked, and the capital is named because the
// form tests it before the digit. Full-width digits and accented letters don't count.
test.each([
  ['Lantern-88', undefined, 5],
  ['Lant-88', 'auth.passwordRequirements', 4],
  ['abcdefg!', 'auth.containsUppercase', 3],
  ['ABCDEF1!', 'auth.containsLowercase', 4],
  ['Abcdefg!', 'auth.containsNumber', 4],
  ['Abcdefg1', 'auth.containsSpecialChar', 4],
  ['Abcdef1~ `', 'auth.containsSpecialChar', 4],
  ['Äbcdéf１!', 'auth.containsUppercase', 3],
])('%s', (password, message, ticked) => {
  expect(judge(password)).toEqual([message, ticked]);
});

test('each of the 30 special characters counts', () => {
  for (const character of `!@#$%^&*()_+-=[]{};':"\\|,.<>/?`) {
    expect(judge(`Abcdefg1${character}`)).toEqual([undefined, 5]);
  }
});

test('the second password must be the same as the first', () => {
  expect(judge('Lantern-88', 'lantern-88')).toEqual(['auth.passwordsDontMatch', 5]);
});
