import AsyncStorage from '@react-native-async-storage/async-storage';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { push } from '../platform/push';
import { storage } from '../platform/storage';
import { apiClient } from '../services/api/apiClient';
import { sanityService } from '../services/content/sanityService';
import { pushNotificationService } from '../services/push/pushNotificationService';
import { authService } from '../services/session/authService';
import { markSignOutAsDue } from '../services/session/dueSignOut';
import { getCurrentBundleId } from '../services/session/environment';
import { resetPassword } from '../services/session/newPassword';
import { stateRegistry } from '../services/session/stateRegistry';
import { answerWith, type FakeAnswer, makeRefreshToken, makeToken } from '../testing/fakeBackEnd';
import { createSessionActions } from './sessionActions';
import { EXPIRED, INITIAL_SESSION, type SessionState } from './sessionState';

const {
  ACCESS_TOKEN,
  REFRESH_TOKEN,
  USER_DATA,
  DATA_OWNER,
  SIGN_OUT_DUE,
  LANGUAGE,
  FCM_TOKEN,
  OPEN_BOOTH_PAYMENTS,
  OPEN_CARD_PAYMENTS,
  PENDING_CLAIM_TOKEN,
  PENDING_COOKIE_CONSENT,
} = STORAGE_KEYS;
const mei = { id: 'mei', email: 'mei@festival.example', languagePreference: 'en' as const };

let state: SessionState;
const set = (changes: Partial<SessionState>) => (state = { ...state, ...changes });
const actions = createSessionActions(set);
apiClient.setSessionExpiredCallback(() => set(EXPIRED));

const SECURE_KEYS = [...Object.values(STORAGE_KEYS), 'v3_ticket'];
const storedKeys = async () => {
  const values = await Promise.all(SECURE_KEYS.map((key) => storage.getItemAsync(key)));
  return SECURE_KEYS.filter((_key, index) => values[index] !== null);
};

async function store(entries: Record<string, string>) {
  for (const [key, value] of Object.entries(entries)) await storage.setItemAsync(key, value);
}

const session = (secondsLeft = 3600) => ({
  [ACCESS_TOKEN]: makeToken(secondsLeft),
  [REFRESH_TOKEN]: makeRefreshToken(),
  [USER_DATA]: JSON.stringify(mei),
});

/** The reasons in the log for which a session was lost. */
const losses = () =>
  jest
    .mocked(console.error)
    .mock.calls.filter(([, text]) => text === 'The session is lost:')
    .map(([, , reason]) => (typeof reason === 'string' ? reason : reason.message));

// The timers of its entries would keep the test runner waiting.
afterEach(() => queryClient.clear());
beforeEach(async () => {
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockReset();
  }
  for (const key of SECURE_KEYS) await storage.deleteItemAsync(key);
  await AsyncStorage.clear();
  await AsyncStorage.setItem(STORAGE_KEYS.IS_FIRST_LAUNCH, 'false');
  state = INITIAL_SESSION;
});

/** With a slow clock, the phone takes a new token for one of the future. */
const makeEarlyToken = () => makeToken(4200, { nbf: Date.now() / 1000 + 600 });

const isValid: FakeAnswer = { body: { valid: true, user: { ...mei, firstName: 'Mei' } } };

describe('at the start', () => {
  test.each<
    [string, Record<string, string>, FakeAnswer, string | undefined, string | null, string | null]
  >([
    ['nobody was here', {}, undefined, undefined, null, null],
    ['the back end knows the visitor', session(), isValid, 'Mei', null, null],
    ['there is no network', session(-9), undefined, 'stored', null, null],
    [
      'a firewall answers the refresh',
      session(-9),
      { status: 403, body: '<html>' },
      'stored',
      null,
      null,
    ],
    ['the back end is down', session(), { status: 502 }, 'stored', null, null],
    [
      'the back end wants a new sign-in',
      session(),
      { body: { valid: false, requiresLogin: true, reason: 'mei@festival.example is inactive' } },
      undefined,
      EXPIRED.error,
      '*** is inactive',
    ],
    [
      'the refresh token was used up',
      session(-9),
      { status: 401 },
      undefined,
      EXPIRED.error,
      'Request failed with status code 401',
    ],
    [
      'the user is missing',
      { [ACCESS_TOKEN]: makeToken(99) },
      isValid,
      undefined,
      null,
      'Partial data detected',
    ],
    [
      'the clock is slow, and there is no refresh token',
      { [ACCESS_TOKEN]: makeEarlyToken(), [USER_DATA]: '{}' },
      isValid,
      undefined,
      null,
      'Token not yet valid (nbf)',
    ],
    [
      'the token is of a broken write',
      { ...session(), [REFRESH_TOKEN]: 'short' },
      isValid,
      undefined,
      null,
      'Refresh token seems invalid (too short)',
    ],
  ])('%s', async (_case, entries, answer, who, error, loss) => {
    await store(entries);
    answerWith(apiClient, () => answer);
    await actions.loadStoredAuth();
    expect(state.user && (state.user.firstName ?? 'stored')).toBe(who ?? null);
    expect([state.isLoading, state.error]).toEqual([false, error]);
    expect((await storage.getItemAsync(USER_DATA)) !== null).toBe(who !== undefined);
    expect(losses()).toEqual(loss === null ? [] : [loss]);
  });

  test('a slow clock neither signs the visitor out nor renews the tokens again and again', async () => {
    await store({ ...session(), [ACCESS_TOKEN]: makeEarlyToken() });
    const sent = answerWith(apiClient, () => {
      const renewed = { accessToken: makeEarlyToken(), refreshToken: makeRefreshToken() };
      return { body: { valid: true, user: mei, ...renewed } };
    });
    for (const requests of [1, 2]) {
      await actions.loadStoredAuth();
      expect(state.user).toMatchObject(mei);
      expect(sent.map(({ url }) => url)).toEqual(Array(requests).fill('/api/auth/session'));
    }
  });

  test.each([
    [STORAGE_KEYS.AUTH_SCHEMA_VERSION, '1', false],
    [STORAGE_KEYS.AUTH_SCHEMA_VERSION, '2', true],
    ['app_environment', 'staging', false],
    ['app_bff_url', 'http://localhost:5020/', true],
    ['app_bff_url', 'https://other.example', false],
  ])('a phone last used with %s %s keeps its session: %s', async (key, value, isKept) => {
    answerWith(apiClient, () => isValid);
    const startWith = async (entries: Record<string, string>) => {
      await AsyncStorage.multiSet([
        ['app_environment', 'sandbox'],
        ['app_bundle_id', getCurrentBundleId() ?? 'a browser has none'],
        ['app_bff_url', 'http://localhost:5020'],
        [key, value],
      ]);
      await store(entries);
      await actions.loadStoredAuth();
    };
    await startWith({});
    expect(losses()).toEqual([]);
    await startWith(session());
    expect(state.user !== null).toBe(isKept);
    expect(losses()).toHaveLength(isKept ? 0 : 1);
  });

  test.each(['getItem', 'setItem'] as const)(
    'keeps the session when %s of the plain store fails',
    async (method) => {
      await AsyncStorage.removeItem(STORAGE_KEYS.IS_FIRST_LAUNCH);
      await AsyncStorage.setItem('filler', '');
      await store(session());
      answerWith(apiClient, () => isValid);
      const working = AsyncStorage[method];
      Object.assign(AsyncStorage, { [method]: () => Promise.reject(new Error('full')) });
      await actions.loadStoredAuth();
      Object.assign(AsyncStorage, { [method]: working });
      expect(state.user).not.toBeNull();

      await actions.loadStoredAuth();
      expect(state.user).not.toBeNull();
    },
  );

  test('repeats a failed clean-up of a former visitor’s data', async () => {
    // Since the sign-in, these two are Mei's own.
    const own = { [FCM_TOKEN]: 'this-phone', [OPEN_CARD_PAYMENTS]: '{}' };
    await store({ ...session(), ...own, [DATA_OWNER]: 'ken' });
    await AsyncStorage.setItem('v3_user_ticket_list', '[]');
    answerWith(apiClient, () => undefined);
    await actions.loadStoredAuth();
    expect(await AsyncStorage.getItem('v3_user_ticket_list')).toBeNull();
    expect(await storage.getItemAsync(DATA_OWNER)).toBe('mei');
    expect(await storedKeys()).toEqual(expect.arrayContaining(Object.keys(own)));
  });

  test('keeps the tickets if it can’t be read whose they are', async () => {
    await store({ ...session(), [DATA_OWNER]: 'mei' });
    await AsyncStorage.setItem('v3_user_ticket_list', '[]');
    answerWith(apiClient, () => undefined);
    const { getItemAsync } = storage;
    const read = jest.spyOn(storage, 'getItemAsync').mockImplementation(async (key) => {
      if (key === DATA_OWNER) throw new Error('busy');
      return getItemAsync(key);
    });
    await actions.loadStoredAuth();
    read.mockRestore();
    expect(state.user).toEqual(mei);
    expect(await AsyncStorage.getItem('v3_user_ticket_list')).toBe('[]');
  });

  test('whichever read of the secure store fails, the next start finds the session', async () => {
    answerWith(apiClient, () => undefined);
    const { getItemAsync } = storage;
    let failing = 0;
    for (let reads = 0; reads >= failing;) {
      failing += 1;
      await store({ ...session(), [DATA_OWNER]: 'mei' });
      reads = 0;
      const read = jest.spyOn(storage, 'getItemAsync').mockImplementation(async (key) => {
        reads += 1;
        if (reads === failing) throw new Error('busy');
        return getItemAsync(key);
      });
      await actions.loadStoredAuth();
      read.mockRestore();
      await actions.loadStoredAuth();
      expect([failing, state.user?.id]).toEqual([failing, 'mei']);
    }
  });

  test('repeats the sign-out after a deletion until its clean-up has succeeded', async () => {
    await store({ ...session(), [DATA_OWNER]: 'mei', [FCM_TOKEN]: 'this-phone' });
    await markSignOutAsDue();
    await AsyncStorage.setItem('v3_user_ticket_list', '[]');
    answerWith(apiClient, () => ({ status: 401 }));
    jest.spyOn(AsyncStorage, 'getAllKeys').mockRejectedValueOnce(new Error('busy'));

    await actions.loadStoredAuth();
    expect(state).toEqual({ ...INITIAL_SESSION, isLoading: false });
    expect(await storedKeys()).toEqual([DATA_OWNER, SIGN_OUT_DUE, LANGUAGE]);

    await actions.loadStoredAuth();
    expect(await AsyncStorage.getItem('v3_user_ticket_list')).toBeNull();
    expect(await storedKeys()).toEqual([LANGUAGE]);
  });

  test.each([
    ['signed in', () => authService.login({ email: mei.email, password: '' })],
    ['set a new password', async () => actions.storeUser(await resetPassword(mei, ''))],
  ])(
    'a sign-out that failed doesn’t sign out a visitor who has %s since',
    async (_case, signIn) => {
      await store(session());
      await markSignOutAsDue();
      answerWith(apiClient, ({ url }) =>
        /login|password/.test(url) ? { body: { tokens: session(), user: mei } } : isValid,
      );
      await signIn();
      await actions.loadStoredAuth();
      expect(state.user).toMatchObject(mei);
    },
  );

  test('a back end that doesn’t answer hides neither the visitor nor the next one', async () => {
    await store(session(-9));
    let answer: (answer: FakeAnswer) => void = () => undefined;
    answerWith(apiClient, () => new Promise((resolve) => (answer = resolve)));
    const restore = actions.loadStoredAuth();
    while (state.isLoading) await new Promise((resolve) => setTimeout(resolve, 1));
    expect(state.user).toEqual(mei);

    await actions.continueAsGuest();
    answer(isValid);
    await restore;
    expect(state).toMatchObject({ user: null, isGuest: true, isLoading: false, error: null });
    expect(await storage.getItemAsync(ACCESS_TOKEN)).toBeNull();
  });
});

test('tells the visitor that the session has expired, even if a service notices it first', async () => {
  const { [REFRESH_TOKEN]: _none, ...rest } = session(-9);
  await store(rest);
  set({ user: mei });
  await expect(authService.isAuthenticated()).resolves.toBe(false);
  expect(state).toMatchObject({ user: null, error: EXPIRED.error });
});

describe('a sign-out', () => {
  test('clears what is left when one clean-up fails, and keeps what is the phone’s', async () => {
    await store({ ...session(), [PENDING_CLAIM_TOKEN]: 'a', [PENDING_COOKIE_CONSENT]: 'b' });
    await store({
      [DATA_OWNER]: 'mei',
      [LANGUAGE]: 'en',
      [FCM_TOKEN]: 'this-phone',
      [OPEN_CARD_PAYMENTS]: '{}',
      [OPEN_BOOTH_PAYMENTS]: '{}',
    });
    const bearer = await storage.getItemAsync(ACCESS_TOKEN);
    await AsyncStorage.multiSet([
      ['user_favorites', '[]'],
      [STORAGE_KEYS.LAST_LOGIN_IDENTIFIER, '{}'],
    ]);
    jest.spyOn(AsyncStorage, 'getAllKeys').mockRejectedValueOnce(new Error('busy'));
    const cleanUp = jest.fn(async () => undefined);
    stateRegistry.register('Test', cleanUp);
    queryClient.setQueryData(['tickets'], [{ owner: 'mei' }]);
    const sent = answerWith(apiClient, () => ({}));

    await actions.logout();
    expect(cleanUp).toHaveBeenCalledTimes(1);
    expect(queryClient.getQueryCache().getAll()).toEqual([]);
    expect(sent).toMatchObject([
      { url: '/api/notifications/push/unregister', bearer, body: { fcmToken: 'this-phone' } },
      { url: '/api/auth/logout' },
    ]);
    expect(await storedKeys()).toEqual([DATA_OWNER, SIGN_OUT_DUE, LANGUAGE]);
    expect(state).toEqual({ ...INITIAL_SESSION, isLoading: false });
    expect(losses()).toEqual([]);

    await actions.logout();
    expect(sent).toHaveLength(2);
    expect([...(await AsyncStorage.getAllKeys())].sort()).toEqual([
      STORAGE_KEYS.IS_FIRST_LAUNCH,
      STORAGE_KEYS.LAST_LOGIN_IDENTIFIER,
    ]);
  });

  test('renews an expired access token for its calls, and stores nothing of it', async () => {
    await store({ ...session(-9), [FCM_TOKEN]: 'this-phone' });
    const accessToken = makeToken(900);
    const refreshToken = makeRefreshToken();
    const sent = answerWith(apiClient, () => ({ body: { data: { accessToken, refreshToken } } }));
    await actions.logout();
    expect(sent).toMatchObject([
      { url: '/api/auth/refresh' },
      {
        url: '/api/notifications/push/unregister',
        bearer: accessToken,
        body: { fcmToken: 'this-phone' },
      },
      { url: '/api/auth/logout', body: { refreshToken } },
    ]);
    expect(await storedKeys()).toEqual([]);
  });

  test.each<[string, FakeAnswer | Promise<never>]>([
    ['refuses to unregister the phone', { status: 401 }],
    ['is silent', new Promise(() => undefined)],
  ])('ends the messages even if the back end %s', async (_case, answer) => {
    await store({ ...session(-9), [FCM_TOKEN]: 'this-phone' });
    jest.spyOn(push, 'isConfigured').mockReturnValue(true);
    const deleteToken = jest.spyOn(push, 'deleteToken').mockClear();
    answerWith(apiClient, () => answer);
    jest.useFakeTimers();
    const signOut = actions.logout();
    await jest.advanceTimersByTimeAsync(10_100);
    jest.useRealTimers();
    await signOut;
    expect(deleteToken).toHaveBeenCalledTimes(1);
  });

  test('clears the rest even if the push token can’t be deleted', async () => {
    await store({ ...session(), [FCM_TOKEN]: 'this-phone' });
    answerWith(apiClient, () => ({ status: 500 }));
    jest.spyOn(pushNotificationService, 'forgetToken').mockRejectedValueOnce(new Error('busy'));
    const cleanUp = jest.fn(async () => undefined);
    stateRegistry.register('Test', cleanUp);
    await actions.logout();
    expect(cleanUp).toHaveBeenCalledTimes(1);
  });

  test.each(['/api/auth/refresh', '/api/auth/logout', 'the content caches'])(
    'that waits for %s leaves a visitor alone who signs in meanwhile',
    async (slowStep) => {
      await store(session(-9));
      const signInMeanwhile = async (step: string) => {
        if (step !== slowStep) return;
        await authService.login({ email: mei.email, password: '' });
        await store({ [FCM_TOKEN]: 'this-phone', [OPEN_CARD_PAYMENTS]: '{}' });
        await AsyncStorage.setItem('v3_user_ticket_list', '[]');
        queryClient.setQueryData(['tickets'], []);
        sent.length = 0;
      };
      jest
        .spyOn(sanityService, 'clearAllCaches')
        .mockReset()
        .mockImplementationOnce(() => signInMeanwhile('the content caches'));
      const sent = answerWith(apiClient, async ({ url }) => {
        await signInMeanwhile(url);
        return { body: { tokens: { access_token: makeToken(900) }, accessToken: '1', user: mei } };
      });
      await actions.logout();
      expect(await storage.getItemAsync(DATA_OWNER)).toBe('mei');
      expect(await storage.getItemAsync(ACCESS_TOKEN)).not.toBeNull();
      expect(await storage.getItemAsync(FCM_TOKEN)).toBe('this-phone');
      expect(await storage.getItemAsync(OPEN_CARD_PAYMENTS)).toBe('{}');
      expect(await AsyncStorage.getItem('v3_user_ticket_list')).toBe('[]');
      expect(queryClient.getQueryData(['tickets'])).toEqual([]);
      expect(sent.filter(({ url }) => url.includes('push'))).toEqual([]);
    },
  );

  test('waits five seconds for each call, and is repeated at the next start if it is cut short', async () => {
    await store(session());
    answerWith(apiClient, () => new Promise(() => undefined));
    jest.useFakeTimers();
    const signOut = actions.logout();
    await jest.advanceTimersByTimeAsync(9900);
    expect(state).toMatchObject({ user: null, isLoading: true });
    expect(await storedKeys()).toEqual([SIGN_OUT_DUE]);
    await jest.advanceTimersByTimeAsync(200);
    jest.useRealTimers();
    await signOut;
    expect(state.isLoading).toBe(false);
    expect(await storedKeys()).toEqual([]);
  });
});

test('a deactivated account shows its notice, and the screen gets the status', async () => {
  const code = 'USER_ACCOUNT_INACTIVE';
  answerWith(apiClient, () => ({ status: 403, body: { error: { code, message: 'Off' } } }));
  await expect(actions.requestMagicLink({ email: mei.email })).rejects.toMatchObject({
    status: 403,
    message: expect.stringContaining('inactivated'),
  });
  expect(state).toMatchObject({
    isInactiveAccountShown: true,
    error: expect.stringContaining('inactivated'),
  });
});

test('a failed sign-in sets the error, a successful one the user', async () => {
  answerWith(apiClient, () => ({ status: 401, body: { error: 'Wrong password' } }));
  await expect(actions.login('a', 'b')).rejects.toThrow('Wrong password');
  expect(state).toMatchObject({ isLoading: false, error: 'Wrong password', user: null });
  answerWith(apiClient, ({ url }) =>
    url.includes('login') ? { body: { tokens: { access_token: makeToken(900) }, user: mei } } : {},
  );
  const { setItemAsync } = storage;
  jest
    .spyOn(storage, 'setItemAsync')
    .mockImplementationOnce(setItemAsync)
    .mockRejectedValueOnce(new Error('The store is full'));
  set({ user: { id: 'ken', email: '' } });
  await expect(actions.login('a', 'b')).rejects.toThrow();
  expect(state).toMatchObject({ isLoading: false, error: 'The store is full', user: null });
  expect(await storage.getItemAsync(ACCESS_TOKEN)).toBeNull();
  await actions.login('a', 'b');
  expect(state).toMatchObject({ isLoading: false, error: null, user: mei });
});

test('a stored token that can’t be read keeps nobody from signing in', async () => {
  answerWith(apiClient, () => ({ body: { tokens: session(), user: mei } }));
  jest.spyOn(storage, 'getItemAsync').mockRejectedValueOnce(new Error('damaged'));
  await actions.login('a', 'b');
  expect(state.user).toEqual(mei);
});

test('whoever leaves a sign-up for another account keeps the claim that waits', async () => {
  await store({ ...session(), [DATA_OWNER]: 'ken', [PENDING_CLAIM_TOKEN]: 'a' });
  answerWith(apiClient, () => ({ body: { tokens: session(), user: mei } }));
  await actions.leaveSignUp();
  expect(await storedKeys()).toEqual([DATA_OWNER, PENDING_CLAIM_TOKEN]);
  await actions.login('a', 'b');
  expect(await storedKeys()).toContain(PENDING_CLAIM_TOKEN);
});

test('a push token that could not be deleted without a network is deleted later', async () => {
  await store({ ...session(), [FCM_TOKEN]: 'this-phone' });
  jest.spyOn(push, 'isConfigured').mockReturnValue(true);
  const deleteToken = jest.spyOn(push, 'deleteToken').mockReset();
  deleteToken.mockRejectedValueOnce(new Error('no network')).mockResolvedValue();
  answerWith(apiClient, () => undefined);
  await actions.logout();
  for (let start = 0; start < 2; start += 1) await pushNotificationService.deleteFormerToken();
  expect(deleteToken).toHaveBeenCalledTimes(2);
});
