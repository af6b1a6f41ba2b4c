import { formatEventDateRange } from './eventDateRange';

test.each([
  ['2026-03-19T16:30Z', '2026-03-20T14:00Z', 'Mar 20, 2026'],
  ['2026-03-20', '2026-03-22', 'Mar 20–22, 2026'],
  ['2026-03-30', '2026-04-02', 'Mar 30 – Apr 2, 2026'],
  ['2026-12-30', '2027-01-02', 'Dec 30, 2026 – Jan 2, 2027'],
  ['2026-03-20', '2027-03-20', 'Mar 20, 2026 – Mar 20, 2027'],
  ['2026-03-20', '2026-03-01', 'Mar 20, 2026'],
  ['2026-03-20', null, 'Mar 20, 2026'],
  ['soon', '2026-03-20', null],
])('from %p to %p is %p in Hong Kong', (start, end, text) => {
  expect(formatEventDateRange(start, end)).toBe(text);
});
