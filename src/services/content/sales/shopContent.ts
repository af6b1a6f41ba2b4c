/*
 * Reads the shop's merch cards, collection details and wishlist rules from the CMS. Cards and
 * collections share one builder, shopList, which takes a description of the document type and
 * returns the function that fetches it. Each reader first asks for the active event, which narrows
 * the query and is part of the cache key. On failure they log the error and return an empty list
 * or null.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { PortableTextBlock } from '../cms/cmsText';
import type { Maybe, Translatable } from '../cms/cmsTypes';
import { SHOP_CACHE } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { translatedCopy, withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';
import { getMainEventId } from '../edition/activeEvent';
import { activeEventScopeClause } from '../edition/eventScope';
import { pickWishlistRules } from './wishlistRules';

export interface MerchPreviewCard {
  title?: Maybe<string>;
  subtitle?: Maybe<string>;
  thumbnailUrl?: Maybe<string>;
  previewImageUrl?: Maybe<string>;
  displayOrder?: Maybe<number>;
  isEnabled?: Maybe<boolean>;
}

export interface CollectionMetadata {
  /** The collection's handle at the shop's back end. */
  collectionHandle?: Maybe<string>;
  title?: Maybe<string>;
  subtitle?: Maybe<string>;
  description?: Maybe<string>;
  thumbnailUrl?: Maybe<string>;
  displayOrder?: Maybe<number>;
  isEnabled?: Maybe<boolean>;
  /**
   * The text of the QR code at the shop's entrance. Without one, the collection opens without a
   * scan.
   */
  qrCodeSecret?: Maybe<string>;
  language?: Maybe<string>;
}

const CARD = `
  title, subtitle, displayOrder, isEnabled,
  "thumbnailUrl": thumbnailImage.asset->url, "previewImageUrl": previewImage.asset->url`;

const COLLECTION = `
  collectionHandle, title, subtitle, description, displayOrder, isEnabled, qrCodeSecret, language,
  "thumbnailUrl": thumbnailImage.asset->url`;

interface ShopList<T> {
  type: 'merchPreview' | 'collectionMetadata';
  /** The name in log messages. */
  name: string;
  /**
   * Used for the English document and its translation alike, since either may become the whole
   * entry.
   */
  fields: string;
  /** The fields that aren't translated. */
  switches: (english: T) => Partial<T>;
}

/**
 * Lists the enabled documents of a type, each fully translated or fully in English. Empty if they
 * can't be read.
 */
const shopList =
  <T>({ type, name, fields, switches }: ShopList<T>) =>
  async (core: ContentCore, language: LanguageCode = 'en'): Promise<T[]> => {
    try {
      // This stands inside the try so that a failed lookup of the event also ends in an empty
      // list.
      const activeEventId = await getMainEventId(core);
      // With no active event the key says 'any', which keeps that list apart from the list of an
      // event.
      const rows = await core.fetchWithCache<Translatable<T>[]>(
        `${type}:enabled:v2:${activeEventId ?? 'any'}:${language}`,
        `*[_type == "${type}" && isEnabled == true && language == "en"${activeEventScopeClause(activeEventId)}]
          | order(displayOrder asc)${withTranslation(language, fields)}`,
        { language, activeEventId },
        SHOP_CACHE,
      );
      // The switches are spread last so that the English values win. If English has order 2 and
      // the translation 9, the entry has order 2 with the translated texts.
      return readRows(rows, ({ baseDoc, translatedDoc }) => ({
        ...(translatedDoc ?? baseDoc),
        ...switches(baseDoc),
      }));
    } catch (error) {
      logError(`[Sanity] Failed to fetch ${name}:`, error);
      return [];
    }
  };

export const getMerchPreviewCards = shopList<MerchPreviewCard>({
  type: 'merchPreview',
  name: 'merch preview cards',
  fields: CARD,
  switches: ({ isEnabled, displayOrder }) => ({ isEnabled, displayOrder }),
});

export const getCollectionMetadata = shopList<CollectionMetadata>({
  type: 'collectionMetadata',
  name: 'collection metadata',
  fields: COLLECTION,
  // The QR text is taken from English because a translation that lacks it would open the
  // collection without a scan.
  switches: ({ isEnabled, displayOrder, qrCodeSecret }) => ({
    isEnabled,
    displayOrder,
    qrCodeSecret,
  }),
});

/** The active event's rules for wishlists. If they are null, the screen shows the app's own. */
export async function getWishlistRules(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<PortableTextBlock[] | null> {
  try {
    const activeEventId = await getMainEventId(core);
    // The rules are stored on the event, so without one there is nothing to query.
    if (activeEventId === null) return null;
    // Both versions are fetched as stored and typed unknown; pickWishlistRules copes with a wrong
    // shape and chooses between them.
    const rules = await core.fetchWithCache<{ english: unknown; translated: unknown }>(
      `event:wishlistRules:v1:${activeEventId}:${language}`,
      `*[_type == "event" && _id == $activeEventId][0]{
        "english": wishlistRules, "translated": ${translatedCopy('wishlistRules')}.wishlistRules
      }`,
      { language, activeEventId },
      SHOP_CACHE,
    );
    // The query gives null if the event document doesn't exist, hence the optional access.
    return pickWishlistRules(rules?.english, rules?.translated);
  } catch (error) {
    logError('[Sanity] Failed to fetch wishlist rules:', error);
    return null;
  }
}
