/*
 * Builds the whole sample data set: one calendar made from `now` goes to each family's writer, and
 * the assets worked out from the joined documents complete the list.
 */
import { articles } from './articles.ts';
import { calendarOf } from './calendar.ts';
import { charities } from './charities.ts';
import { assetsOf, type CmsDocument } from './cms.ts';
import { discover } from './discover.ts';
import { editions } from './editions.ts';
import { faq } from './faq.ts';
import { foodBooths } from './foodBooths.ts';
import { legal } from './legal.ts';
import { media } from './media.ts';
import { merch } from './merch.ts';
import { partners } from './partners.ts';
import { pillars } from './pillars.ts';
import { pricingSessions } from './pricingSessions.ts';
import { programme } from './programme.ts';
import { talents } from './talents.ts';
import { ticketTypes } from './ticketTypes.ts';
import { topUps } from './topUps.ts';
import { vouchers } from './vouchers.ts';

export type { CmsDocument } from './cms.ts';

/**
 * Position here sets the order in the result.
 */
const FAMILIES = [
  editions,
  ticketTypes,
  topUps,
  vouchers,
  pricingSessions,
  discover,
  programme,
  talents,
  pillars,
  foodBooths,
  partners,
  articles,
  media,
  merch,
  charities,
  faq,
  legal,
];

/**
 * All documents of the sample festival's CMS. The festival starts at midnight in Hong Kong on the
 * day of `now`, and lasts three days.
 */
export function buildFestival(now: Date): CmsDocument[] {
  const calendar = calendarOf(now);
  // `faq` takes no calendar and ignores this argument.
  const documents = FAMILIES.flatMap((write) => write(calendar));
  // Assets go last because `assetsOf` reads the finished list; a document added after this call
  // would get no assets from it.
  return [...documents, ...assetsOf(documents)];
}
