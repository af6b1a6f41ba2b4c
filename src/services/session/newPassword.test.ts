import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import {
  answerWith,
  type FakeAnswer,
  makeRefreshToken,
  makeToken,
} from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { getLastLoginIdentifier } from './lastLogin';
import {
  addPassword,
  describeResetFailure,
  describeSetupFailure,
  resetPassword,
  setUpPassword,
} from './newPassword';
import { startNewSession } from './storedSession';

const { ACCESS_TOKEN, REFRESH_TOKEN, USER_DATA } = STORAGE_KEYS;
const RESET = '/api/auth/reset-password-after-magic-link';
const SETUP = '/api/auth/setup-password';
const PASSWORD = 'Lantern-88';

const mei = {
  id: 'mei',
  email: 'mei@festival.example',
  firstName: 'Mei',
  lastName: 'Lam',
  languagePreference: 'en' as const,
};
const byPhone = { ...mei, email: '', phoneNumber: '+85251234567' };

const tokens = () => ({ access_token: makeToken(3600), refresh_token: makeRefreshToken() });

const answering = (answers: Record<string, FakeAnswer>) =>
  answerWith(apiClient, ({ url }) => answers[url] ?? { status: 404 });

const identifierIn = (body: unknown) => {
  const { email, phone } = body as { email?: string; phone?: string };
  return email ?? phone;
};

beforeEach(async () => {
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
  startNewSession();
  for (const key of [ACCESS_TOKEN, REFRESH_TOKEN, USER_DATA]) await storage.deleteItemAsync(key);
});

describe('a new password after a verified code', () => {
  const loginByEmail = { body: { tokens: tokens(), user: { ...mei, firstName: 'Mei Ling' } } };
  const loginByPhone = { body: { tokens: tokens() } };

  test.each([
    ['signs in by itself', mei, { tokens: tokens() }, [RESET], 'Mei', mei.email],
    [
      'is used to sign in by e-mail',
      { ...mei, phoneNumber: byPhone.phoneNumber },
      { user: mei },
      [RESET, '/api/auth/login/email'],
      'Mei Ling',
      mei.email,
    ],
    [
      'is used to sign in by phone',
      { ...byPhone, email: 'no address' },
      { tokens: { access_token: makeToken(3600) } },
      [RESET, '/api/auth/login/phone'],
      'Mei',
      byPhone.phoneNumber,
    ],
  ])('%s', async (_case, user, body, urls, firstName, identifier) => {
    const sent = answering({
      [RESET]: { body },
      '/api/auth/login/email': loginByEmail,
      '/api/auth/login/phone': loginByPhone,
    });
    const updated = await resetPassword(user, PASSWORD, 'proof');
    expect(sent.map(({ url }) => url)).toEqual(urls);
    expect(sent.map((request) => identifierIn(request.body))).toEqual(urls.map(() => identifier));
    expect(sent[0]?.bearer).toBe('proof');
    expect(updated.firstName).toBe(firstName);
    expect(await storage.getItemAsync(REFRESH_TOKEN)).not.toBeNull();
    expect((await getLastLoginIdentifier())?.value).toBe(identifier);
  });

  test.each<[string, object, FakeAnswer, string | undefined]>([
    ['weak', mei, { status: 400, body: { error: 'Too WEAK' } }, 'Password does not meet'],
    ['refused', mei, { status: 400, body: { error: 'No' } }, 'Invalid password'],
    ['too late', mei, { status: 401 }, 'Your session has expired'],
    ['for nobody', mei, { status: 404 }, 'Account not found'],
    ['in an outage', mei, { status: 503 }, 'Something went wrong'],
    ['refused otherwise', mei, { status: 409, body: { error: 'Busy' } }, undefined],
    ['without a network', mei, undefined, 'Connection issue'],
    ['without an identifier', { id: 'x', email: '', phoneNumber: '51' }, {}, 'No email or phone'],
  ])('%s tells why it failed', async (_case, user, answer, text) => {
    answerWith(apiClient, () => answer);
    const failure = await resetPassword(user as never, PASSWORD).catch((error: unknown) => error);
    expect(failure).toBeInstanceOf(Error);
    const described = describeResetFailure(failure);
    if (text === undefined) expect(described).toBeUndefined();
    else expect(described).toContain(text);
  });

  test('is no success while no session can be kept', async () => {
    const { access_token } = tokens();
    answering({
      [RESET]: { body: { success: true } },
      '/api/auth/login/email': { body: { tokens: { access_token }, user: mei } },
    });
    await expect(resetPassword(mei, PASSWORD)).rejects.toThrow('Password was set but');
  });
});

describe('a first password', () => {
  test('is set under the phone number of somebody who has one', async () => {
    const sent = answering({ [SETUP]: { body: { tokens: tokens(), user: { _sfId: 'sf' } } } });
    const user = await setUpPassword({ ...mei, phoneNumber: '+85251234567' }, PASSWORD, 'proof');
    expect(sent).toMatchObject([
      {
        bearer: 'proof',
        body: { email: '+85251234567', password: PASSWORD, acceptPrivacy: true, acceptTerms: true },
      },
    ]);
    expect(user).toMatchObject({ _sfId: 'sf', hasPassword: true, userStatus: 'CONFIRMED' });
  });

  test.each([{}, { tokens: { access_token: makeToken(3600) } }])(
    'is no success without a lasting session',
    async (body) => {
      answering({ [SETUP]: { body: { success: true, ...body } } });
      await expect(setUpPassword(mei, PASSWORD)).rejects.toThrow('Password was set but');
    },
  );

  test.each<[FakeAnswer, string]>([
    [{ status: 409, body: { error: 'There is one already' } }, 'There is one already'],
    [undefined, 'Connection issue'],
  ])('tells why it could not be set', async (answer, text) => {
    answerWith(apiClient, () => answer);
    const failure = await setUpPassword(mei, PASSWORD).catch((error: unknown) => error);
    expect(describeSetupFailure(failure)).toContain(text);
  });

  test('of a signed-in visitor is proved by the stored session and keeps what was done', async () => {
    const stored = tokens();
    await storage.setItemAsync(ACCESS_TOKEN, stored.access_token);
    await storage.setItemAsync(REFRESH_TOKEN, stored.refresh_token);
    const sent = answering({ [SETUP]: { body: { tokens: tokens(), user: mei } } });
    const user = await addPassword({ ...mei, hasCompletedSelfie: true }, PASSWORD);
    expect(sent[0]?.bearer).toBe(stored.access_token);
    expect(user).toMatchObject({ hasPassword: true, hasCompletedSelfie: true });
  });
});
