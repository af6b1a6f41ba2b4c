import { API_CONFIG } from '../../config/constants';
import { ACCEPTED, answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { contactDetailsOf } from '../onboarding/contactDetails';
import { readDemographics } from '../onboarding/demographics';
import { displayNameOf, formatMemberId } from './identity';
import { saveAccount } from './saveAccount';
import { buildCacheFilename, rewriteDownloadUrl } from './selfieCache';

test.each([
  [displayNameOf({ firstName: 'Mei', lastName: '', email: 'lam@x.example' }), 'lam'],
  [displayNameOf({ email: '' }), 'User'],
  [formatMemberId('0031234567ABCDEFGH'), '#ABCDEFGH'],
  [formatMemberId('12345'), '#00000000'],
  [buildCacheFilename('../C', 3, '256'), '---C_v3_256.jpg'],
  [
    rewriteDownloadUrl('http://localhost:3000/api/s3/download/a?s=1'),
    `${API_CONFIG.BASE_URL}/api/user-service/s3/download/a?s=1`,
  ],
  [
    rewriteDownloadUrl('http://localhost:30001/api/s3/download/a'),
    'http://localhost:30001/api/s3/download/a',
  ],
])('%s is written as it should be', (written, expected) => expect(written).toBe(expected));

describe('saving the account', () => {
  const NUMBER = '+85251234567';
  const names = { firstName: 'Mei', lastName: 'Lam' };
  const mei = { id: 'mei', email: 'mei@x.example', phoneNumber: NUMBER, ...names };
  const blank = readDemographics();
  const typed = { email: 'new@x.example' };

  test.each([
    ['nothing new', {}, {}, undefined],
    ['a removed number', {}, { phone: '' }, { ...names, phone: NUMBER, phoneNumber: '' }],
    [
      'a first number',
      { phoneNumber: '' },
      { phone: NUMBER },
      { ...names, email: mei.email, phoneNumber: NUMBER },
    ],
    [
      'a number in the place of the address',
      { email: NUMBER },
      typed,
      { ...names, ...typed, phone: NUMBER, phoneNumber: NUMBER },
    ],
    [
      'neither address nor number',
      { email: '', phoneNumber: '' },
      typed,
      { ...names, ...typed, phoneNumber: '' },
    ],
  ])('names the account rightly with %s', async (_case, stored, changes, body) => {
    const sent = answerWith(apiClient, () => ACCEPTED);
    const user = { ...mei, ...stored };
    const details = { ...contactDetailsOf(user), ...changes };
    const kept = await saveAccount(user, details, blank, blank);
    expect(sent[0]?.body).toEqual(body);
    expect(contactDetailsOf({ ...user, phone: NUMBER, ...kept })).toEqual(details);
  });

  test.each([
    ['unread and untouched', blank, {}, undefined],
    ['unread', blank, { gender: 'Female' }, { gender: 'Female' }],
    [
      'unread, with a year to come',
      blank,
      { previouslyAttended: 'Yes' },
      { previouslyAttended: true },
    ],
    [
      'read',
      { ...blank, ageRange: 'old', previouslyAttended: 'Yes', attendanceYear: '2025' },
      { previouslyAttended: 'No' },
      { gender: '', ageRange: 'old', location: '', previouslyAttended: false },
    ],
  ])(
    'doesn’t overwrite answers that couldn’t be loaded: %s',
    async (_case, loaded, changes, expected) => {
      const sent = answerWith(apiClient, () => ACCEPTED);
      await saveAccount(
        { ...mei, _sfId: 'C' },
        contactDetailsOf(mei),
        { ...loaded, ...changes },
        loaded,
      );
      expect(sent.map(({ body }) => body)).toEqual(
        expected ? [{ registrationData: expected }] : [],
      );
    },
  );
});
