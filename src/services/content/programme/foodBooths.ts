/*
 * Loads food booths by the ids of their English documents and turns each stored row into a
 * `FoodBooth` in one language. `getFoodBoothsByIds` gets the rows from `readBoothRows`, which asks
 * the CMS, saves one copy per booth and language, and offers those copies as the second source.
 * The translation is nested in each row, so `readBooth` can choose between the two versions field
 * by field. The pictures of the food pillar are passed along for booths without a logo.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { isFilled } from '../../../utils/text';
import type { CmsImage, GalleryPhoto, Maybe } from '../cms/cmsTypes';
import { NEVER_FRESH } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, translatedCopy } from '../cms/groq';
import { readRows } from '../cms/reading';
import {
  BRAND_FIELDS,
  readFloorMap,
  type BrandSocials,
  type PillarFloorMap,
  type StoredFloorMap,
} from './brands';

export interface FoodBooth {
  /** The id of the English document, whatever the language. */
  _id: string;
  baseId: string;
  /** The English name. */
  baseName?: Maybe<string>;
  name?: Maybe<string>;
  introduction?: Maybe<string>;
  language?: Maybe<string>;
  logo: string | null;
  foodMenuImage: string | null;
  sitemapImage: string | null;
  photos?: GalleryPhoto[];
  cuisines: string[];
  isExhibitor: boolean;
  /** The exhibitor's account in the CRM. */
  sfAccountId?: string;
  boothNumber?: Maybe<string>;
  floorMap?: PillarFloorMap;
  socials: BrandSocials;
}

/**
 * These fields can differ by language. `BoothRow` holds them for English and nests them again
 * under `translated`. A new field must also be added to the translated part of `BOOTH`, or it
 * stays English.
 */
interface BoothCopy {
  name?: Maybe<string>;
  introduction?: Maybe<string>;
  language?: Maybe<string>;
  logo?: Maybe<CmsImage>;
  foodMenuImage?: Maybe<CmsImage>;
  sitemapImage?: Maybe<CmsImage>;
  photos?: unknown;
}

export interface BoothRow extends BoothCopy {
  _id: string;
  cuisines?: unknown;
  isExhibitor?: Maybe<boolean>;
  sfAccountId?: unknown;
  boothNumber?: Maybe<string>;
  floorMap?: StoredFloorMap;
  /**
   * This is required because the query always builds the object, though each address in it can be
   * null.
   */
  socials: BrandSocials;
  eventHero?: Maybe<CmsImage>;
  translated?: Maybe<BoothCopy>;
}

const PICTURES = 'foodMenuImage, sitemapImage, photos';

export const BOOTH = `
  ${BRAND_FIELDS}, ${PICTURES}, cuisines, isExhibitor, sfAccountId,
  "eventHero": parentEvent->heroImage,
  "translated": ${translatedCopy(`name, introduction, language, logo, ${PICTURES}`)}`;

/**
 * The test is for filled text, so an empty translation falls back to English, which `??` would not
 * do.
 */
const filledOr = (text: Maybe<string>, english: Maybe<string>) => (isFilled(text) ? text : english);

/**
 * Reads a booth. Each missing translation falls back to English. `standIns` are the pictures for a
 * booth without a logo.
 */
export function readBooth(
  core: ContentCore,
  row: BoothRow,
  standIns: readonly (string | null)[],
): FoodBooth {
  const copy = row.translated;
  const logos = [
    core.getImageUrl(copy?.logo ?? row.logo),
    ...standIns,
    core.getImageUrl(row.eventHero),
  ];
  // `cuisines` and `sfAccountId` arrive as unknown, so their types are checked here: a value that
  // is not an array becomes an empty list, and an account that is not a string becomes undefined.
  return {
    _id: row._id,
    baseId: row._id,
    baseName: row.name,
    name: filledOr(copy?.name, row.name),
    introduction: filledOr(copy?.introduction, row.introduction),
    language: filledOr(copy?.language, row.language),
    logo: logos.find(isFilled) ?? null,
    foodMenuImage: core.getImageUrl(copy?.foodMenuImage ?? row.foodMenuImage),
    sitemapImage: core.getImageUrl(copy?.sitemapImage ?? row.sitemapImage),
    photos: core.galleryPhotos(copy?.photos ?? row.photos),
    cuisines: Array.isArray(row.cuisines) ? row.cuisines : [],
    isExhibitor: row.isExhibitor === true,
    sfAccountId: typeof row.sfAccountId === 'string' ? row.sfAccountId.trim() : undefined,
    boothNumber: row.boothNumber,
    floorMap: readFloorMap(row.floorMap),
    socials: row.socials,
  };
}

interface PillarPictures {
  logo?: Maybe<CmsImage>;
  defaultMissingPicture?: Maybe<CmsImage>;
}

/**
 * Only the query below selects the pillar. `readBooth` takes its pictures as an argument instead,
 * so it also works with rows that have no pillar.
 */
interface BoothWithPillar extends BoothRow {
  foodPillar?: Maybe<PillarPictures & { translated?: Maybe<PillarPictures> }>;
}

/**
 * The pillar references are followed first and then filtered, and `[0]` takes the first English
 * food pillar, or null if there is none.
 */
const BOOTHS_BY_ID = `*[
  _type == "brand" && _id in $brandIds && language == "en"${NOT_A_DRAFT}
]{
  ${BOOTH},
  "foodPillar": (contentPillars[]->)[language == "en" && type == "food"][0]{
    logo, defaultMissingPicture, "translated": ${translatedCopy('logo, defaultMissingPicture')}
  }
}`;

/**
 * The language belongs in the key because a row contains the translation for one language only.
 */
const boothKey = (id: string, language: LanguageCode) => `brand:booth:${id}:${language}`;

/** Each booth is cached separately, since the next request can be for another list of ids. */
function readBoothRows(core: ContentCore, brandIds: readonly string[], language: LanguageCode) {
  const ask = async () => {
    const params = { brandIds, language };
    const found = await core.client.fetch<BoothWithPillar[]>(BOOTHS_BY_ID, params, {
      useCdn: false,
    });
    // Puts the rows in the order of the ids, with null for each one not found: ids a, b, c and an
    // answer of c, a give a, null, c.
    const rows = brandIds.map((id) => found?.find((row) => row?._id === id) ?? null);
    // The nulls are saved too, so the old copy of a deleted booth is overwritten and cannot return
    // from the cache. They are removed only afterwards, as `rows` and `brandIds` must line up by
    // index here.
    await Promise.all(
      brandIds.map((id, index) =>
        core.saveToCache(boothKey(id, language), rows[index], NEVER_FRESH),
      ),
    );
    return rows.filter((row) => row !== null);
  };
  return core.answerOrCopy(ask(), async () => {
    const copies = await Promise.all(
      brandIds.map((id) => core.getFromCache<BoothWithPillar | null>(boothKey(id, language), true)),
    );
    // A saved null still counts as a copy, so a list of deleted booths gives an empty answer. Null
    // is returned only if no id has a copy. If just some have one, the list holds those booths
    // alone.
    return copies.some(Boolean) ? { data: copies.flatMap((copy) => copy?.data ?? []) } : null;
  });
}

/** Returns the booths in the order of the ids. Deleted ones are left out. */
export async function getFoodBoothsByIds(
  core: ContentCore,
  brandIds: readonly string[],
  language: LanguageCode = 'en',
): Promise<FoodBooth[]> {
  // An empty list is answered without a request.
  if (brandIds.length === 0) return [];
  return readRows(await readBoothRows(core, brandIds, language), (row) => {
    // The pillar's logo comes before its general picture, and for each of them the translated
    // version is preferred.
    const pillar = row.foodPillar;
    return readBooth(core, row, [
      core.getImageUrl(pillar?.translated?.logo ?? pillar?.logo),
      core.getImageUrl(pillar?.translated?.defaultMissingPicture ?? pillar?.defaultMissingPicture),
    ]);
  });
}

export async function getFoodBooth(
  core: ContentCore,
  brandId: string,
  language: LanguageCode = 'en',
): Promise<FoodBooth | null> {
  // A booth that was not found leaves the list empty, which becomes null here.
  return (await getFoodBoothsByIds(core, [brandId], language))[0] ?? null;
}
