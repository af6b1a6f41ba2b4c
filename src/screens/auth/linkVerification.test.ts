import { apiClient } from '../../services/api/apiClient';
import { takePendingStep } from '../../services/session/pendingAuthNavigation';
import { stateRegistry } from '../../services/session/stateRegistry';
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { verifyLink } from './linkVerification';

const open = (token: string) =>
  verifyLink({ token, email: 'ann@fair.example', isReset: false }, jest.fn());

beforeEach(() => jest.spyOn(console, 'error').mockImplementation(() => undefined));

it('verifies a link once, however often it is opened, and forgets the result on a sign-out', async () => {
  const sent = answerWith(apiClient, () => ({ body: { user: { id: 'ann' } } }));
  const [first, second] = await Promise.all([open('a'), open('a')]);
  expect(first).toMatchObject({ state: 'NEW_USER', user: { email: 'ann@fair.example' } });
  expect(second).toBe(first);
  expect(await open('a')).toBe(first);
  expect(await takePendingStep()).toMatchObject({ state: 'NEW_USER' });

  await stateRegistry.clearAll();
  await expect(open('a')).rejects.toThrow('expired');
  expect(sent).toHaveLength(1);
});

it.each<[string, FakeAnswer, string]>([
  ['refused', { status: 401 }, 'expired'],
  ['refused because of too many tries', { status: 429 }, 'sent again'],
  ['unanswered', undefined, 'sent again'],
  ['answered by an outage', { status: 500 }, 'sent again'],
])('opens a link that was %s once more', async (first, answer, outcome) => {
  jest.useFakeTimers();
  const follow = async () => {
    const step = open(first).then(
      () => 'sent again',
      (error: Error) => (/expired/.test(error.message) ? 'expired' : 'failed'),
    );
    await jest.runAllTimersAsync();
    return step;
  };
  answerWith(apiClient, () => answer);
  expect(await follow()).toBe('failed');
  answerWith(apiClient, () => ({ body: { user: { id: 'ann' } } }));
  expect(await follow()).toBe(outcome);
  await stateRegistry.clearAll();
});
