/*
 * Checks how CMS links are cleaned and opened, and which names lead to a legal screen. Spies stand
 * in for `Linking` and the console, and each test sets its own, since they are removed after every
 * test.
 */
import { Linking } from 'react-native';

import { normalizeLegalHref, openAppLegalScreen, openLegalHref } from './legalLinks';

afterEach(() => {
  jest.restoreAllMocks();
  jest.clearAllMocks();
});

test.each([
  [' captain@pier.example ', 'mailto:captain@pier.example'],
  [' https://pier.example/@captain ', 'https://pier.example/@captain'],
  ['captain@pier', 'captain@pier'],
  ['  ', null],
  [undefined, null],
])('the link of %j is %j', (href, link) => {
  expect(normalizeLegalHref(href)).toBe(link);
});

test.each([
  ['can be opened', () => Promise.resolve(true)],
  ['is said to have no app', () => Promise.resolve(false)],
  ['the phone fails to judge', () => Promise.reject(new Error('no answer'))],
])('a link that %s is opened once', async (_, canOpen) => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(Linking, 'canOpenURL').mockImplementation(canOpen);
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  // An answer of false or a rejection falls through to the second `openURL`; after true the
  // function returns before it.
  await openLegalHref('https://pier.example');
  expect(open).toHaveBeenCalledTimes(1);
});

test('a link that cannot be opened is tried again, then given up without a failure', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const open = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('no app'));
  await expect(openLegalHref('pier:1')).resolves.toBeUndefined();
  // The first failure is only warned about and the second goes to `logError`, so the promise still
  // resolves.
  expect(open).toHaveBeenCalledTimes(2);
});

test('a CMS text can open the app’s legal screens, and nothing else', () => {
  const navigate = jest.fn();
  // Neither an unknown name nor null finds an entry, so both return before `navigate`.
  for (const screen of ['termsTavoTokens', 'coralmereETickets', 'elsewhere', null]) {
    openAppLegalScreen({ navigate }, screen);
  }
  expect(navigate.mock.calls).toEqual([
    ['TermsConditions', { documentType: 'tavoTokens' }],
    ['CoralmereETickets', undefined],
  ]);
});
