/*
 * Turns the content records of the festival into one sorted list of menu entries. Pillars, picture
 * pages and fixed pages each have their own rule for being listed, and the helpers return a list
 * of one entry or none, so the builder can simply join the results. Loading and translation stay
 * with the caller, which passes the texts in.
 */
import type { CmsEvent } from '../../services/content/edition/eventRecord';
import { filterPillarsVisibleInApp } from '../../services/content/programme/pillarRules';
import type { ContentPillar } from '../../services/content/programme/pillars';
import { firstText, isFilled, preferFilledText } from '../../utils/text';

export type SideMenuEntry = { key: string; sortOrder: number; title: string } & (
  | { kind: 'pillar'; pillar: ContentPillar }
  | { kind: 'lineup' | 'sitemap'; imageUrl: string }
  | { kind: 'faq' | 'media' }
);

interface SideMenuContent {
  pillars: ContentPillar[];
  mediaNewsAvailable: boolean;
  activeEvent: CmsEvent | null;
  faqTitle: string;
  mediaTitle: string;
  lineupFallback: string;
  sitemapFallback: string;
}

/**
 * The gaps leave room for positions set in the content: a pillar with a `sortOrder` of 55 lands
 * between lineup and sitemap.
 */
const USUAL_ORDER = { lineup: 50, sitemap: 60, pillar: 100, media: 800, faq: 900 };

/**
 * Tests for the type rather than for truth, so 0 is kept while null or a missing value takes the
 * usual position.
 */
const orderOf = (kind: SideMenuEntry['kind'], sortOrder: unknown) =>
  typeof sortOrder === 'number' ? sortOrder : USUAL_ORDER[kind];

function pictureEntry(
  kind: 'lineup' | 'sitemap',
  section: CmsEvent['homeLineup'],
  fallbackTitle: string,
): SideMenuEntry[] {
  // A picture page must be switched on and have a home picture; the large picture alone isn't
  // enough.
  if (!section?.showInSidebar || !isFilled(section.homeImageUrl)) return [];
  const title = preferFilledText(section.title) ?? fallbackTitle;
  const imageUrl = firstText(section.detailImageUrl, section.homeImageUrl);
  return [{ key: kind, kind, sortOrder: orderOf(kind, section.sortOrder), title, imageUrl }];
}

function pageEntry(
  kind: 'faq' | 'media',
  section: CmsEvent['sidebarFaq'],
  title: string,
): SideMenuEntry[] {
  // Unlike the picture pages, these are listed by default: without an event or section, or with
  // the flag unset, the entry stays. Only an explicit false removes it.
  if (section?.isEnabled === false) return [];
  return [{ key: kind, kind, sortOrder: orderOf(kind, section?.sortOrder), title }];
}

const byOrderAndTitle = (one: SideMenuEntry, other: SideMenuEntry) =>
  one.sortOrder === other.sortOrder
    ? one.title.localeCompare(other.title)
    : one.sortOrder - other.sortOrder;

/**
 * The prefix in a pillar's key keeps an id from colliding with the fixed keys such as `faq`.
 * Sorting works on the newly joined array, so the caller's pillars keep their order.
 */
export function buildSideMenuEntries(content: SideMenuContent): SideMenuEntry[] {
  const { activeEvent: event } = content;
  return [
    ...filterPillarsVisibleInApp(content.pillars).map((pillar): SideMenuEntry => ({
      key: `pillar:${pillar._id}`,
      kind: 'pillar',
      sortOrder: orderOf('pillar', pillar.sortOrder),
      title: pillar.title ?? '',
      pillar,
    })),
    ...pictureEntry('lineup', event?.homeLineup, content.lineupFallback),
    ...pictureEntry('sitemap', event?.homeSitemap, content.sitemapFallback),
    ...pageEntry('faq', event?.sidebarFaq, content.faqTitle),
    ...(content.mediaNewsAvailable
      ? pageEntry('media', event?.sidebarMedia, content.mediaTitle)
      : []),
  ].sort(byOrderAndTitle);
}
