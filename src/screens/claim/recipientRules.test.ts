import { findFirstRecipientError, findRecipientErrors } from './recipientRules';

const OWN = 'Mei@festival.example';
const TOM = { firstName: 'Tom', lastName: 'Yip', email: 't@y.hk', confirmEmail: ' T@y.hk ' };

test.each([
  [{}, [], undefined],
  [{ lastName: ' ' }, ['lastNameRequired'], 'nameRequired'],
  [{ email: '', confirmEmail: '' }, ['emailRequired', 'emailRequired'], 'emailRequired'],
  [{ email: 't@y.' }, ['emailInvalid', 'emailMismatch'], 'emailInvalid'],
  [{ email: 't@@y.hk', confirmEmail: 't@@y.hk' }, ['emailInvalid'], 'emailInvalid'],
  [{ email: ' mei@festival.example' }, ['transferToSelf', 'emailMismatch'], 'emailMismatch'],
  [{ email: OWN, confirmEmail: OWN }, ['transferToSelf'], 'transferToSelf'],
])('%j has the errors %j, of which %p is the first', (changes, all, first) => {
  const values = { ...TOM, ...changes };
  const short = (key?: string) => key?.replace('wallet.', '');
  expect(Object.values(findRecipientErrors(values, OWN)).filter(Boolean).map(short)).toEqual(all);
  expect(short(findFirstRecipientError(values, OWN))).toBe(first);
});
