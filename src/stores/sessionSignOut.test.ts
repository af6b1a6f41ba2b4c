import AsyncStorage from '@react-native-async-storage/async-storage';

import { STORAGE_KEYS } from '../config/storageKeys';
import { push } from '../platform/push';
import { storage } from '../platform/storage';
import { apiClient } from '../services/api/apiClient';
import { decodeJWT } from '../services/api/tokens';
import { pushNotificationService } from '../services/push/pushNotificationService';
import { authService } from '../services/session/authService';
import { stateRegistry } from '../services/session/stateRegistry';
import { answerWith, makeRefreshToken, makeToken } from '../testing/fakeBackEnd';
import { asRecord } from '../utils/record';
import { createSessionActions } from './sessionActions';
import { INITIAL_SESSION, type SessionState } from './sessionState';

/**
 * Android can end the app at any moment of a sign-out, and any single step can fail. Here it happens
 * at each step in turn. What counts is what the next start leaves of the visitor.
 */

let isOnline = true;
/** The steps that succeed before the trouble begins. */
let stepsLeft = Infinity;
/** Whether only one step fails. Otherwise the app has ended, and nothing more takes effect. */
let isOneFailure = false;

function takeStep() {
  stepsLeft -= 1;
  if (isOneFailure ? stepsLeft === -1 : stepsLeft < 0) throw new Error('Not carried out');
}

/** Makes each call of these methods a step. */
function countSteps(owner: object, names: string[]) {
  const methods = owner as Record<string, (...args: unknown[]) => Promise<unknown>>;
  for (const name of names) {
    const method = methods[name];
    methods[name] = async (...args) => {
      takeStep();
      return method?.(...args);
    };
  }
}

/** The push provider has one token for the phone, and replaces a deleted one. */
let deletedTokens = 0;
const pushToken = () => `token-${deletedTokens}`;
Object.assign(push, {
  isConfigured: () => true,
  getPermission: async () => 'granted',
  getToken: async () => pushToken(),
  async deleteToken() {
    if (!isOnline) throw new Error('No network');
    deletedTokens += 1;
  },
});

/** Whose messages the back end sends to which token. */
const receivers = new Map<unknown, unknown>();
const tokensOf = (sub: string) => ({
  access_token: makeToken(3600, { sub }),
  refresh_token: makeRefreshToken(),
});
answerWith(apiClient, async ({ url, bearer = '', body }) => {
  if (!isOnline) return undefined;
  takeStep();
  const { fcmToken } = asRecord(body);
  const visitor = decodeJWT(bearer)?.sub;
  if (url.endsWith('/unregister')) receivers.delete(fcmToken);
  if (url.endsWith('/register')) receivers.set(fcmToken, visitor);
  return url.includes('login') ? { body: { tokens: tokensOf('ken'), user: { id: 'ken' } } } : {};
});

let hasSelfie = true;
stateRegistry.register('SelfieCache', async () => {
  if (stepsLeft >= 0 || isOneFailure) hasSelfie = false;
});

countSteps(push, ['getToken', 'deleteToken']);
countSteps(storage, ['getItemAsync', 'setItemAsync', 'deleteItemAsync']);
countSteps(AsyncStorage, ['getItem', 'setItem', 'getAllKeys', 'multiRemove']);

const SECURE_KEYS = [
  ...Object.values(STORAGE_KEYS),
  'v3_cached_tickets_index',
  'v3_ticket_payload_7',
];
const PHONES_OWN = ['auth_schema_version', 'is_first_launch', 'last_login_identifier'];

async function whatIsLeft() {
  const values = await Promise.all(SECURE_KEYS.map((key) => storage.getItemAsync(key)));
  const plain = (await AsyncStorage.getAllKeys()).filter((key) => !key.startsWith('app_'));
  return {
    secure: SECURE_KEYS.filter((_key, index) => values[index] !== null),
    plain: [...plain].sort(),
    hasSelfie,
    receiver: receivers.get(pushToken()),
  };
}

async function signInMei() {
  for (const key of SECURE_KEYS) await storage.deleteItemAsync(key);
  const { access_token, refresh_token } = tokensOf('mei');
  const entries = {
    access_token,
    refresh_token,
    user_data: '{"id":"mei"}',
    data_owner: 'mei',
    fcm_token: pushToken(),
    open_card_payments: '{}',
    open_booth_payments: '{}',
    pending_claim_token: '0aF9',
    pending_cookie_consent: '{}',
    v3_cached_tickets_index: '["7"]',
    v3_ticket_payload_7: '{}',
  };
  for (const [key, value] of Object.entries(entries)) await storage.setItemAsync(key, value);
  await AsyncStorage.clear();
  const plain = [...PHONES_OWN, 'v3_user_ticket_list', '@user_cookie_consent', 'user_favorites'];
  for (const key of plain) await AsyncStorage.setItem(key, '2');
  hasSelfie = true;
  receivers.set(pushToken(), 'mei');
}

async function startApp(): Promise<SessionState> {
  let state = INITIAL_SESSION;
  const actions = createSessionActions((changes) => (state = { ...state, ...changes }));
  const deletion = pushNotificationService.deleteFormerToken();
  await actions.loadStoredAuth();
  if (state.user) await pushNotificationService.syncPushToken();
  await deletion;
  return state;
}

/** Signs in as somebody else, who also has a payment on its way. */
async function signInKen() {
  await authService.login({ email: 'ken@festival.example', password: '' });
  await pushNotificationService.reconnectAfterLogin(true);
  await storage.setItemAsync(STORAGE_KEYS.OPEN_CARD_PAYMENTS, '{}');
}

async function withTroubleAfter(steps: number, work: () => Promise<unknown>): Promise<boolean> {
  stepsLeft = steps;
  await work();
  const hadTrouble = stepsLeft < 0;
  stepsLeft = Infinity;
  return hadTrouble;
}

beforeEach(() => {
  for (const method of ['log', 'warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
});

test.each([
  ['the app is ended', {}],
  ['the app is ended without a network', { isOffline: true }],
  ['the app is ended, and again at the next start', { isEndedTwice: true }],
  ['a step fails', { isFailure: true }],
  ['a step fails without a network', { isFailure: true, isOffline: true }],
])('nothing is left of a visitor if %s', async (_case, trouble) => {
  const {
    isOffline = false,
    isEndedTwice = false,
    isFailure = false,
  } = trouble as {
    [name: string]: boolean;
  };
  isOneFailure = isFailure;
  const { logout } = createSessionActions(() => undefined);
  // Until the first step has recorded that the sign-out is due, the visitor stays signed in.
  let steps = 1;
  for (let hadTrouble = true; hadTrouble; steps += 1) {
    await signInMei();
    isOnline = !isOffline;
    hadTrouble = await withTroubleAfter(steps, logout);
    if (isEndedTwice) await withTroubleAfter(steps, startApp);
    if (isOffline) {
      // Later starts only try to delete the push token.
      await startApp();
      expect([steps, await storage.getItemAsync(STORAGE_KEYS.SIGN_OUT_DUE)]).toEqual([steps, null]);
    }
    isOnline = true;

    expect([steps, (await startApp()).user]).toEqual([steps, null]);
    const left = { secure: ['language'], plain: PHONES_OWN, hasSelfie: false, receiver: undefined };
    expect([steps, await whatIsLeft()]).toEqual([steps, left]);

    await signInKen();
    expect([steps, (await startApp()).user?.id]).toEqual([steps, 'ken']);
    expect([steps, await whatIsLeft()]).toMatchObject([
      steps,
      { secure: expect.arrayContaining(['fcm_token', 'open_card_payments']), receiver: 'ken' },
    ]);
  }
  expect(steps).toBeGreaterThan(25);
});
