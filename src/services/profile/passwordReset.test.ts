import { AxiosError } from 'axios';
import { AppState } from 'react-native';

import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { stateRegistry } from '../session/stateRegistry';
import { startPasswordReset, verifyResetLink } from './passwordReset';

const EMAIL = 'Mei@festival.example';
const accepted = { body: { user: { id: 'mei' } } };

beforeEach(async () => {
  jest.useFakeTimers();
  for (const method of ['log', 'error'] as const) jest.spyOn(console, method).mockImplementation();
  jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove: jest.fn() });
  await stateRegistry.clearAll();
});
afterEach(() => jest.useRealTimers());

async function follow() {
  const outcome = verifyResetLink('token', EMAIL).then(
    ({ email }) => email,
    () => 'failed',
  );
  await jest.runAllTimersAsync();
  return outcome;
}

const timeOut = () => Promise.reject(new AxiosError('Network Error', 'ECONNABORTED'));

test.each<[string, () => FakeAnswer | Promise<FakeAnswer>, number]>([
  ['dropped', () => undefined, 3],
  ['timed out', timeOut, 1],
  ['answered by an outage', () => ({ status: 500 }), 1],
])(
  'a link whose request is %s fails, and can be followed again',
  async (_case, answer, requests) => {
    const sent = answerWith(apiClient, answer);
    expect(await follow()).toBe('failed');
    expect(sent).toHaveLength(requests);
    answerWith(apiClient, () => accepted);
    expect(await follow()).toBe(EMAIL);
  },
);

test('a link is verified once, until the sign-out', async () => {
  const sent = answerWith(apiClient, () => accepted);
  await Promise.all([follow(), follow()]);
  await follow();
  expect(sent).toHaveLength(1);
  await stateRegistry.clearAll();
  await follow();
  expect(sent).toHaveLength(2);
});

test('an unknown address gets the same answer as a known one', async () => {
  const sent = answerWith(apiClient, () => ({ status: 404 }));
  expect(await startPasswordReset(EMAIL)).toBe(true);
  expect(sent[0]?.body).toMatchObject({ email: EMAIL.toLowerCase() });
});
