/*
 * Checks the expiry rules of tokens against a fixed clock, and the decoding of their claims.
 * Malformed tokens go through the same checks as real ones.
 */
import { makeToken } from '../../testing/fakeBackEnd';
import { decodeJWT, getTokenExpiryInfo, isTokenNotYetValid, shouldRefreshToken } from './tokens';

beforeEach(() => {
  jest.useFakeTimers({ now: 1_800_000_000_000 });
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
});

// The limit itself counts as due: 300 <= 300 is true, 301 <= 300 isn't. Tokens without a readable
// expiry count as expired, so they are due too.
test.each([
  ['301 s left', makeToken, 301, { isExpired: false, isDue: false }],
  ['300 s left', makeToken, 300, { isExpired: false, isDue: true }],
  ['no time left', makeToken, 0, { isExpired: true, isDue: true }],
  ['no expiry', () => makeToken(900, { exp: 0 }), 0, { isExpired: true, isDue: true }],
  ['two parts', () => 'a.b', 0, { isExpired: true, isDue: true }],
  ['no claims', () => 'a.%%%.b', 0, { isExpired: true, isDue: true }],
])('a token with %s', (_case, make, secondsLeft, expected) => {
  const token = make(secondsLeft);
  const isDue = shouldRefreshToken(token);
  expect({ isExpired: getTokenExpiryInfo(token).isExpired, isDue }).toEqual(expected);
  expect(isTokenNotYetValid(token)).toBe(false);
});

test('names in a token keep their characters', () => {
  // The last character's bytes also put a "_" into the encoded text, which has to become "/"
  // before `atob` accepts it.
  const claims = Buffer.from('{"given_name":"詠詩 ÿ"}').toString('base64url');
  expect(decodeJWT(`a.${claims}.b`)).toEqual({ given_name: '詠詩 ÿ' });
});
