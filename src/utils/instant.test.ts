/*
 * Checks that a blank before the time reads like a "T", and that other text gives undefined.
 */
import { readInstant } from './instant';

test.each([
  ['2026-05-01 19:30:00', '2026-05-01T19:30:00.000Z'],
  ['2026-05-01 19:30+08:00', '2026-05-01T11:30:00.000Z'],
  ['2026-05-01 soon', undefined],
])('a blank in place of the "T": %s', (text, instant) => {
  expect(readInstant(text)?.toISOString()).toBe(instant);
});
