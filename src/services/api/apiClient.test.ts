import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import {
  answerWith,
  type FakeAnswer,
  makeRefreshToken,
  makeToken,
  type SentRequest,
} from '../../testing/fakeBackEnd';
import { SESSION_KEYS, startNewSession } from '../session/storedSession';
import { ApiClient } from './apiClient';

const { ACCESS_TOKEN, REFRESH_TOKEN, USER_DATA } = STORAGE_KEYS;

let client: ApiClient;
let onExpired: jest.Mock;
let sent: SentRequest[];

const stored = (key: string) => storage.getItemAsync(key);
const isRefresh = ({ url }: SentRequest) => url === '/api/auth/refresh';
const sentTo = (url: string) => sent.filter((request) => request.url === url);
const refreshes = () => sent.filter(isRefresh);

/** Stores a session on the phone, and gives a fake back end that accepts its tokens. */
async function signIn(secondsLeft: number) {
  const accessToken = makeToken(secondsLeft);
  const refreshToken = makeRefreshToken();
  startNewSession();
  await storage.setItemAsync(ACCESS_TOKEN, accessToken);
  await storage.setItemAsync(REFRESH_TOKEN, refreshToken);
  await storage.setItemAsync(USER_DATA, '{"id":"mei"}');
  return { accessToken, refreshToken };
}

/** Accepts each refresh token only once, and only the newest access token. */
function strictBackEnd(known: { accessToken: string; refreshToken: string }) {
  return ({ url, bearer, body }: SentRequest): FakeAnswer => {
    if (url !== '/api/auth/refresh') {
      return bearer === known.accessToken ? { body: { url } } : { status: 401 };
    }
    if ((body as { refreshToken: string }).refreshToken !== known.refreshToken) {
      return { status: 401 };
    }
    known.accessToken = makeToken(3600);
    known.refreshToken = makeRefreshToken();
    return { body: { data: { ...known } } };
  };
}

const tenRequests = () =>
  Array.from({ length: 10 }, (_, index) => client.get(`/api/thing/${index}`));

beforeEach(async () => {
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
  for (const key of SESSION_KEYS) await storage.deleteItemAsync(key);
  client = new ApiClient();
  onExpired = jest.fn();
  client.setSessionExpiredCallback(onExpired);
});

test.each([
  ['is about to expire', 200, 0],
  ['is refused', 3600, 10],
])('ten requests with a token that %s cause one refresh', async (_case, secondsLeft, refused) => {
  const known = await signIn(secondsLeft);
  const first = known.accessToken;
  sent = answerWith(client, strictBackEnd(known));
  if (refused > 0) known.accessToken = makeToken(3600);

  await expect(Promise.all(tenRequests())).resolves.toHaveLength(10);

  expect(refreshes()).toHaveLength(1);
  expect(sent.filter(({ bearer }) => bearer === first)).toHaveLength(refused);
  expect(sent.filter(({ bearer }) => bearer === known.accessToken)).toHaveLength(10);
  expect([await stored(ACCESS_TOKEN), await stored(REFRESH_TOKEN)]).toEqual([
    known.accessToken,
    known.refreshToken,
  ]);
});

test.each<[string, FakeAnswer]>([
  ['400', { status: 400 }],
  ['401', { status: 401 }],
  ['403', { status: 403 }],
  ['success false', { body: { success: false, accessToken: 'odd' } }],
])('a refresh refused with %s ends the session, once', async (_case, refusal) => {
  await signIn(3600);
  sent = answerWith(client, (request) => (isRefresh(request) ? refusal : { status: 401 }));

  const outcomes = await Promise.allSettled(tenRequests());

  expect(outcomes.every(({ status }) => status === 'rejected')).toBe(true);
  // The request that started the refresh fails with its own 401, the others with the error of the
  // refresh.
  expect(outcomes[0]).toMatchObject({ reason: { config: { url: '/api/thing/0' } } });
  expect(outcomes[1]).not.toMatchObject({ reason: { config: { url: '/api/thing/1' } } });
  expect(refreshes()).toHaveLength(1);
  expect(onExpired).toHaveBeenCalledTimes(1);
  for (const key of SESSION_KEYS) expect(await stored(key)).toBeNull();
});

test.each<[string, FakeAnswer]>([
  ['nothing', undefined],
  ['429', { status: 429 }],
  ['503', { status: 503 }],
  ['no token', { body: { success: true } }],
])('a refresh answered with %s leaves the visitor signed in', async (_case, answer) => {
  const known = await signIn(3600);
  sent = answerWith(client, (request) => (isRefresh(request) ? answer : { status: 401 }));

  await expect(client.get('/api/thing')).rejects.toMatchObject({ response: { status: 401 } });
  expect(onExpired).not.toHaveBeenCalled();
  expect(await stored(USER_DATA)).not.toBeNull();

  known.accessToken = makeToken(3600);
  answerWith(client, strictBackEnd(known));
  await expect(client.get('/api/thing')).resolves.toEqual({ url: '/api/thing' });
});

test('a refused token that was replaced meanwhile needs no refresh', async () => {
  const { accessToken } = await signIn(3600);
  const newer = makeToken(3600);
  sent = answerWith(client, async ({ bearer }) => {
    if (bearer === newer) return {};
    await storage.setItemAsync(ACCESS_TOKEN, newer);
    return { status: 401 };
  });
  await client.post('/api/thing', { a: 1 });
  expect(sent.map(({ bearer, body }) => [bearer, body])).toEqual([
    [accessToken, { a: 1 }],
    [newer, { a: 1 }],
  ]);
});

test('a refusal of a refresh token that was replaced meanwhile ends nothing', async () => {
  const known = await signIn(3600);
  const answerStrictly = strictBackEnd(known);
  sent = answerWith(client, async (request) => {
    if (isRefresh(request) && refreshes().length === 1) {
      known.accessToken = makeToken(3600);
      known.refreshToken = makeRefreshToken();
      await storage.setItemAsync(ACCESS_TOKEN, known.accessToken);
      await storage.setItemAsync(REFRESH_TOKEN, known.refreshToken);
      return { status: 401 };
    }
    return answerStrictly(request);
  });
  known.accessToken = 'of a new password';
  await expect(client.get('/api/thing')).resolves.toEqual({ url: '/api/thing' });
  expect(onExpired).not.toHaveBeenCalled();
});

test('a request that is refused again after its replay fails, and ends nothing', async () => {
  await signIn(3600);
  sent = answerWith(client, (request) =>
    isRefresh(request) ? { body: { access_token: makeToken(3600) } } : { status: 401 },
  );
  await expect(client.get('/api/thing')).rejects.toMatchObject({ response: { status: 401 } });
  expect([sentTo('/api/thing').length, refreshes().length]).toEqual([2, 1]);
  expect(onExpired).not.toHaveBeenCalled();
});

test('nothing of a former visitor reaches the next one', async () => {
  await signIn(3600);
  let next = { accessToken: '', refreshToken: '' };
  sent = answerWith(client, async (request) => {
    if (!isRefresh(request)) return { status: 401 };
    next = await signIn(3600);
    return { body: { access_token: makeToken(3600), refresh_token: makeRefreshToken() } };
  });

  await expect(client.post('/api/pay')).rejects.toMatchObject({ response: { status: 401 } });

  expect(sentTo('/api/pay')).toHaveLength(1);
  expect(await stored(ACCESS_TOKEN)).toBe(next.accessToken);
  expect(await stored(REFRESH_TOKEN)).toBe(next.refreshToken);
  expect(onExpired).not.toHaveBeenCalled();
});

test('a request that waited for its token until another visitor came is not sent', async () => {
  await signIn(10);
  sent = answerWith(client, async () => {
    await signIn(3600);
    return undefined;
  });
  await expect(client.post('/api/pay')).rejects.toThrow('The session has ended');
  expect(sentTo('/api/pay')).toHaveLength(0);
});

test('a session check that is late does not use up the refresh token of the next visitor', async () => {
  await signIn(10);
  let next = { accessToken: '', refreshToken: '' };
  sent = answerWith(client, async () => {
    next = await signIn(3600);
    return undefined;
  });
  await expect(client.checkSession()).rejects.toThrow('The session has ended');
  expect(sent.map(({ body }) => body)).not.toContainEqual({ refreshToken: next.refreshToken });
});

test('a new visitor does not wait for the refresh of the former one', async () => {
  await signIn(10);
  let release: (answer: FakeAnswer) => void = () => undefined;
  const hanging = new Promise<FakeAnswer>((resolve) => (release = resolve));
  sent = answerWith(client, () => hanging);
  const former = client.get('/api/thing').catch(() => 'dropped');

  sent = answerWith(client, strictBackEnd(await signIn(10)));
  await expect(client.get('/api/thing')).resolves.toEqual({ url: '/api/thing' });
  release({ status: 401 });
  await expect(former).resolves.toBe('dropped');
  expect(onExpired).not.toHaveBeenCalled();
});

test('a bearer of the caller is sent as it is, and replaced only by one of the same person', async () => {
  const known = await signIn(10);
  sent = answerWith(client, strictBackEnd(known));
  const sendAs = (bearer: string) =>
    client.get('/api/thing', { headers: { Authorization: `Bearer ${bearer}` } });

  await expect(sendAs(makeToken(10, { sub: 'someone else' }))).rejects.toMatchObject({
    response: { status: 401 },
  });
  expect(sent).toHaveLength(1);
  await expect(sendAs(makeToken(10))).resolves.toBeDefined();
});

test('a 401 on a public path says nothing about the session', async () => {
  await signIn(10);
  sent = answerWith(client, () => ({ status: 401, body: { code: 'WRONG_PASSWORD' } }));
  await expect(client.post('/api/auth/login/email?from=app')).rejects.toBeDefined();
  expect(sent).toMatchObject([{ bearer: undefined }]);
  expect(await stored(ACCESS_TOKEN)).not.toBeNull();
});

test.each([
  ['with a token of its own ends the session', true, 1],
  ['without any token ends nothing', false, 0],
])('a 401 %s when no refresh token is stored', async (_case, hasToken, reports) => {
  await signIn(3600);
  await storage.deleteItemAsync(REFRESH_TOKEN);
  if (!hasToken) await storage.deleteItemAsync(ACCESS_TOKEN);
  sent = answerWith(client, () => ({ status: 401 }));
  await expect(client.get('/api/thing')).rejects.toMatchObject({ response: { status: 401 } });
  expect(onExpired).toHaveBeenCalledTimes(reports);
  expect((await stored(USER_DATA)) === null).toBe(hasToken);
});

test('a failing store cannot hide a lost session', async () => {
  await signIn(3600);
  sent = answerWith(client, () => ({ status: 401 }));
  jest.spyOn(storage, 'deleteItemAsync').mockRejectedValueOnce(new Error('locked'));
  await expect(client.get('/api/thing')).rejects.toMatchObject({ response: { status: 401 } });
  expect(onExpired).toHaveBeenCalledTimes(1);
  expect(await stored(REFRESH_TOKEN)).toBeNull();
});

test('an error carries the code of whoever made it: the back end, or a dead network', async () => {
  answerWith(client, () => ({ status: 409, body: { code: 'SOLD_OUT' } }));
  const refused = await client.get('/api/thing').catch((error: unknown) => error);
  expect(refused).not.toHaveProperty('code');
  answerWith(client, () => undefined);
  await expect(client.get('/api/thing')).rejects.toMatchObject({ code: 'ERR_NETWORK' });
});

describe('on the return to the foreground', () => {
  test.each([
    ['a good token stays when the refresh is refused', 100, { status: 401 }, 0],
    ['an expired token ends with the refusal', -5, { status: 401 }, 1],
    ['an expired token stays without a network', -5, undefined, 0],
  ])('%s', async (_case, secondsLeft, answer, reports) => {
    await signIn(secondsLeft);
    sent = answerWith(client, () => answer);
    await client.refreshTokensIfNeeded();
    expect(refreshes()).toHaveLength(1);
    expect(onExpired).toHaveBeenCalledTimes(reports);
    expect((await stored(ACCESS_TOKEN)) === null).toBe(reports === 1);
  });

  test('a token with time left is not refreshed', async () => {
    await signIn(400);
    sent = answerWith(client, () => undefined);
    await client.refreshTokensIfNeeded();
    expect(sent).toHaveLength(0);
  });
});

test('a request refused during a session check waits for the tokens that the check brings', async () => {
  const known = await signIn(-5);
  const answerStrictly = strictBackEnd(known);
  let other: Promise<unknown> | undefined;
  sent = answerWith(client, async (request) => {
    if (request.url !== '/api/auth/session') return answerStrictly(request);
    if ((request.body as { refreshToken: string }).refreshToken !== known.refreshToken) {
      return { status: 401 };
    }
    known.accessToken = makeToken(3600);
    known.refreshToken = makeRefreshToken();
    other = client.get('/api/thing');
    await new Promise((resolve) => setTimeout(resolve, 5));
    return { body: { valid: true, user: { id: 'mei' }, ...known } };
  });

  await expect(client.checkSession()).resolves.toMatchObject({ valid: true });
  await expect(other).resolves.toEqual({ url: '/api/thing' });
  expect([sentTo('/api/thing').length, refreshes().length]).toEqual([2, 1]);
  expect(await stored(REFRESH_TOKEN)).toBe(known.refreshToken);
});

test('a 401 during a session check that fails gets a refresh of its own', async () => {
  const known = await signIn(3600);
  const backEnd = strictBackEnd({ ...known, accessToken: 'revoked' });
  sent = answerWith(client, async (request) => {
    if (request.url !== '/api/auth/session') return backEnd(request);
    await new Promise((resolve) => setTimeout(resolve, 50));
    return { status: 502 };
  });
  const check = client.checkSession().catch(() => 'failed');
  expect(await client.get('/api/thing')).toEqual({ url: '/api/thing' });
  expect(await check).toBe('failed');
});

test('a guest’s 401 is no failed refresh', async () => {
  jest.mocked(console.error).mockClear();
  answerWith(client, () => ({ status: 401 }));
  await expect(client.get('/api/thing')).rejects.toMatchObject({ response: { status: 401 } });
  expect(console.error).not.toHaveBeenCalled();
});
