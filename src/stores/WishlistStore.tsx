import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import { i18n } from '../i18n/i18n';
import { stateRegistry } from '../services/session/stateRegistry';
import {
  nodesOf,
  optionName,
  type ShopProduct,
  type ShopVariant,
  type WishlistItem,
} from '../services/shop/shopRecords';
import {
  asLimit,
  countUnits,
  limitFor,
  limitMessage,
  lineLimit,
  overLimit,
  type ProductLimit,
} from '../services/shop/wishlistLimits';

interface WishlistState {
  /** In the order they were first added. They can belong to several collections. */
  wishlistItems: WishlistItem[];
  collectionHandle: string | null;
  collectionTitle: string | null;
  collectionLimit: number | null;
  /**
   * Kept in the store, since the user can leave the summary and open it again while the submission
   * runs.
   */
  isSubmitting: boolean;
}

const EMPTY: WishlistState = {
  wishlistItems: [],
  collectionHandle: null,
  collectionTitle: null,
  collectionLimit: null,
  isSubmitting: false,
};

type OnRefusal = (title: string, message: string) => void;

const newLine = (product: ShopProduct, variant: ShopVariant, quantity: number): WishlistItem => ({
  variantId: variant.id,
  productId: product.id,
  productTitle: product.title,
  variantTitle: optionName(variant),
  quantity,
  price: variant.price,
  image: variant.image?.url ?? nodesOf(product.images)[0]?.url ?? '',
  bundleOnly: product.bundleOnly === true,
  handle: product.handle,
  maxPerOrder: product.maxPerOrder ?? null,
});

/**
 * The actions read the latest list and not the rendered one, so two in a row don't overwrite each
 * other.
 */
function createWishlistActions(publish: (state: WishlistState) => void, onRefusal: OnRefusal) {
  let state = EMPTY;
  const change = (fields: Partial<WishlistState>) => publish((state = { ...state, ...fields }));
  const findLine = (variantId: string) =>
    state.wishlistItems.find((line) => line.variantId === variantId);
  const setQuantity = (line: WishlistItem, quantity: number) =>
    change({
      wishlistItems: state.wishlistItems.map((one) => (one === line ? { ...line, quantity } : one)),
    });

  const limitForProduct = (product: ShopProduct) =>
    limitFor(state.wishlistItems, product, state.collectionLimit);

  const showLimit = (limit: ProductLimit) =>
    onRefusal(i18n.t('shop.limitReached'), limitMessage(i18n.t, limit));

  const removeFromWishlist = (variantId: string) =>
    change({ wishlistItems: state.wishlistItems.filter((line) => line.variantId !== variantId) });

  /** Also resets the collection. */
  const clearWishlist = () => change({ ...EMPTY, isSubmitting: state.isSubmitting });

  return {
    limitForProduct,
    showLimit,
    removeFromWishlist,
    clearWishlist,

    /**
     * Returns false if nothing was added, and tells the user if a rule of the shop was the reason.
     */
    addToWishlist(product: ShopProduct, variantId: string, quantity: number): boolean {
      const variant = nodesOf(product.variants).find(({ id }) => id === variantId);
      if (!variant) return false;

      const limit = limitForProduct(product);
      if (quantity < 1 || quantity > limit.room) {
        showLimit(limit);
        return false;
      }
      if (product.bundleOnly && state.wishlistItems.length === 0) {
        onRefusal(
          'Bundle Item',
          'This is a bundle-only item. You must add a regular item to your wishlist first.',
        );
        return false;
      }

      const line = findLine(variantId);
      if (line) setQuantity(line, line.quantity + quantity);
      else change({ wishlistItems: [...state.wishlistItems, newLine(product, variant, quantity)] });
      return true;
    },

    /** A quantity can always be lowered, even if the list exceeds a limit. */
    updateQuantity(variantId: string, quantity: number): void {
      if (quantity <= 0) return removeFromWishlist(variantId);
      const line = findLine(variantId);
      const limit = lineLimit(state.wishlistItems, variantId, state.collectionLimit);
      if (!line || !limit) return;
      if (quantity > line.quantity && quantity > limit.room) showLimit(limit);
      else setQuantity(line, quantity);
    },

    /** What was picked during the submission stays. */
    removeSubmitted(submitted: readonly WishlistItem[]): void {
      const wishlistItems = state.wishlistItems
        .map((line) => {
          const sent = submitted.find(({ variantId }) => variantId === line.variantId);
          return { ...line, quantity: line.quantity - (sent?.quantity ?? 0) };
        })
        .filter(({ quantity }) => quantity > 0);
      if (wishlistItems.length > 0) change({ wishlistItems });
      else clearWishlist();
    },

    /** Does nothing while another submission is running. */
    async runSubmission(submit: () => Promise<void>): Promise<void> {
      if (state.isSubmitting) return;
      change({ isSubmitting: true });
      await submit().finally(() => change({ isSubmitting: false }));
    },

    setCollectionInfo: (handle: string, title: string) =>
      change({
        collectionHandle: handle,
        collectionTitle: title,
        collectionLimit: handle === state.collectionHandle ? state.collectionLimit : null,
      }),

    setCollectionLimit: (value: unknown) => change({ collectionLimit: asLimit(value) }),
  };
}

const summarize = ({ wishlistItems: lines, collectionLimit }: WishlistState) => ({
  totalItemsCount: countUnits(lines),
  totalAmount: lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0),
  hasBundleItems: lines.some(({ bundleOnly }) => bundleOnly),
  canCheckout: lines.some(({ bundleOnly }) => !bundleOnly) && !overLimit(lines, collectionLimit),
});

export type WishlistContextValue = WishlistState &
  ReturnType<typeof createWishlistActions> &
  ReturnType<typeof summarize>;

const WishlistContext = createContext<WishlistContextValue | null>(null);

interface WishlistProviderProps {
  /**
   * Tells the user which rule has prevented a change. Only the function of the first render is
   * used.
   */
  onRefusal: OnRefusal;
  children: ReactNode;
}

/** Holds the merchandise that the user has picked, in memory only, until it is submitted. */
export function WishlistProvider({ onRefusal, children }: WishlistProviderProps) {
  const [state, setState] = useState(EMPTY);
  const [actions] = useState(() => createWishlistActions(setState, onRefusal));

  useEffect(
    () => stateRegistry.register('Wishlist', async () => actions.clearWishlist()),
    [actions],
  );

  const value = useMemo(() => ({ ...state, ...actions, ...summarize(state) }), [state, actions]);
  return <WishlistContext value={value}>{children}</WishlistContext>;
}

export function useWishlist(): WishlistContextValue {
  const store = useContext(WishlistContext);
  if (!store) throw new Error('useWishlist must be used within WishlistProvider');
  return store;
}
