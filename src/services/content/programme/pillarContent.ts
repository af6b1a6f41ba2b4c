/*
 * Loads a pillar of the programme together with the items it lists. `getContentPillarData` finds
 * the pillar first, since its type picks the query, and its id, pictures and brand order are
 * needed for the items. One local helper sends the item queries, and a reader for each kind turns
 * the rows into the exported shapes, with picture references made into URLs and some gaps filled
 * from the pillar or the linked people. Partners and articles switch to the translation as a
 * whole, while sessions are overlaid on the English document.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { isFilled } from '../../../utils/text';
import { overlayLocationCopy } from '../../../utils/textOverlay';
import type { CmsDocument, CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import { CACHE_CONFIG } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { AREA, localizedLocationName, NOT_A_DRAFT, withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';
import { getMainEventId } from '../edition/activeEvent';
import { activeEventScopeClause, isActiveVisibilityClause } from '../edition/eventScope';
import {
  BRAND_FIELDS,
  PILLAR_FLOOR_MAP,
  readFloorMap,
  type BrandSocials,
  type PillarFloorMap,
  type StoredFloorMap,
} from './brands';
import { BOOTH, readBooth, type BoothRow, type FoodBooth } from './foodBooths';
import { orderBrands, withoutDraft } from './orderBrands';
import { getContentPillarById, getContentPillarBySlug, type ContentPillar } from './pillars';
import { readTalents, talentsOf, type CmsTalent, type TalentRow } from './talents';

/** An entry of a schedule pillar. */
export interface PillarSession extends CmsDocument {
  /** The same in every language, unlike `_id`. */
  baseId: string;
  title?: Maybe<string>;
  description?: Maybe<string>;
  location?: Maybe<string>;
  startTime?: Maybe<string>;
  /** A time, a range or a note, as the editor wrote it. */
  displayTime?: Maybe<string>;
  parentEventId?: Maybe<string>;
  talents: CmsTalent[];
  image?: Maybe<string>;
  floorMap?: PillarFloorMap;
  popupStyle?: Maybe<string>;
}

export interface PartnerBrand extends CmsDocument {
  name?: Maybe<string>;
  introduction?: Maybe<string>;
  logo: string | null;
  boothNumber?: Maybe<string>;
  subCategory?: Maybe<string | string[]>;
  partnerSection?: Maybe<string>;
  floorMap?: PillarFloorMap;
  socials: BrandSocials;
}

/** A brand that an article names. */
export interface LinkedBrand extends CmsDocument {
  name?: Maybe<string>;
  introduction?: Maybe<string>;
  logo: string | null;
}

export interface PillarArticle extends CmsDocument {
  title?: Maybe<string>;
  subtitle?: Maybe<string>;
  description?: Maybe<string>;
  image: string | null;
  publishedAt?: Maybe<string>;
  author?: unknown;
  talents: CmsTalent[];
  brands: LinkedBrand[];
  isFeatured?: Maybe<boolean>;
}

/** A pillar with the items that it lists. `type` tells their kind. */
export type PillarContent = { pillar: ContentPillar } & (
  | { type: 'schedule'; scheduleItems: PillarSession[] }
  | { type: 'food'; brands: FoodBooth[] }
  | { type: 'brand'; brands: PartnerBrand[] }
  | { type: 'article'; articles: PillarArticle[] }
  | { type: 'other' }
);

interface SessionRow extends Omit<
  PillarSession,
  'baseId' | 'talents' | 'image' | 'floorMap' | 'popupStyle'
> {
  sessionImage?: Maybe<CmsImage>;
  floorMap?: StoredFloorMap;
  talents?: Maybe<Maybe<TalentRow>[]>;
}

interface PartnerRow extends Omit<PartnerBrand, 'logo' | 'floorMap'> {
  logo?: Maybe<CmsImage>;
  floorMap?: StoredFloorMap;
}

type LinkedBrandRow = Translatable<Omit<LinkedBrand, 'logo'> & { logo?: Maybe<CmsImage> }>;

interface ArticleRow extends Omit<PillarArticle, 'image' | 'talents' | 'brands'> {
  image?: Maybe<CmsImage>;
  talents?: Maybe<Maybe<TalentRow>[]>;
  /**
   * A link to a deleted brand can leave a null entry, hence the inner `Maybe`; `readRows` drops
   * it.
   */
  brands?: Maybe<Maybe<LinkedBrandRow>[]>;
}

/**
 * The document keeps its title in `name`, its start in `date` and its picture in `map`; the
 * aliases give them the names used here. `sessionImage` is thus the session's picture, not its
 * floor map.
 */
const sessionFields = (location: string, language: LanguageCode) => `
  _id, "title": name, description, language, "sessionImage": map, "startTime": date,
  "displayTime": time, "parentEventId": parentEvent._ref,
  ${PILLAR_FLOOR_MAP},
  ${talentsOf('talents', language)},
  "location": ${location}`;

const SESSION_PLACE = `coalesce(${AREA}, ${localizedLocationName('parentEvent->eventLocation')})`;

const PARTNER = `${BRAND_FIELDS}, subCategory, partnerSection`;

const articleFields = (language: LanguageCode) => `
  _id, title, subtitle, description, language, "image": featuredImage, publishedAt, author,
  isFeatured,
  ${talentsOf('linkedTalents', language)},
  "brands": linkedBrands[]->${withTranslation(language, '_id, name, introduction, language, logo')}`;

/**
 * An unfilled description falls back to the first talent's, and a missing picture to that talent's
 * and then to the pillar's. `baseId` is read from the English document because the overlaid
 * session can carry the translation's `_id`, such as `set-zh-Hant` for `set`.
 */
function readSession(
  core: ContentCore,
  pillar: ContentPillar,
  { baseDoc, translatedDoc }: Translatable<SessionRow>,
): PillarSession {
  const { sessionImage, ...session } = overlayLocationCopy(baseDoc, translatedDoc);
  const talents = readTalents(core, session.talents);
  // Undefined when nobody is linked, which the `?.` below allow for.
  const [first] = talents;
  return {
    ...session,
    baseId: baseDoc._id,
    talents,
    description: isFilled(session.description) ? session.description : first?.description,
    image: core.getImageUrl(sessionImage) ?? first?.image ?? pillar.defaultMissingPictureUrl,
    floorMap: readFloorMap(session.floorMap),
    popupStyle: pillar.popupStyle,
  };
}

/**
 * The query already orders by the English name, but the partners are sorted again here: the
 * editors' order comes first, and the name that is shown can be a translated one.
 */
function readPartners(
  core: ContentCore,
  pillar: ContentPillar,
  rows: Maybe<Translatable<PartnerRow>[]>,
): PartnerBrand[] {
  const brands = readRows(rows, ({ baseDoc, translatedDoc }) => {
    const shown = translatedDoc ?? baseDoc;
    // The pillar's picture stands in only when no logo is stored. A stored logo without a usable
    // picture, such as `{}`, gives null.
    const logo = shown.logo ? core.getImageUrl(shown.logo) : pillar.defaultMissingPictureUrl;
    const doc: PartnerBrand = { ...shown, logo, floorMap: readFloorMap(shown.floorMap) };
    // The editors' order refers to English ids, so a brand shown as `a-zh-Hant` is still looked up
    // as `a`.
    return { doc, orderId: withoutDraft(baseDoc._id), name: shown.name };
  });
  return orderBrands(brands, pillar.brandOrderIds).map(({ doc }) => doc);
}

/**
 * With a translation, the linked talents and brands are the translation's own, not the English
 * document's. Unlike for partners, the pillar's picture stands in whenever no URL comes out.
 */
function readArticle(
  core: ContentCore,
  pillar: ContentPillar,
  { baseDoc, translatedDoc }: Translatable<ArticleRow>,
): PillarArticle {
  const article = translatedDoc ?? baseDoc;
  return {
    ...article,
    image: core.getImageUrl(article.image) ?? pillar.defaultMissingPictureUrl,
    talents: readTalents(core, article.talents),
    brands: readRows(article.brands, (row) => {
      // Each linked brand picks its own language, so an article without a translation can still
      // name translated brands.
      const brand = row.translatedDoc ?? row.baseDoc;
      return { ...brand, logo: core.getImageUrl(brand.logo) };
    }),
  };
}

export interface PillarDataOptions {
  by?: 'id' | 'slug';
  /** Bypasses the cache and the CMS's CDN. */
  fresh?: boolean;
}

/** Returns a pillar with its items; null if it is missing or belongs to another edition. */
export async function getContentPillarData(
  core: ContentCore,
  idOrSlug: string,
  language: LanguageCode = 'en',
  { by = 'id', fresh = false }: PillarDataOptions = {},
): Promise<PillarContent | null> {
  const pillar =
    by === 'slug'
      ? await getContentPillarBySlug(core, idOrSlug, language)
      : await getContentPillarById(core, idOrSlug, language, fresh);
  if (!pillar) return null;

  const activeEventId = await getMainEventId(core);
  const inEdition = activeEventScopeClause(activeEventId) + isActiveVisibilityClause();
  // The arguments become part of the query text, so they must be GROQ from the code, while ids and
  // the language travel as parameters. The key uses the pillar's id, so a lookup by slug and one
  // by id share their rows.
  const read = <Row>(type: string, clause: string, order: string, projection: string) =>
    core.fetchWithCache<Row[]>(
      `content_pillar_data_v3_${pillar._id}_${activeEventId ?? 'any'}_${language}`,
      `*[_type == "${type}" && $pillarId in contentPillars[]._ref && language == "en"${clause}]
        | order(${order})${projection}`,
      { pillarId: pillar._id, language, activeEventId },
      CACHE_CONFIG.SHORT_LIVED,
      { fresh, useCdn: !fresh },
    );

  switch (pillar.type) {
    case 'schedule': {
      // The two projections differ in the place alone: the second has no fallback to the location
      // of the event.
      const projection = withTranslation(
        language,
        sessionFields(SESSION_PLACE, language),
        sessionFields(AREA, language),
      );
      const rows = await read<Translatable<SessionRow>>(
        'scheduleComponent',
        inEdition,
        'date asc',
        projection,
      );
      const scheduleItems = readRows(rows, (row) => readSession(core, pillar, row));
      return { pillar, type: 'schedule', scheduleItems };
    }
    case 'food': {
      const rows = await read<BoothRow>('brand', inEdition, 'name asc', `{${BOOTH}}`);
      const standIns = [pillar.logoUrl, pillar.defaultMissingPictureUrl];
      return {
        pillar,
        type: 'food',
        brands: readRows(rows, (row) => readBooth(core, row, standIns)),
      };
    }
    case 'brand': {
      const projection = withTranslation(language, PARTNER);
      const rows = await read<Translatable<PartnerRow>>('brand', inEdition, 'name asc', projection);
      return { pillar, type: 'brand', brands: readPartners(core, pillar, rows) };
    }
    // Articles aren't bound to an edition, so the clause asks for published documents that are no
    // drafts and leaves the event out.
    case 'article': {
      const rows = await read<Translatable<ArticleRow>>(
        'article',
        `${NOT_A_DRAFT} && status == "published"`,
        'publishedAt desc',
        withTranslation(language, articleFields(language)),
      );
      const articles = readRows(rows, (row) => readArticle(core, pillar, row));
      return { pillar, type: 'article', articles };
    }
    // A pillar of another type, such as `text`, lists nothing, so no items are fetched.
    default:
      return { pillar, type: 'other' };
  }
}
