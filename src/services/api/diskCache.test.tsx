import { ACCEPTED, answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from './apiClient';

test("answers stay out of the phone's disk cache, which outlasts a sign-out", async () => {
  answerWith(apiClient, () => ACCEPTED);
  const { config } = await apiClient.getClient().get('/api/thing');
  expect(config.headers.get('Cache-Control')).toBe('no-store');
});
