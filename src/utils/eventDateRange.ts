import { formatInstant, readInstant, type Instant } from './instant';

const LONG = 'MMM D, YYYY';

/**
 * "Mar 20–22, 2026": a month or year that both dates share is written once. Null without a start.
 */
export function formatEventDateRange(start: Instant, end: Instant): string | null {
  const from = readInstant(start);
  if (from === null) return null;
  const until = readInstant(end);
  const share = (pattern: string) => formatInstant(from, pattern) === formatInstant(until, pattern);

  if (until === null || until <= from || share(LONG)) return formatInstant(from, LONG);
  if (share('MMM YYYY'))
    return `${formatInstant(from, 'MMM D')}–${formatInstant(until, 'D, YYYY')}`;
  return `${formatInstant(from, share('YYYY') ? 'MMM D' : LONG)} – ${formatInstant(until, LONG)}`;
}
