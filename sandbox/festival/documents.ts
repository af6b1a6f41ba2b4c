import { calendarOf } from './calendar.ts';
import { assetsOf, type CmsDocument } from './cms.ts';
import { editions } from './editions.ts';
import { ticketTypes } from './ticketTypes.ts';

export type { CmsDocument } from './cms.ts';

/**
 * Everything that the sample festival's CMS holds. It opens at midnight of the day that `now` falls
 * on in Hong Kong and lasts three days.
 */
export function buildFestival(now: Date): CmsDocument[] {
  const calendar = calendarOf(now);
  const documents = [editions, ticketTypes].flatMap((write) => write(calendar));
  return [...documents, ...assetsOf(documents)];
}
