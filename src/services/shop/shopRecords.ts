import { asRecord, isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, hasText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';

/** A list in the format of the commerce platform that holds the catalogue. */
export interface Connection<Node> {
  edges: { node: Node }[];
}

export interface ShopCollection {
  /** The platform's global id, which is also the collection's key in the favourites. */
  id: string;
  /** Identifies the collection in the CMS and in later requests. */
  handle: string;
  title: string;
  imageUrl?: string;
}

export interface ShopVariant {
  id: string;
  /** Use `optionName` to show it. */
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
  /** Only sold together with a regular product. */
  bundleOnly?: boolean;
  images: Connection<{ url: string }>;
  variants: Connection<ShopVariant>;
}

/** A line of the wishlist that the user is filling, one per variant. */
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

/** A submitted wishlist. Its collection is in `metadata`, or in older records at the top level. */
export interface Wishlist extends WishlistMetadata {
  wishlist_id: string;
  qr_code_token?: string;
  /** "ACTIVE", or "COMPLETED" once it has been scanned at the till. */
  status: string;
  /** A completed wishlist can be scanned again until then. */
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

/** The products are listed directly, or each inside an edge. */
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
