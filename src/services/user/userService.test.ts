/*
 * Checks how the user service, and the vote and photo services, turn the answers of a faked back
 * end into results or errors. Reads are tested for what they unwrap and fall back to, writes for
 * which answers count as success.
 */
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { EMPTY_PREFERENCES } from '../onboarding/preferences';
import { selfieService } from '../onboarding/selfieService';
import { votingService } from '../wallet/votingService';
import { userService } from './userService';

// `getUserById` takes the inner `data` if there is one and the outer one otherwise, so both shapes
// give the same details.
test.each<[string, () => Promise<unknown>, FakeAnswer, unknown]>([
  [
    'details',
    () => userService.getUserById('a/b'),
    { body: { data: { data: { email: 'x' } } } },
    { email: 'x' },
  ],
  [
    'details nested less',
    () => userService.getUserById('a/b'),
    { body: { data: { email: 'x' } } },
    { email: 'x' },
  ],
  ['no details', () => userService.getUserById('a/b'), { status: 404 }, null],
  ['no interests yet', () => userService.getPreferences('a/b'), { body: {} }, {}],
  ['no registration yet', () => userService.getRegistrationData('a/b'), { body: {} }, {}],
])('%s are read from below the encoded id', async (_case, ask, answer, expected) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const sent = answerWith(apiClient, () => answer);
  await expect(ask()).resolves.toEqual(expected);
  // Unencoded, the slash in `a/b` would split the id into two path segments. The end of the
  // pattern accepts the bare id as well as a longer path.
  expect(sent[0]?.url).toMatch(/^\/api\/user-service\/enduser\/a%2Fb(\/|$)/);
});

// The back end's own message wins; the service's text is the fallback.
test.each([
  [{ status: 409, body: { message: 'You still hold tickets' } }, 'You still hold tickets'],
  [{ status: 500 }, 'Failed to delete account'],
])('a refused deletion says why (%j)', async (answer, message) => {
  answerWith(apiClient, () => answer);
  await expect(userService.deleteAccount()).rejects.toThrow(message);
});

test.each<[string, boolean, () => Promise<unknown>]>([
  ['a save of names', true, () => userService.updateProfile({} as never)],
  ['a save of answers', true, () => userService.updateRegistrationData('C', {})],
  ['a save of interests', true, () => userService.updatePreferences('C', EMPTY_PREFERENCES)],
  ['the switch for notices', true, () => userService.updateNotificationOptIn('C', true)],
  ['a vote', false, () => votingService.castVote('s', ['a'], 'vote-1')],
  ['the deletion of the account', false, () => userService.deleteAccount()],
  ['the deletion of the photo', false, () => selfieService.deleteSelfie('C')],
])('%s is done without a body, and on {}: %s', async (_case, isDoneOnEmptyRecord, call) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const isDone = (answer: FakeAnswer) => {
    answerWith(apiClient, () => answer);
    return call().then(
      () => true,
      () => false,
    );
  };
  expect(await isDone({ status: 204, body: '' })).toBe(true);
  // An empty record isn't a refusal, so the saves accept it, while the deletion of the account
  // needs an acknowledgement.
  expect(await isDone({ body: {} })).toBe(isDoneOnEmptyRecord);
  expect(await isDone({ body: { success: false } })).toBe(false);
  // A network's own page can answer in place of the back end. Taking it for a success would lose
  // the user's change unnoticed.
  expect(await isDone({ body: '<html>Hall Wi-Fi</html>', contentType: 'text/html' })).toBe(false);
});
