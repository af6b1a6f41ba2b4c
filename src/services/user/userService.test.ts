import { apiClient } from '../api/apiClient';
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { selfieService } from '../onboarding/selfieService';
import { userService } from './userService';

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
  expect(sent[0]?.url).toMatch(/^\/api\/user-service\/enduser\/a%2Fb(\/|$)/);
});

test.each([
  [{ status: 409, body: { message: 'You still hold tickets' } }, 'You still hold tickets'],
  [{ status: 500 }, 'Failed to delete account'],
])('a refused deletion says why (%j)', async (answer, message) => {
  answerWith(apiClient, () => answer);
  await expect(userService.deleteAccount()).rejects.toThrow(message);
});

test.each<[string, () => Promise<void>]>([
  ['a save', () => userService.updateRegistrationData('C', { gender: 'Female' })],
  ['the deletion of the account', () => userService.deleteAccount()],
  ['the deletion of the photo', () => selfieService.deleteSelfie('C')],
])("%s is done without a body, but not on a gateway's {}", async (_case, call) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  answerWith(apiClient, () => ({ status: 204, body: '' }));
  await expect(call()).resolves.toBeUndefined();
  answerWith(apiClient, () => ({ body: {} }));
  await expect(call()).rejects.toThrow();
});
