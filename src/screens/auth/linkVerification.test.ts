import { apiClient } from '../../services/api/apiClient';
import { takePendingStep } from '../../services/session/pendingAuthNavigation';
import { stateRegistry } from '../../services/session/stateRegistry';
import { answerWith } from '../../testing/fakeBackEnd';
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

it('rejects a failed link at once when it is opened again', async () => {
  const sent = answerWith(apiClient, () => ({ status: 401 }));
  await expect(open('b')).rejects.toMatchObject({ status: 401 });
  await expect(open('b')).rejects.toThrow('expired');
  expect(sent).toHaveLength(1);
});
