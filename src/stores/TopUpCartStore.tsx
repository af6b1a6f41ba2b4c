import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import type { ConditionInputs } from '../services/payments/cardPrefix';
import { stateRegistry } from '../services/session/stateRegistry';
import {
  computeMaxTopUpQuantity,
  computeTopUpCartTotals,
  findLine,
  type TopUpCartAddResult,
  type TopUpCartLine,
  validateTopUpCartAddition,
} from '../services/topup/cartRules';
import type { TopUp } from '../services/topup/topUpRecord';
import { isPointsTopUp } from '../utils/topUpFees';

export interface TopUpCart {
  /** At most one line, since an order can hold only one top-up. */
  cartItems: TopUpCartLine[];
  /** The held ticket that an upgrade applies to. */
  originTicketGuid: string | null;
  /** The ticket that the user has picked. */
  selectedTicketGuid: string | null;
  /** The first digits of the card, if they were asked for. */
  conditionInputs: ConditionInputs;
  /** True while a payment is running, even if the user has left the checkout. */
  isPaying: boolean;
}

const EMPTY_CART: TopUpCart = {
  cartItems: [],
  originTicketGuid: null,
  selectedTicketGuid: null,
  conditionInputs: {},
  isPaying: false,
};

/**
 * The actions read the latest cart and not the rendered one, so two in a row don't overwrite each
 * other.
 */
function createCartActions(publish: (cart: TopUpCart) => void) {
  let cart = EMPTY_CART;
  const change = (fields: Partial<TopUpCart>) => publish((cart = { ...cart, ...fields }));
  const ticketGuid = () => cart.originTicketGuid ?? cart.selectedTicketGuid;

  /** Sets the quantity of the top-up; doesn't add to the one in the cart. */
  const addToCart = (topUp: TopUp, quantity = 1): TopUpCartAddResult => {
    const result = validateTopUpCartAddition(cart.cartItems, topUp, quantity, ticketGuid());
    if (result.ok) change({ cartItems: [{ topUp, quantity }] });
    return result;
  };

  /** Removes this many of the top-up, or all of it. */
  const removeFromCart = (id: TopUp['id'], count = Infinity) =>
    change({
      cartItems: cart.cartItems
        .map((line) => (line.topUp.id === id ? { ...line, quantity: line.quantity - count } : line))
        .filter(({ quantity }) => quantity > 0),
    });

  /** Empties the cart, but keeps the chosen ticket. */
  const clearCart = () => change({ cartItems: [], conditionInputs: {} });

  return {
    addToCart,
    removeFromCart,

    /** Lowers the quantity by one, or to the limit if that is lower. Returns the new quantity. */
    lowerQuantity(topUp: TopUp): number {
      const line = findLine(cart.cartItems, topUp);
      if (!line) return 0;
      const quantity = Math.min(line.quantity - 1, computeMaxTopUpQuantity(topUp, ticketGuid()));
      if (quantity === 0) removeFromCart(topUp.id);
      else change({ cartItems: [{ topUp, quantity }] });
      return quantity;
    },

    /**
     * Empties a cart of the other kind: points and upgrades can't be bought together. Points belong
     * to no ticket, so they also reset the chosen one.
     */
    prepareFor(isPoints: boolean): void {
      if (isPoints) change({ originTicketGuid: null });
      if (cart.cartItems.some(({ topUp }) => isPointsTopUp(topUp) !== isPoints)) clearCart();
    },

    chooseTicket: (guid: string) => change({ originTicketGuid: guid, selectedTicketGuid: guid }),
    setOriginTicketGuid: (guid: string | null) => change({ originTicketGuid: guid }),
    setSelectedTicketGuid: (guid: string | null) => change({ selectedTicketGuid: guid }),

    /** Merges the inputs into those that are there. */
    setConditionInputs: (inputs: ConditionInputs) =>
      change({ conditionInputs: { ...cart.conditionInputs, ...inputs } }),
    clearConditionInputs: () => change({ conditionInputs: {} }),

    /** Returns false if a payment is running already, even one that hasn't been rendered yet. */
    startPaying(): boolean {
      if (cart.isPaying) return false;
      change({ isPaying: true });
      return true;
    },
    endPaying: () => change({ isPaying: false }),

    reset: () => change(EMPTY_CART),
  };
}

type TopUpCartStore = TopUpCart &
  ReturnType<typeof createCartActions> & {
    /** Excludes the service fee. */
    totalAmount: number;
  };

const TopUpCartContext = createContext<TopUpCartStore | null>(null);

export function TopUpCartProvider({ children }: { children: ReactNode }) {
  const [cart, setCart] = useState(EMPTY_CART);
  const [actions] = useState(() => createCartActions(setCart));

  useEffect(() => stateRegistry.register('TopUpCart', async () => actions.reset()), [actions]);

  const value = useMemo(
    () => ({ ...cart, ...actions, totalAmount: computeTopUpCartTotals(cart.cartItems).subTotal }),
    [cart, actions],
  );
  return <TopUpCartContext value={value}>{children}</TopUpCartContext>;
}

export function useTopUpCart(): TopUpCartStore {
  const store = useContext(TopUpCartContext);
  if (!store) throw new Error('useTopUpCart must be used within TopUpCartProvider');
  return store;
}
