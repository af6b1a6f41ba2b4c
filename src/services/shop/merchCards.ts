import type { LanguageCode } from '../../i18n/i18n';
import { asText, firstText } from '../../utils/text';
import type { CollectionMetadata, MerchPreviewCard } from '../content/sales/shopContent';
import { sanityService } from '../content/sanityService';
import type { ShopCollection } from './shopRecords';
import { wishlistService } from './wishlistService';

/** A card of the merchandise list: a preview picture, or a collection to pick from. */
export interface MerchDisplayCard {
  /** Also its key in the favourites. */
  id: string;
  type: 'preview' | 'collection';
  title: string;
  subtitle: string;
  description?: string;
  imageUrl?: string;
  displayOrder?: number;
  handle?: string;
  qrCodeSecret?: string;
  previewImageUrl?: string;
}

const LAST = 999;

export const isMerchKey = (key: string) =>
  key.startsWith('preview-') || key.startsWith('gid://shopify/Collection/');

export const previewCard = (preview: MerchPreviewCard, position: number): MerchDisplayCard => ({
  id: `preview-${preview.displayOrder}-${position}`,
  type: 'preview',
  title: firstText(preview.title),
  subtitle: firstText(preview.subtitle, 'Preview Merch Now!'),
  imageUrl: asText(preview.thumbnailUrl),
  displayOrder: preview.displayOrder ?? undefined,
  previewImageUrl: asText(preview.previewImageUrl),
});

export const collectionCard = (
  collection: ShopCollection,
  metadata: CollectionMetadata,
): MerchDisplayCard => ({
  id: collection.id,
  type: 'collection',
  title: firstText(metadata.title, collection.title),
  subtitle: firstText(metadata.subtitle, 'Gift Shop Wishlist'),
  description: asText(metadata.description),
  imageUrl: asText(metadata.thumbnailUrl) ?? collection.imageUrl,
  displayOrder: metadata.displayOrder === 0 ? LAST : (metadata.displayOrder ?? LAST),
  handle: collection.handle,
  qrCodeSecret: metadata.qrCodeSecret ?? undefined,
});

/**
 * The previews, followed by the collections that the CMS describes, each in their original order.
 */
export async function getMerchCards(language: LanguageCode): Promise<MerchDisplayCard[]> {
  const [previews, collections, descriptions] = await Promise.all([
    sanityService.getMerchPreviewCards(language),
    wishlistService.getCollections(),
    sanityService.getCollectionMetadata(language),
  ]);
  return [
    ...previews.map(previewCard),
    ...collections.flatMap((collection) => {
      const metadata = descriptions.find((entry) => entry.collectionHandle === collection.handle);
      return metadata ? collectionCard(collection, metadata) : [];
    }),
  ];
}

/** Cards with the same order keep their positions. */
export const inDisplayOrder = (cards: readonly MerchDisplayCard[]): MerchDisplayCard[] =>
  [...cards].sort((one, other) => (one.displayOrder ?? LAST) - (other.displayOrder ?? LAST));
