/*
 * Checks the rules that carry data between the stored user, the onboarding forms and the requests
 * to the back end. The functions run on plain values, so no service is faked. Where a user record
 * is needed, the case spreads its own fields over `lee`, so that a table row shows just what
 * differs.
 */
import { readUser } from '../session/authAnswers';
import type { SessionUser } from '../session/sessionUser';
import {
  contactDetailsOf,
  hasVerifiedPhone,
  toProfileUpdate,
  withContactDetails,
} from './contactDetails';
import { areDemographicsComplete, readDemographics, toRegistrationData } from './demographics';
import { EMPTY_PREFERENCES, getPreferencesProgress, togglePreference } from './preferences';
import { withFirstSelfie } from './selfieUser';

const PHONE = '+85251234567';
const names = { firstName: 'Lee', lastName: 'Wong' };
const lee: SessionUser = { id: 'lee', email: 'lee@fair.example', ...names };

// Each row has the stored fields, the typed phone number and the expected identifiers, where
// undefined means that no update is sent. `phone` is expected only for an account without a real
// address whose stored number starts with "+".
test.each([
  ['nothing new', {}, '', undefined],
  ['a new number', {}, PHONE, { email: lee.email }],
  ['a missing name', { firstName: undefined }, '', { email: lee.email }],
  ['no address', { email: '', phoneNumber: PHONE }, PHONE, { email: 'a@b.hk', phone: PHONE }],
  [
    'the number as address',
    { email: PHONE, phoneNumber: PHONE },
    PHONE,
    { email: 'a@b.hk', phone: PHONE },
  ],
  ['neither address nor number', { email: 'lee' }, '', { email: 'a@b.hk' }],
])('the profile update for %s', (_case, stored, phone, identifiers) => {
  const user = { ...lee, ...stored };
  // The spaces must be trimmed before the comparison, or the first row would produce an update.
  // The typed address counts only if the account has no real one.
  const typed = { firstName: ' Lee ', lastName: 'Wong', email: ' a@b.hk ', phone };
  expect(toProfileUpdate(user, typed)).toEqual(
    identifiers && { ...names, phoneNumber: phone, ...identifiers },
  );
  expect(withContactDetails(user, typed).email).toBe(identifiers?.email ?? lee.email);
});

// "User" is kept as a first name but not as a last name, since only the last name goes through
// `getFormPrefillLastName`. That function gets the address and not the first name, so "LEE" isn't
// dropped for matching "Lee".
test.each([
  ['User', 'User', ['User', '']],
  ['Lee', 'LEE', ['Lee', '']],
  ['unknown', 'N/A', ['', '']],
])('the stored names %s %s are offered as %j', (firstName, lastName, offered) => {
  const details = contactDetailsOf({ ...lee, firstName, lastName });
  expect([details.firstName, details.lastName]).toEqual(offered);
});

// Fields of the wrong type must be gone after `readUser`, since calling `includes` on the number 7
// would throw. In the first row the form falls back to `phone`, but the number isn't verified,
// because `hasVerifiedPhone` looks at `phoneNumber` alone.
test.each([
  [
    { email: 7, phoneNumber: 85251234567, phone: PHONE },
    { email: '', phone: PHONE },
  ],
  [
    { email: {}, phoneNumber: ['+'] },
    { email: '', phone: '' },
  ],
  [
    { email: null, phoneNumber: null },
    { email: '', phone: '' },
  ],
])('a user record with %j opens the form with %j', (fields, shown) => {
  const user = readUser({ ...lee, ...fields })!;
  expect(contactDetailsOf(user)).toMatchObject(shown);
  expect(hasVerifiedPhone(user)).toBe(false);
});

test('stored answers come into the form and go back, the year only with a yes', () => {
  const stored = { gender: 'Male', location: 'Japan (JP)', previouslyAttended: true };
  // The stored true becomes "Yes", which makes the year required, and it is still empty here.
  const answers = readDemographics({ ...stored, ageRange: '65 or above' });
  expect(areDemographicsComplete(answers)).toBe(false);

  const withYear = { ...answers, attendanceYear: 'Both' };
  expect(areDemographicsComplete(withYear)).toBe(true);
  expect(toRegistrationData(withYear)).toEqual({
    ...stored,
    ageRange: '65+',
    attendanceYear: 'Both',
  });
  // `toStrictEqual` also fails on a key whose value is undefined, so this proves that the year is
  // left out, although the answers still contain "Both".
  expect(toRegistrationData({ ...withYear, previouslyAttended: 'No' })).toStrictEqual({
    ...stored,
    ageRange: '65+',
    previouslyAttended: false,
  });
  // This wording has no entry in the conversion table, so it passes through unchanged.
  expect(readDemographics({ ageRange: '25 to 34' }).ageRange).toBe('25 to 34');
});

test('interests keep their order, and one full category makes up for no other', () => {
  // The second "pop" removes the first one.
  const chosen = ['rock', 'pop', 'edm', 'pop', 'rnb', 'k-pop'].reduce(
    (before, id) => togglePreference(before, 'musicGenre', id),
    EMPTY_PREFERENCES,
  );
  expect(chosen.musicGenre).toEqual(['rock', 'edm', 'rnb', 'k-pop']);
  // Four choices count as three, and 3 / 15 is 0.2.
  expect(getPreferencesProgress({ musicGenre: chosen.musicGenre })).toBe(0.2);
});

// The higher version wins, and a missing one counts as 0. The refreshed record has no contact id,
// so the id must come from the earlier user.
test.each([
  [5, 6],
  [9, 9],
  [undefined, 6],
])('after upload 6, version %s of the back end gives %i', (pictureVersion, kept) => {
  const refreshed = { ...lee, pictureVersion, hasCompletedSelfie: false };
  expect(withFirstSelfie({ ...lee, _sfId: 'c1' }, refreshed, 6)).toMatchObject({
    _sfId: 'c1',
    hasCompletedSelfie: true,
    pictureUploaded: false,
    pictureVersion: kept,
  });
});
