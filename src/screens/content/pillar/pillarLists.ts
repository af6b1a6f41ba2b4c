import { SUPPORTED_LANGUAGES } from '../../../i18n/i18n';
import type {
  PartnerBrand,
  PillarSession,
} from '../../../services/content/programme/pillarContent';
import type { ContentPillar } from '../../../services/content/programme/pillars';
import { groupBy } from '../../../utils/groupBy';
import { asText, firstText } from '../../../utils/text';
import { getHKTDateString } from '../../../utils/time';

/**
 * The language in which a session is held. The CMS uses the same field for the document's own
 * language code, which is ignored.
 */
export const spokenLanguage = ({ language }: PillarSession) =>
  SUPPORTED_LANGUAGES.some(({ code }) => code === language) ? undefined : asText(language);

/** Grouped by the day in Hong Kong, earliest first. Sessions without a valid start are left out. */
export const sessionsByDay = (sessions: readonly PillarSession[]) =>
  [...groupBy(sessions, ({ startTime }) => getHKTDateString(startTime))]
    .filter(([day]) => day !== '')
    .sort(([a], [b]) => (a < b ? -1 : 1));

export const ALL_CATEGORIES = 'all';

export const BRAND_CATEGORIES = [
  'art',
  'beauty',
  'fashion',
  'footwear',
  'lifestyle',
  'sports',
  'tech',
  'watches_jewellery',
] as const;

/** `subCategory` is a list or a single string; `includes` works for both. */
export const brandsOfCategory = (brands: readonly PartnerBrand[], category: string) =>
  brands.filter(
    ({ subCategory }) => category === ALL_CATEGORIES || subCategory?.includes(category),
  );

/** The sections with translated headings, in their default order. */
export const PARTNER_SECTIONS = ['category_partners', 'partners', 'project_grant'] as const;

function sectionOrder({ enableSections, sections }: ContentPillar): readonly unknown[] {
  if (enableSections !== true || !Array.isArray(sections) || sections.length === 0) {
    return PARTNER_SECTIONS;
  }
  return [...sections]
    .sort((a, b) => (a?.sortOrder ?? 0) - (b?.sortOrder ?? 0))
    .map((section) => section?.title);
}

/** Groups the partners by section: first those that the pillar sorts, then the others by name. */
export function partnersBySection(pillar: ContentPillar, brands: readonly PartnerBrand[]) {
  const order = sectionOrder(pillar);
  const positionOf = (key: string) => (order.includes(key) ? order.indexOf(key) : order.length);
  return [...groupBy(brands, ({ partnerSection }) => firstText(partnerSection, 'Partners'))].sort(
    ([a], [b]) =>
      positionOf(a) === positionOf(b) ? a.localeCompare(b) : positionOf(a) - positionOf(b),
  );
}

/** "special_thanks" becomes "Special Thanks". */
export const headingFromKey = (key: string) =>
  key
    .split('_')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
