/*
 * Checks how a language choice travels between the app, the phone's store and the account. The
 * helpers read and write the same storage keys as the service, and a spy on `apiClient.patch`
 * stands in for the back end. Each test starts in English as a guest; the tests after a sign-in
 * add a session, a token and a stored user.
 */
import { STORAGE_KEYS } from '../../config/storageKeys';
import { i18n } from '../../i18n/i18n';
import { storage } from '../../platform/storage';
import { apiClient } from '../api/apiClient';
import { startNewSession } from '../session/storedSession';
import { languageService } from './languageService';

const patch = jest.spyOn(apiClient, 'patch');
/**
 * `reconcileAfterAuth` doesn't wait for the back end. A timer fires only after the promise
 * callbacks that are due, so the queued request has run by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const storedChoice = () => storage.getItemAsync(STORAGE_KEYS.LANGUAGE);
const storedUser = async () =>
  JSON.parse((await storage.getItemAsync(STORAGE_KEYS.USER_DATA)) ?? 'null') as unknown;
const sentLanguages = () =>
  patch.mock.calls.map(([, body]) => (body as { language: string }).language);

/**
 * Without the token the service sends nothing. The stored preference differs from the app's `en`,
 * so that an update of it can be seen.
 */
async function signIn() {
  startNewSession();
  await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, 'token');
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"7","languagePreference":"zh-Hans"}');
}

beforeEach(async () => {
  patch.mockReset().mockResolvedValue({ success: true });
  for (const key of ['LANGUAGE', 'ACCESS_TOKEN', 'USER_DATA'] as const) {
    await storage.deleteItemAsync(STORAGE_KEYS[key]);
  }
  await i18n.changeLanguage('en');
});

// `fr` isn't supported, so it counts as no choice, and the current `en` is stored over it.
test.each([
  ['zh-Hant', 'zh-Hant'],
  ['fr', 'en'],
  [null, 'en'],
])('a start with the stored choice %s shows and keeps %s', async (stored, shown) => {
  if (stored !== null) await storage.setItemAsync(STORAGE_KEYS.LANGUAGE, stored);
  await languageService.initializeLanguage();
  expect(i18n.language).toBe(shown);
  expect(await storedChoice()).toBe(shown);
});

test('a start at which the store fails leaves the choice alone', async () => {
  await storage.setItemAsync(STORAGE_KEYS.LANGUAGE, 'zh-Hant');
  jest.spyOn(console, 'error').mockImplementationOnce(() => undefined);
  // Only the first read fails, so the check at the end can still read the store.
  jest.spyOn(storage, 'getItemAsync').mockRejectedValueOnce(new Error('locked'));
  await languageService.initializeLanguage();
  expect(await storedChoice()).toBe('zh-Hant');
});

test('a guest changes the language without the back end', async () => {
  await languageService.changeLanguageAndSync('zh-Hans');
  expect([i18n.language, await storedChoice()]).toEqual(['zh-Hans', 'zh-Hans']);
  expect(patch).not.toHaveBeenCalled();
});

test('of two quick taps the last one wins everywhere', async () => {
  await signIn();
  await Promise.all([
    languageService.changeLanguageAndSync('zh-Hant'),
    languageService.changeLanguageAndSync('en'),
  ]);
  expect([i18n.language, await storedChoice()]).toEqual(['en', 'en']);
  // Whether the first tap is sent depends on whether the second one has switched the language
  // before that request's turn. Only the last request is certain.
  expect(sentLanguages().at(-1)).toBe('en');
  expect(await storedUser()).toEqual({ id: '7', languagePreference: 'en' });
});

describe('after a sign-in', () => {
  beforeEach(signIn);

  test('the account gets the language of the app', async () => {
    await languageService.reconcileAfterAuth('zh-Hans');
    await settle();
    expect(i18n.language).toBe('en');
    expect(sentLanguages()).toEqual(['en']);
    expect(await storedUser()).toEqual({ id: '7', languagePreference: 'en' });
  });

  test('nothing is sent when both agree', async () => {
    await languageService.reconcileAfterAuth('en');
    await settle();
    expect(patch).not.toHaveBeenCalled();
  });

  test('a slow back end delays nothing, and its late answer changes no other session', async () => {
    let answer: (body: unknown) => void = () => undefined;
    patch.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    await storage.setItemAsync(STORAGE_KEYS.LANGUAGE, 'zh-Hant');
    await languageService.reconcileAfterAuth(undefined);
    expect(i18n.language).toBe('zh-Hant');

    // Lets the request start first. If the session changed earlier, the service would drop the
    // request, and there would be no late answer to test.
    await settle();
    await signIn();
    answer({ success: true });
    await settle();
    expect(await storedUser()).toEqual({ id: '7', languagePreference: 'zh-Hans' });
  });

  test('a refused choice is not noted in the stored user', async () => {
    jest.spyOn(console, 'warn').mockImplementationOnce(() => undefined);
    patch.mockResolvedValue({ success: false });
    await languageService.syncLanguageWithBackend('en');
    expect(await storedUser()).toEqual({ id: '7', languagePreference: 'zh-Hans' });
  });
});
