import { asRecord, isRecord } from '../../utils/record';
import { asText, hasText, textOf } from '../../utils/text';

/** The catalogue lives in a commerce platform, which wraps the entries of each list like this. */
export interface Connection<Node> {
  edges: { node: Node }[];
}

export interface ShopCollection {
  /** The platform's global id, and the collection's key among the favourites. */
  id: string;
  /** Names the collection in the CMS and in all later calls. */
  handle: string;
  title: string;
  imageUrl?: string;
}

export interface ShopVariant {
  id: string;
  /** "Default Title" marks a product without options. */
  title: string;
  /** In dollars, not cents. */
  price: string | number;
  availableForSale: boolean;
  image?: { url: string } | null;
}

export interface ShopProduct {
  id: string;
  title: string;
  handle: string;
  description?: string | null;
  productType?: string | null;
  maxPerOrder?: number | null;
  /** Sold only beside a regular product. */
  bundleOnly?: boolean;
  images: Connection<{ url: string }>;
  variants: Connection<ShopVariant>;
}

/** A line of the list that the visitor is still filling: one for each variant. */
export interface WishlistItem {
  variantId: string;
  productId: string;
  productTitle: string;
  /** Empty for a product without options. */
  variantTitle: string;
  quantity: number;
  price: number;
  image: string;
  bundleOnly: boolean;
  handle: string;
  maxPerOrder: number | null;
}

export interface WishlistMetadata {
  collection_handle?: string;
  collection_title?: string;
}

/** A line of a submitted wishlist. */
export interface WishlistLine {
  product_title: string;
  variant_title: string;
  quantity: number;
  price: number | string;
  imageUrl?: string;
  image_url?: string;
}

export interface CreateWishlistRequest {
  items: (WishlistLine & { variantId: string; productId: string; barcode: string })[];
  metadata?: WishlistMetadata;
}

/** A submitted wishlist. Its collection stands in `metadata`, else at the top level. */
export interface Wishlist extends WishlistMetadata {
  wishlist_id: string;
  qr_code_token?: string;
  /** "ACTIVE", or "COMPLETED" once it was used at the till. */
  status: string;
  /** Until then a completed wishlist can be scanned again. */
  expires_at?: string;
  items: WishlistLine[];
  metadata?: WishlistMetadata | null;
}

export interface WishlistQrResponse {
  qr_token?: string;
  qrData?: { qr_token?: string };
  data?: { qr_token?: string };
  qr_code_token?: string;
  used_at?: string | null;
}

const recordsOf = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : []);

export const readCollections = (list: unknown): ShopCollection[] =>
  recordsOf(list).flatMap(({ id, handle, title, imageUrl }) =>
    hasText(id) && hasText(handle)
      ? { id, handle, title: textOf(title), imageUrl: asText(imageUrl) }
      : [],
  );

const readConnection = (connection: unknown) => ({
  edges: recordsOf(asRecord(connection).edges).filter(({ node }) => isRecord(node)),
});

/** The products come bare, or each in an edge. */
export const readProducts = (list: unknown): ShopProduct[] =>
  recordsOf(list)
    .map((entry) => (isRecord(entry.node) ? entry.node : entry))
    .filter(({ id }) => hasText(id))
    .map((product) => {
      const [images, variants] = [product.images, product.variants].map(readConnection);
      return { ...product, images, variants } as unknown as ShopProduct;
    });

export const readWishlists = (list: unknown): Wishlist[] =>
  recordsOf(list).flatMap((wishlist) => {
    const id = textOf(wishlist.wishlist_id);
    const items = recordsOf(wishlist.items);
    return id === '' ? [] : ({ ...wishlist, wishlist_id: id, items } as unknown as Wishlist);
  });
