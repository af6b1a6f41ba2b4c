import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { answerWith, makeRefreshToken, makeToken } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { explainEmailFailure } from './codeFailures';
import { startNewSession } from './storedSession';
import { verifySignIn } from './verifySignIn';

const mei = {
  id: 'mei',
  email: 'mei@festival.example',
  firstName: 'Mei',
  lastName: 'Lam',
  hasPassword: true,
  hasCompletedPreferences: true,
  hasCompletedSelfie: true,
  languagePreference: 'en',
};
const tokens = { access_token: makeToken(3600), refresh_token: makeRefreshToken() };
const code = {
  token: '12345678',
  identifiers: { email: mei.email },
  signInMethod: 'code',
  isReset: false,
} as const;

const storedToken = () => storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN);

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  await storage.deleteItemAsync(STORAGE_KEYS.ACCESS_TOKEN);
});

it.each([
  ['a known visitor', {}, { tokens }, 'EXISTING_USER', true],
  ['one with a gap', { hasCompletedSelfie: false }, { tokens }, 'PROFILE_INCOMPLETE', true],
  ['one without a password', { hasPassword: false }, { tokens }, 'NEW_USER', false],
  ['an answer without tokens', {}, {}, 'EXISTING_USER', false],
])('signs in only a visitor with a password: %s', async (_, change, body, state, isSignedIn) => {
  answerWith(apiClient, () => ({ body: { user: { ...mei, ...change }, ...body } }));
  expect(await verifySignIn(code)).toMatchObject({ state, isSignedIn, user: { id: 'mei' } });
  expect(await storedToken()).toBe(isSignedIn ? tokens.access_token : null);
});

it.each([
  ['an existing visitor', {}],
  ['a visitor with a gap', { hasCompletedSelfie: false }],
])('fails as without an answer when the tokens of %s can’t be read', async (_, change) => {
  for (const broken of [{ access_token: 7 }, {}, 'tokens']) {
    answerWith(apiClient, () => ({ body: { user: { ...mei, ...change }, tokens: broken } }));
    const failure = await verifySignIn(code).catch(explainEmailFailure);
    expect(failure).toBe('auth.errorMessages.connectionIssue');
  }
  expect(await storedToken()).toBeNull();
});

it('proves an address for a new password, and signs nobody in', async () => {
  answerWith(apiClient, () => ({ body: { user: mei, tokens } }));
  const step = await verifySignIn({ ...code, isReset: true });
  expect(step).toMatchObject({ state: 'PASSWORD_RESET', accessToken: tokens.access_token });
  expect(await storedToken()).toBeNull();
});

it.each<[string, { isWanted?: () => boolean }, () => unknown]>([
  ['has left the screen', { isWanted: () => false }, () => undefined],
  ['has gone on as a guest', {}, startNewSession],
])('doesn’t sign in a visitor who %s', async (_, options, meanwhile) => {
  answerWith(apiClient, () => {
    meanwhile();
    return { body: { user: mei, tokens } };
  });
  expect(await verifySignIn({ ...code, ...options })).toMatchObject({ isSignedIn: false });
  expect(await storedToken()).toBeNull();
});
