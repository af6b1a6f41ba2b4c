import { picturePath } from './festival/cms.ts';
import { type Collection, COLLECTIONS, type Product } from './festival/merch.ts';

/** The Dock Shop's catalogue, in the format of the real shop's commerce platform. */

const edges = <Node>(nodes: Node[]) => ({ edges: nodes.map((node) => ({ node })) });

function toProduct(product: Product) {
  const { key, soldOut = [], options = ['Default Title'], alsoShown = [] } = product;
  return {
    id: `gid://shopify/Product/${key}`,
    handle: key,
    title: product.name,
    description: product.about,
    productType: product.type ?? '',
    maxPerOrder: product.maxPerOrder ?? null,
    bundleOnly: product.bundleOnly ?? false,
    images: edges([product.picture, ...alsoShown].map((id) => ({ url: picturePath(id) }))),
    variants: edges(
      options.map((title, index) => ({
        id: `gid://shopify/ProductVariant/${key}-${index + 1}`,
        title,
        price: product.price.toFixed(2),
        availableForSale: soldOut !== true && !soldOut.includes(title),
      })),
    ),
  };
}

export const CATALOGUE = Object.values<Collection>(COLLECTIONS).map((collection, index) => ({
  ...collection,
  id: `gid://shopify/Collection/${7001 + index}`,
  products: collection.products.map(toProduct),
}));

/** All variants, each with its product. */
export const VARIANTS = CATALOGUE.flatMap(({ products }) => products).flatMap((product) =>
  product.variants.edges.map(({ node: variant }) => ({ product, variant })),
);
