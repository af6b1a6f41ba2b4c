/*
 * Builds the text of two GROQ projections, a full one for the English sections and a narrower one
 * for their translations, and merges two such results into one `HomeSections`. Switches, sort
 * order, platforms and hero slides come from the English side, while the translation can supply
 * text, pictures and some URLs. `mergeHomeSections` hands each section to its own merge step, and
 * lists pass through `overlayByKey`, which pairs entries by `_key`. The functions keep no state
 * and leave their inputs unchanged, but where one side is missing they can return the other side's
 * own object.
 */
import { hasText } from '../../../utils/text';
import type { PortableTextBlock } from '../cms/cmsText';
import type { CmsImage, Maybe } from '../cms/cmsTypes';
import { entryWithKey, readRows } from '../cms/reading';

/**
 * The sections of an event on the home screen and in the side menu: their types, their query
 * fields, and how their translations are merged.
 */

export interface CmsHeroSlide {
  _key: string;
  isEnabled?: Maybe<boolean>;
  linkType?: Maybe<string>;
  externalUrl?: Maybe<string>;
  image?: Maybe<CmsImage>;
  /**
   * The query derives this from the asset of `image`, as it does for the other URL fields that sit
   * beside a `CmsImage`.
   */
  imageUrl?: Maybe<string>;
  contentPillar?: Maybe<{ _id: string; title?: Maybe<string>; appRole?: Maybe<string> }>;
}

export interface CmsHeroCarousel {
  isEnabled?: Maybe<boolean>;
  slides?: Maybe<CmsHeroSlide[]>;
}

export interface CmsImageSection {
  isEnabled?: Maybe<boolean>;
  showInSidebar?: Maybe<boolean>;
  sortOrder?: Maybe<number>;
  title?: Maybe<string>;
  homeImage?: Maybe<CmsImage>;
  detailImage?: Maybe<CmsImage>;
  homeImageUrl?: Maybe<string>;
  detailImageUrl?: Maybe<string>;
}

export interface SidebarSection {
  isEnabled?: Maybe<boolean>;
  sortOrder?: Maybe<number>;
}

export interface SocialLinkItem {
  _key?: Maybe<string>;
  isEnabled?: Maybe<boolean>;
  platform?: Maybe<string>;
  label?: Maybe<string>;
  url?: Maybe<string>;
  nativeUrl?: Maybe<string>;
  icon?: Maybe<CmsImage>;
  iconUrl?: Maybe<string>;
}

export interface SocialLinksSection {
  isEnabled?: Maybe<boolean>;
  items?: Maybe<SocialLinkItem[]>;
}

export interface FooterLinkItem {
  _key?: Maybe<string>;
  isEnabled?: Maybe<boolean>;
  target?: Maybe<string>;
  title?: Maybe<string>;
  externalUrl?: Maybe<string>;
  termsDocument?: Maybe<{ _id?: string; title?: Maybe<string>; isActive?: Maybe<boolean> }>;
}

export interface FooterNoticeItem {
  _key?: Maybe<string>;
  isEnabled?: Maybe<boolean>;
  body?: Maybe<PortableTextBlock[]>;
}

export interface LegalFooterSection {
  isEnabled?: Maybe<boolean>;
  copyright?: Maybe<string>;
  links?: Maybe<FooterLinkItem[]>;
  notices?: Maybe<FooterNoticeItem[]>;
}

/**
 * The keys must equal the field names in the two projections, since nothing checks those strings
 * against this type. On the translated side only the fields of `HOME_SECTIONS_COPY` are filled, so
 * switches and sort order are undefined there.
 */
export interface HomeSections {
  homeHeroCarousel?: Maybe<CmsHeroCarousel>;
  homeDiscover?: Maybe<{ title?: Maybe<string> }>;
  homeLineup?: Maybe<CmsImageSection>;
  homeSitemap?: Maybe<CmsImageSection>;
  sidebarFaq?: Maybe<SidebarSection>;
  sidebarMedia?: Maybe<SidebarSection>;
  homeSocialLinks?: Maybe<SocialLinksSection>;
  homeLegalFooter?: Maybe<LegalFooterSection>;
}

/**
 * Both projections share these fields, so the merge finds the same names on either side. The
 * `coalesce` falls back to the home picture: a section with home picture a.jpg and no detail
 * picture gets a.jpg for both URLs.
 */
const SECTION_PICTURES = `title, homeImage, detailImage,
  "homeImageUrl": homeImage.asset->url,
  "detailImageUrl": coalesce(detailImage.asset->url, homeImage.asset->url)`;

/**
 * The switches and the sort order are added for English only, because `mergeImageSection` never
 * reads them from the translation.
 */
const IMAGE_SECTION = `{isEnabled, showInSidebar, sortOrder, ${SECTION_PICTURES}}`;

/**
 * This is a list of fields without outer braces, so it has to be placed inside a projection. Each
 * `->` follows a reference, which brings picture URLs, content pillars and terms documents in the
 * same response.
 */
export const HOME_SECTIONS = `
  homeHeroCarousel{
    isEnabled,
    slides[]{
      _key, isEnabled, linkType, externalUrl, image,
      "imageUrl": image.asset->url,
      "contentPillar": contentPillar->{_id, title, appRole}
    }
  },
  homeDiscover{title},
  homeLineup${IMAGE_SECTION},
  homeSitemap${IMAGE_SECTION},
  sidebarFaq{isEnabled, sortOrder},
  sidebarMedia{isEnabled, sortOrder},
  homeSocialLinks{
    isEnabled,
    items[]{_key, isEnabled, platform, label, url, nativeUrl, icon, "iconUrl": icon.asset->url}
  },
  homeLegalFooter{
    isEnabled, copyright,
    links[]{
      _key, isEnabled, target, title, externalUrl,
      "termsDocument": termsDocument->{_id, title, isActive}
    },
    notices[]{_key, isEnabled, body}
  }`;

/**
 * The translated fields. A URL is only selected if the translation has one: the merge takes every
 * field that is there, and a null would replace the English URL.
 */
export const HOME_SECTIONS_COPY = `
  homeDiscover{title},
  homeLineup{${SECTION_PICTURES}},
  homeSitemap{${SECTION_PICTURES}},
  homeSocialLinks{
    items[]{_key, label, defined(url) => {url}, defined(nativeUrl) => {nativeUrl}}
  },
  homeLegalFooter{copyright, links[]{_key, title, externalUrl}, notices[]{_key, body}}`;

/** True if one of the blocks has visible text. */
export const portableTextHasText = (body: unknown): boolean =>
  Array.isArray(body) &&
  (body as Maybe<PortableTextBlock>[]).some(
    (block) =>
      Array.isArray(block?.children) && block.children.some((child) => hasText(child?.text)),
  );

/**
 * Merges the translated entries into the English ones by key, in the English order. Empty entries
 * are dropped.
 */
function overlayByKey<T extends { _key?: Maybe<string> }>(
  items: Maybe<Maybe<T>[]>,
  translated: Maybe<Maybe<T>[]>,
  changes: (copy: T) => Partial<T>,
): T[] {
  // The English entries drive the loop, so a translated entry without an English partner never
  // appears. With English keys a and b and translated keys b and c, the result is a unchanged and
  // b with its changes.
  return readRows(items, (item) => {
    const copy = entryWithKey(translated, item._key);
    // The changes are spread last so that they win. A field that is present with null would
    // overwrite the English value, so each callback must leave out the fields it does not want to
    // replace.
    return copy ? { ...item, ...changes(copy) } : item;
  });
}

export function mergeHomeSocialLinks(
  english: Maybe<SocialLinksSection>,
  translated: Maybe<SocialLinksSection>,
): SocialLinksSection | null {
  // Without an English section there is nothing to overlay, so the translation is returned as it
  // is, and undefined becomes null.
  if (!english) return translated ?? null;
  // Testing `items` is enough, because the entries are all that a translation can change in this
  // section.
  if (!translated?.items) return english;
  // The two URLs are tested with `in`, as the query leaves the field out when the translation has
  // none. The label is always selected and can be null, so it is tested for text instead.
  // Spreading `false` adds nothing, which keeps the English value.
  return {
    isEnabled: english.isEnabled,
    items: overlayByKey(english.items, translated.items, (copy) => ({
      ...('url' in copy && { url: copy.url }),
      ...('nativeUrl' in copy && { nativeUrl: copy.nativeUrl }),
      ...(hasText(copy.label) && { label: copy.label }),
    })),
  };
}

export function mergeHomeLegalFooter(
  english: Maybe<LegalFooterSection>,
  translated: Maybe<LegalFooterSection>,
): LegalFooterSection | null {
  if (!english) return translated ?? null;
  if (!translated) return english;
  // Title and URL of a link are replaced independently, so a translated entry with only a title
  // keeps the English URL. The target and the terms document stay English. A notice body is
  // replaced as a whole, and only if it has visible text.
  return {
    isEnabled: english.isEnabled,
    copyright: hasText(translated.copyright) ? translated.copyright : english.copyright,
    links: overlayByKey(english.links, translated.links, (copy) => ({
      ...(hasText(copy.title) && { title: copy.title }),
      ...(hasText(copy.externalUrl) && { externalUrl: copy.externalUrl }),
    })),
    notices: overlayByKey(english.notices, translated.notices, (copy) =>
      portableTextHasText(copy.body) ? { body: copy.body } : {},
    ),
  };
}

function mergeImageSection(
  english: Maybe<CmsImageSection>,
  translated: Maybe<CmsImageSection>,
): CmsImageSection | null {
  // One side is enough to go on. Only if both are missing is there no section.
  if (!english && !translated) return null;
  // A section that exists only in the translation comes out with `isEnabled` false, so a
  // translation cannot switch on what English lacks. For the other fields `??` falls back on null
  // and undefined alone, so an empty string counts as a value.
  return {
    isEnabled: english?.isEnabled ?? false,
    showInSidebar: english?.showInSidebar ?? false,
    sortOrder: english?.sortOrder,
    title: translated?.title ?? english?.title,
    homeImage: translated?.homeImage ?? english?.homeImage,
    detailImage: translated?.detailImage ?? english?.detailImage,
    homeImageUrl: translated?.homeImageUrl ?? english?.homeImageUrl ?? null,
    detailImageUrl: translated?.detailImageUrl ?? english?.detailImageUrl ?? null,
  };
}

/**
 * Either side can be null. `homeDiscover` is an object even then, with an undefined title, while
 * the other sections become null. The hero carousel and the two sidebar sections are taken from
 * English alone.
 */
export const mergeHomeSections = (
  english: Maybe<HomeSections>,
  translated: Maybe<HomeSections>,
): HomeSections => ({
  homeHeroCarousel: english?.homeHeroCarousel ?? null,
  homeDiscover: { title: translated?.homeDiscover?.title ?? english?.homeDiscover?.title },
  homeLineup: mergeImageSection(english?.homeLineup, translated?.homeLineup),
  homeSitemap: mergeImageSection(english?.homeSitemap, translated?.homeSitemap),
  sidebarFaq: english?.sidebarFaq ?? null,
  sidebarMedia: english?.sidebarMedia ?? null,
  homeSocialLinks: mergeHomeSocialLinks(english?.homeSocialLinks, translated?.homeSocialLinks),
  homeLegalFooter: mergeHomeLegalFooter(english?.homeLegalFooter, translated?.homeLegalFooter),
});
