import { asRecord, isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, hasText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';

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
  /** Read it through `optionName`. */
  title: string;
  /** In dollars, not cents. */
  price: number;
  availableForSale: boolean;
  image?: { url: string };
}

export interface ShopProduct {
  id: string;
  title: string;
  handle: string;
  description?: string;
  productType?: string;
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
  price: number;
  imageUrl: string;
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
  metadata?: WishlistMetadata;
}

export interface WishlistQrResponse {
  qr_token?: string;
  qrData?: { qr_token?: string };
  data?: { qr_token?: string };
  qr_code_token?: string;
  used_at?: string | null;
}

export const nodesOf = <Node>({ edges }: Connection<Node>): Node[] => edges.map(({ node }) => node);

/** Empty for a product without options, whose only variant the platform calls "Default Title". */
export const optionName = ({ title }: ShopVariant) => (title === 'Default Title' ? '' : title);

export const readCollections = (list: unknown): ShopCollection[] =>
  recordsOf(list).flatMap(({ id, handle, title, imageUrl }) =>
    hasText(id) && hasText(handle)
      ? { id, handle, title: textOf(title), imageUrl: asText(imageUrl) }
      : [],
  );

const readConnection = <Node>(
  connection: unknown,
  readNode: (node: UnknownRecord) => Node | undefined,
): Connection<Node> => ({
  edges: recordsOf(asRecord(connection).edges).flatMap((edge) => {
    const node = readNode(asRecord(edge.node));
    return node === undefined ? [] : { node };
  }),
});

const readPicture = ({ url }: UnknownRecord) => (hasText(url) ? { url } : undefined);

function readVariant(variant: UnknownRecord): ShopVariant | undefined {
  if (!hasText(variant.id)) return undefined;
  return {
    id: variant.id,
    title: textOf(variant.title),
    price: numberOf(variant.price) ?? 0,
    availableForSale: Boolean(variant.availableForSale),
    image: readPicture(asRecord(variant.image)),
  };
}

/** The products come bare, or each in an edge. */
export const readProducts = (list: unknown): ShopProduct[] =>
  recordsOf(list).flatMap((entry) => {
    const product = isRecord(entry.node) ? entry.node : entry;
    if (!hasText(product.id)) return [];
    return {
      id: product.id,
      title: textOf(product.title),
      handle: textOf(product.handle),
      description: asText(product.description),
      productType: asText(product.productType),
      maxPerOrder: numberOf(product.maxPerOrder),
      bundleOnly: Boolean(product.bundleOnly),
      images: readConnection(product.images, readPicture),
      variants: readConnection(product.variants, readVariant),
    };
  });

const readMetadata = (record: UnknownRecord): WishlistMetadata => ({
  collection_handle: asText(record.collection_handle),
  collection_title: asText(record.collection_title),
});

function readLine(line: UnknownRecord): WishlistLine {
  const quantity = numberOf(line.quantity) ?? 0;
  return {
    product_title: textOf(line.product_title),
    variant_title: textOf(line.variant_title),
    quantity: quantity === 0 ? 1 : quantity,
    price: numberOf(line.price) ?? 0,
    imageUrl: asText(line.imageUrl) ?? textOf(line.image_url),
  };
}

export const readWishlists = (list: unknown): Wishlist[] =>
  recordsOf(list).flatMap((wishlist) => {
    const id = textOf(wishlist.wishlist_id);
    if (id === '') return [];
    return {
      ...readMetadata(wishlist),
      wishlist_id: id,
      qr_code_token: asText(wishlist.qr_code_token),
      status: textOf(wishlist.status),
      expires_at: asText(wishlist.expires_at),
      items: recordsOf(wishlist.items).map(readLine),
      metadata: readMetadata(asRecord(wishlist.metadata)),
    };
  });

export const toWishlistLine = (item: WishlistItem): WishlistLine => ({
  product_title: item.productTitle,
  variant_title: item.variantTitle,
  quantity: item.quantity,
  price: item.price,
  imageUrl: item.image,
});
