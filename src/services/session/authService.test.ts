import AsyncStorage from '@react-native-async-storage/async-storage';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { push } from '../../platform/push';
import { cacheStorage, storage } from '../../platform/storage';
import {
  answerWith,
  type FakeAnswer,
  makeRefreshToken,
  makeToken,
  type SentRequest,
} from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { getApiErrorStatus } from '../api/errors';
import { handleError } from './authErrors';
import { authService } from './authService';
import { stateRegistry } from './stateRegistry';
import { currentSession, loseSession, startNewSession } from './storedSession';
import { holdsOwnData, updateStoredUser } from './storedUser';

const {
  ACCESS_TOKEN,
  ID_TOKEN,
  REFRESH_TOKEN,
  USER_DATA,
  DATA_OWNER,
  FCM_TOKEN,
  PENDING_CLAIM_TOKEN,
} = STORAGE_KEYS;

const mei = { id: 'mei', email: 'mei@festival.example', languagePreference: 'en' };
const ken = { id: 'ken', email: 'ken@festival.example', languagePreference: 'en' };
const password = 'Lantern-88';

const stored = (key: string) => storage.getItemAsync(key);
const storedUser = async () => JSON.parse((await stored(USER_DATA)) ?? 'null') as unknown;

const answering = (answers: Record<string, FakeAnswer>): SentRequest[] =>
  answerWith(apiClient, ({ url }) => answers[url] ?? { status: 404 });

const newTokens = () => ({
  access_token: makeToken(3600),
  id_token: makeToken(3600),
  refresh_token: makeRefreshToken(),
});

/**
 * Stores what a visitor leaves on a phone: a session, a hand-off, and a list in the plain store.
 */
async function holdDataOf(person: { id: string }, { isSignedIn = true } = {}) {
  startNewSession();
  const { access_token, id_token, refresh_token } = newTokens();
  if (isSignedIn) {
    await storage.setItemAsync(ACCESS_TOKEN, access_token);
    await storage.setItemAsync(ID_TOKEN, id_token);
    await storage.setItemAsync(REFRESH_TOKEN, refresh_token);
    await storage.setItemAsync(USER_DATA, JSON.stringify(person));
  }
  await storage.setItemAsync(DATA_OWNER, person.id);
  await storage.setItemAsync(FCM_TOKEN, 'this-phone');
  await storage.setItemAsync(PENDING_CLAIM_TOKEN, 'abc');
  await cacheStorage.setItemAsync('v3_user_ticket_list', '[]');
  return { access_token, refresh_token };
}

const cleanUp = jest.fn(async () => undefined);

beforeEach(async () => {
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
  for (const key of [ACCESS_TOKEN, ID_TOKEN, REFRESH_TOKEN, USER_DATA, DATA_OWNER]) {
    await storage.deleteItemAsync(key);
  }
  cleanUp.mockClear();
  stateRegistry.register('Test', cleanUp);
});

describe('signing in', () => {
  const { access_token, id_token, refresh_token } = newTokens();
  const inCapitals = { AccessToken: access_token, IdToken: id_token, RefreshToken: refresh_token };
  const inCamelCase = { accessToken: access_token, idToken: id_token, refreshToken: refresh_token };
  const byPassword = () => authService.login({ email: mei.email, password });
  const byLink = () => authService.loginWithMagicLink({ email: mei.email, token: '1' });

  test.each<[string, () => Promise<unknown>, unknown]>([
    ['by password', byPassword, { tokens: newTokens(), user: mei }],
    ['by password, wrapped', byPassword, { data: { tokens: inCapitals, user: mei } }],
    ['by link', byLink, { data: { tokens: inCamelCase, user: mei } }],
    ['by link, tokens at the top', byLink, { ...newTokens(), user: mei }],
  ])('%s stores one whole session', async (_case, signIn, body) => {
    await holdDataOf(ken);
    answering({ '/api/auth/login/email': { body }, '/api/user-service/magiclink/login': { body } });
    const result = await signIn();
    expect(result).toMatchObject({
      user: mei,
      tokens: { accessToken: await stored(ACCESS_TOKEN) },
    });
    expect(JSON.stringify(body)).toContain(await stored(ID_TOKEN));
    expect(JSON.stringify(body)).toContain(await stored(REFRESH_TOKEN));
    expect(await storedUser()).toEqual(mei);
  });

  test('leaves no token of the former session beside the new ones', async () => {
    await holdDataOf(mei);
    await authService.storeAuthFromVerification(mei as never, { access_token });
    expect([
      await stored(ACCESS_TOKEN),
      await stored(ID_TOKEN),
      await stored(REFRESH_TOKEN),
    ]).toEqual([access_token, null, null]);
  });

  test.each<[string, FakeAnswer]>([
    ['refused', { status: 401, body: { error: 'Wrong password' } }],
    ['answered without tokens', { body: { message: 'Wrong password', user: mei } }],
  ])('with a mistyped password (%s) loses nothing', async (_case, answer) => {
    const { access_token: before } = await holdDataOf(mei);
    const session = currentSession();
    answering({ '/api/auth/login/email': answer });
    await expect(byPassword()).rejects.toThrow('Wrong password');
    expect([await stored(ACCESS_TOKEN), currentSession()]).toEqual([before, session]);
    expect(await stored(PENDING_CLAIM_TOKEN)).toBe('abc');
    expect(cleanUp).not.toHaveBeenCalled();
  });

  test.each([
    ['the same person over a session', mei, true, { stores: 1, claim: null, keeps: true }],
    ['another person over a session', ken, true, { stores: 1, claim: null, keeps: false }],
    ['the same person after an expiry', mei, false, { stores: 0, claim: 'abc', keeps: true }],
    ['another person after an expiry', ken, false, { stores: 1, claim: 'abc', keeps: false }],
    // The secure store, which has the owner's id, was lost.
    ['anybody after a loss', null, false, { stores: 1, claim: 'abc', keeps: false }],
  ])('%s finds what is theirs', async (_case, before, isSignedIn, { keeps, ...expected }) => {
    await holdDataOf(before ?? mei, { isSignedIn });
    if (before === null) await storage.deleteItemAsync(DATA_OWNER);
    answering({ '/api/auth/login/email': { body: { tokens: newTokens(), user: mei } } });
    jest.spyOn(push, 'isConfigured').mockReturnValue(true);
    const deleteToken = jest.spyOn(push, 'deleteToken').mockClear();
    await byPassword();
    // The phone may still be registered for the former user.
    expect(deleteToken).toHaveBeenCalledTimes(keeps ? 0 : 1);
    expect({
      stores: cleanUp.mock.calls.length,
      claim: await stored(PENDING_CLAIM_TOKEN),
      list: await cacheStorage.getItemAsync('v3_user_ticket_list'),
      // Its presence means that the user wants push messages.
      pushToken: await stored(FCM_TOKEN),
    }).toEqual({
      ...expected,
      list: keeps ? '[]' : null,
      pushToken: keeps ? 'this-phone' : null,
    });
    expect(await stored(DATA_OWNER)).toBe('mei');
  });

  test.each([
    ['is dropped when the visitor chose otherwise meanwhile', startNewSession, null],
    ['goes on when the former session is lost meanwhile', () => loseSession('expired'), 'mei'],
  ])('%s', async (_case, happen, owner) => {
    answerWith(apiClient, async () => {
      await happen();
      return { body: { tokens: newTokens(), user: mei } };
    });
    await byPassword().catch(() => undefined);
    expect(await stored(DATA_OWNER)).toBe(owner);
    expect((await stored(ACCESS_TOKEN)) !== null).toBe(owner !== null);
  });

  test('by phone gives the whole answer', async () => {
    const body = { tokens: { access_token }, user: mei };
    answering({ '/api/auth/login/phone': { body } });
    await expect(authService.loginWithPhone('+85251234567', password)).resolves.toEqual(body);
    expect([await stored(ACCESS_TOKEN), await storedUser()]).toEqual([access_token, mei]);
  });
});

test('a code is checked without touching the session', async () => {
  const { access_token } = await holdDataOf(ken);
  const tokens = newTokens();
  const sent = answering({
    '/api/user-service/magiclink/login': { body: { data: { user: { id: 'new' } }, tokens } },
  });
  const phone = '+85251234567';
  await expect(authService.verifyMagicLinkOnly({ phone, token: '123456' })).resolves.toEqual({
    user: { id: 'new', email: '', phoneNumber: phone },
    tokens,
  });
  expect(sent[0]?.body).toEqual({ phone, token: '123456', redirectURI: 'roruvuveva://' });
  expect(await stored(ACCESS_TOKEN)).toBe(access_token);
});

test.each<[string, unknown, unknown]>([
  ['ok', { status: 'ok' }, { mode: 'magiclink' }],
  ['a code', { success: true, mode: 'otp', ttlMinutes: 10 }, { mode: 'otp', ttlMinutes: 10 }],
  ['a text for a number', { success: true, ttlMinutes: '10' }, { mode: 'magiclink' }],
  ['a refusal', { success: false, message: 'Not now' }, 'Not now'],
  ['nothing', {}, 'Failed to send magic link'],
])('asking for a link answered with %s', async (_case, body, expected) => {
  answering({ '/api/user-service/magiclink/request': { body } });
  const outcome = await authService
    .requestMagicLink({ email: mei.email })
    .catch((error: Error) => error.message);
  expect(outcome).toEqual(expected);
});

test('the log of a refused link request names nobody', async () => {
  const log = jest.spyOn(console, 'error').mockReset();
  const body = { error: `There is no account for ${mei.email}` };
  answering({ '/api/user-service/magiclink/request': { status: 404, body } });
  await expect(authService.requestMagicLink({ email: mei.email })).rejects.toThrow(mei.email);
  expect(JSON.stringify(log.mock.calls)).toContain('There is no account for ***');
  expect(JSON.stringify(log.mock.calls)).not.toContain(mei.email);
});

describe('a new password', () => {
  const url = '/api/auth/reset-password-after-magic-link';

  test('of the signed-in visitor renews the session and sweeps nothing', async () => {
    const { access_token } = await holdDataOf(mei);
    const session = currentSession();
    const tokens = newTokens();
    const sent = answering({ [url]: { body: { data: { user: mei, tokens } } } });
    await authService.resetPasswordAfterMagicLink(mei.email, password);
    expect(sent[0]?.bearer).toBe(access_token);
    expect([await stored(ACCESS_TOKEN), currentSession()]).toEqual([tokens.access_token, session]);
    expect(cleanUp).not.toHaveBeenCalled();
  });

  test('of somebody else over a session takes the phone over', async () => {
    await holdDataOf(ken);
    const proof = makeToken(600, { sub: 'someone else' });
    const sent = answering({ [url]: { body: { user: mei, tokens: newTokens() } } });
    await authService.resetPasswordAfterMagicLink(mei.email, password, proof);
    expect(sent[0]?.bearer).toBe(proof);
    expect(cleanUp).toHaveBeenCalledTimes(1);
    expect(await storedUser()).toBeNull();
    await expect(updateStoredUser(mei as never)).resolves.toBe(true);
  });

  test('without tokens in the answer stores nothing', async () => {
    answering({ [url]: { body: { user: mei } } });
    const reset = authService.resetPasswordAfterMagicLink(mei.email, password, makeToken(600));
    await expect(reset).resolves.toEqual({ user: mei });
    expect(await stored(ACCESS_TOKEN)).toBeNull();
  });
});

describe('the session check', () => {
  const check = '/api/auth/session';
  const refreshToken = makeRefreshToken();

  test.each<[string, FakeAnswer, unknown, boolean]>([
    [
      'gives the merged user',
      { body: { valid: true, user: { id: 'mei', firstName: 'Mei' }, refreshToken } },
      { ...mei, firstName: 'Mei' },
      true,
    ],
    ['gives nothing when the session is not valid', { body: { valid: false } }, null, true],
    [
      'ends a session that needs a new sign-in',
      { body: { valid: false, requiresLogin: true } },
      null,
      false,
    ],
    ['gives the stored user without a network', undefined, mei, true],
    ['gives the stored user in an outage', { status: 503 }, mei, true],
  ])('%s', async (_case, answer, user, isStillSignedIn) => {
    await holdDataOf(mei);
    answerWith(apiClient, () => answer);
    const found = await authService.getCurrentUser();
    expect(JSON.parse(JSON.stringify(found))).toEqual(user);
    expect((await stored(USER_DATA)) !== null).toBe(isStillSignedIn);
    if (user !== null && answer?.body !== undefined)
      expect(await stored(REFRESH_TOKEN)).toBe(refreshToken);
  });

  test('that ends after a sign-out doesn’t restore the session', async () => {
    await holdDataOf(mei);
    answerWith(apiClient, async ({ url }) => {
      if (url === check) await authService.clearTokens(startNewSession());
      return { body: { valid: true, user: mei, accessToken: makeToken(3600), refreshToken } };
    });
    await expect(authService.getCurrentUser()).resolves.toBeNull();
    expect([await stored(USER_DATA), await stored(ACCESS_TOKEN)]).toEqual([null, null]);
  });
});

test.each([
  [null, null, true, false, 'nothing'],
  [3600, null, true, true, 'all'],
  [3600, null, false, false, 'all'],
  [-5, 'refresh', false, true, 'all'],
  [-5, null, true, false, 'nothing'],
  [null, 'refresh', true, true, 'all'],
  [null, 'refresh', false, false, 'all'],
])(
  'access token %s, refresh token %s, user %s: signed in %s, and %s is kept',
  async (secondsLeft, refreshToken, hasUser, isSignedIn, kept) => {
    const entries: [string, string | null][] = [
      [ACCESS_TOKEN, secondsLeft === null ? null : makeToken(secondsLeft)],
      [REFRESH_TOKEN, refreshToken],
      [USER_DATA, hasUser ? '{}' : null],
    ];
    for (const [key, value] of entries) if (value !== null) await storage.setItemAsync(key, value);
    expect(await authService.isAuthenticated()).toBe(isSignedIn);
    for (const [key, value] of entries) {
      expect(await stored(key)).toBe(kept === 'all' ? value : null);
    }
  },
);

test('a sign-out that the back end answers late leaves the next visitor alone', async () => {
  const { refresh_token } = await holdDataOf(ken);
  const sent = answerWith(apiClient, async () => {
    await holdDataOf(mei);
    return {};
  });
  await authService.logout(refresh_token);
  expect(sent).toMatchObject([{ bearer: undefined, body: { refreshToken: refresh_token } }]);
  expect(await storedUser()).toEqual(mei);
});

test.each([
  ['the signed-in visitor', mei, true, true],
  ['somebody whose place was taken', ken, true, false],
  ['somebody who has signed out', mei, false, false],
])('a change by %s', async (_case, changed, isSignedIn, isKept) => {
  await holdDataOf(mei, { isSignedIn });
  await expect(updateStoredUser({ ...changed, firstName: 'New' } as never)).resolves.toBe(isKept);
  expect(JSON.stringify(await storedUser()).includes('New')).toBe(isKept);
});

describe('an answer with status 200', () => {
  const setup = { email: mei.email, password, acceptPrivacy: true, acceptTerms: true } as const;
  const CALLS = [
    () => authService.verifyMagicLinkOnly({ email: mei.email, token: '00000000' }),
    () => authService.loginWithPhone('+85251234567', password),
    () => authService.setupPassword(setup, 'proof'),
    () => authService.resetPasswordAfterMagicLink(mei.email, password, 'proof'),
  ];

  test.each([
    [{}, undefined],
    [{ tokens: { access_token: 7 } }, undefined],
    [{ success: false, user: mei }, 200],
  ])('%j accepts nothing and deletes nothing', async (body, status) => {
    const { access_token } = await holdDataOf(ken);
    answerWith(apiClient, () => ({ body }));
    for (const call of CALLS)
      expect(await call().then(() => 'accepted', getApiErrorStatus)).toBe(status);
    expect(await stored(ACCESS_TOKEN)).toBe(access_token);
  });

  test('with a user but no access token signs nobody in', async () => {
    const { access_token } = await holdDataOf(ken);
    answerWith(apiClient, () => ({ body: { user: mei, tokens: {} } }));
    await expect(authService.login({ email: mei.email, password })).rejects.toThrow();
    expect(await stored(ACCESS_TOKEN)).toBe(access_token);
  });
});

test.each([false, true])(
  'after a failed clean-up the data still counts as the former visitor’s (still signed in: %s)',
  async (isSignedIn) => {
    await holdDataOf(ken, { isSignedIn });
    answering({ '/api/auth/login/email': { body: { tokens: newTokens(), user: mei } } });
    jest.spyOn(AsyncStorage, 'multiRemove').mockRejectedValueOnce(new Error('busy'));
    await authService.login({ email: mei.email, password });
    await updateStoredUser(mei as never);
    expect([await stored(DATA_OWNER), await holdsOwnData()]).toEqual(['ken', false]);

    await authService.login({ email: mei.email, password });
    expect([
      await stored(DATA_OWNER),
      await cacheStorage.getItemAsync('v3_user_ticket_list'),
    ]).toEqual(['mei', null]);
  },
);

describe('the answer to a reset', () => {
  test.each([
    ['with tokens', { tokens: newTokens(), user: mei }],
    ['without tokens', { user: mei }],
  ])('%s is dropped when somebody else has signed in meanwhile', async (_case, body) => {
    await holdDataOf(mei);
    let kens = '';
    answerWith(apiClient, async () => {
      kens = (await holdDataOf(ken)).access_token;
      return { body };
    });
    await expect(authService.resetPasswordAfterMagicLink(mei.email, password)).rejects.toThrow(
      'overtaken',
    );
    expect(await stored(ACCESS_TOKEN)).toBe(kens);
  });

  test('without a user is attributed by its token', async () => {
    await holdDataOf(mei, { isSignedIn: false });
    answerWith(apiClient, () => ({ body: { tokens: newTokens() } }));
    await authService.resetPasswordAfterMagicLink(mei.email, password, 'proof');
    expect(await cacheStorage.getItemAsync('v3_user_ticket_list')).toBe('[]');
  });
});

test('a time-out reads as any missing answer, and keeps its code', () => {
  const timeOut = { message: 'Network Error', code: 'ECONNABORTED' };
  expect(handleError(timeOut)).toMatchObject(timeOut);
});
