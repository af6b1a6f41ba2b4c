/*
 * Runs the wallet and voting clients against a faked back end, to check how they refuse unusable
 * answers and fill the gaps in a sparse history.
 */
import { answerWith } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { apiClient } from '../api/apiClient';
import { votingService } from './votingService';
import { walletService } from './walletService';

startAfresh();

test.each([
  ['the cards', () => walletService.getCards(24), 'WalletApiError'],
  ['an exhibitor', () => walletService.resolveExhibitor('veltrim:exhibitor:a'), 'WalletApiError'],
  ['the history', () => walletService.getHistory(24), 'WalletApiError'],
  ['the summary', () => votingService.getSummary('s'), 'VotingApiError'],
  ['a vote', () => votingService.castVote('s', ['a'], 'vote-1'), 'VotingApiError'],
])('neither {} nor a refusal with status 200 passes for %s', async (_case, call, name) => {
  answerWith(apiClient, () => ({ body: {} }));
  await expect(call()).rejects.toMatchObject({ name, message: 'Network Error' });

  // The refusal's own code, message and details must reach the caller; a fallback such as
  // `WALLET_ERROR` may not replace them.
  const error = { code: 'NOT_NOW', message: 'Later', details: { minutes: 5 } };
  answerWith(apiClient, () => ({ body: { success: false, error } }));
  await expect(call()).rejects.toMatchObject({ name, ...error });
});

test('a history without its counts is one page, asked for within the bounds', async () => {
  // One of the three rows survives: `null` is no record, and `{}` has neither an id nor a charge
  // id.
  answerWith(apiClient, () => ({
    body: { data: { items: [{ id: 1, amount: '-40' }, null, {}] } },
  }));
  // Page 0 is raised to 1 and the limit of 500 cut to 100.
  expect(await walletService.getHistory(24, { page: 0, limit: 500 })).toMatchObject({
    items: [{ id: '1', amount: -40 }],
    meta: { total: 1, page: 1, limit: 100, pages: 1 },
  });
});
