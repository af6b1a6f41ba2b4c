/*
 * Runs the poll on fake timers whose clock starts at 0, so the start of each read and the end can
 * be compared as exact milliseconds. The cases cover both kinds of limit, failed reads and a
 * session that changes midway. A helper collects the verdict and the times for all of them.
 */
import { startNewSession } from '../session/storedSession';
import { poll, type PollOptions } from './poll';

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

/** Runs a poll to its end, and records when each read started. */
async function run(options: PollOptions, answer: (attempt: number) => unknown) {
  const reads: number[] = [];
  const ended = poll(async (attempt) => {
    reads.push(Date.now());
    return answer(attempt);
  }, options).then((verdict) => ({ verdict, reads, endedAt: Date.now() }));
  // The poll sleeps on fake timers, so they have to be run before its promise is awaited;
  // otherwise it would never settle.
  await jest.runAllTimersAsync();
  return ended;
}

// A deadline is checked before the pause. With 19 ms, the read at 10 would be followed by one at
// 20, so the poll gives up at 10 without sleeping. With 20 ms, the read at 20 still runs.
test.each<[PollOptions, number[], number]>([
  [{ attempts: 3, pauseMs: 10 }, [0, 10, 20], 20],
  [{ attempts: 3, pauseMs: 10, pauseAfterLast: true }, [0, 10, 20], 30],
  [{ attempts: 0, pauseMs: 10, pauseAfterLast: true }, [], 0],
  [{ deadlineMs: 20, pauseMs: 10 }, [0, 10, 20], 20],
  [{ deadlineMs: 19, pauseMs: 10 }, [0, 10], 10],
  [{ deadlineMs: 0, pauseMs: 10 }, [0], 0],
])('without a verdict, %j reads at %j and gives up at %i', async (options, reads, endedAt) => {
  expect(await run(options, () => undefined)).toEqual({ verdict: undefined, reads, endedAt });
});

test('a failed read is an attempt, and false is a verdict', async () => {
  const failure = new Error('Network Error');
  const onError = jest.fn();
  const result = await run(
    { attempts: 5, pauseMs: 10, pauseAfterLast: true, onError },
    (attempt) => (attempt === 1 ? Promise.reject(failure) : false),
  );
  expect(result).toEqual({ verdict: false, reads: [0, 10], endedAt: 10 });
  expect(onError.mock.calls).toEqual([[failure, 1]]);
});

// In the second case the session changes at 5 ms, while the poll sleeps until 10. The loop
// condition then stops it before a second read.
test.each([
  ['a read', () => startNewSession()],
  ['a pause', () => void setTimeout(startNewSession, 5)],
])('a new session during %s ends it without a verdict', async (_case, answer) => {
  expect(await run({ attempts: 5, pauseMs: 10 }, answer)).toMatchObject({
    verdict: undefined,
    reads: [0],
  });
});
