import { act, renderHook } from '@testing-library/react-native';

import { useSecondsUntil } from './useSecondsUntil';

beforeEach(() => jest.useFakeTimers({ now: Date.parse('2026-03-21T10:00:00Z') }));
afterEach(() => jest.useRealTimers());

test('follows the clock, even after a sleep without timers, and stops at 0', async () => {
  const { result } = await renderHook(() => useSecondsUntil('2026-03-21T10:01:05.900Z'));
  expect(result.current).toBe(65);
  jest.setSystemTime(Date.parse('2026-03-21T10:01:00Z'));
  await act(() => jest.advanceTimersByTime(1000));
  expect(result.current).toBe(4);
  await act(() => jest.advanceTimersByTime(9000));
  expect(result.current).toBe(0);
});

test.each([undefined, null, '', 'soon'])('has no count for %p', async (end) => {
  const { result } = await renderHook(() => useSecondsUntil(end));
  expect(result.current).toBeNull();
});
