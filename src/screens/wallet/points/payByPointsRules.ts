import type { Translate } from '../../../i18n/textKeys';
import type { AppRoutes } from '../../../routing/appRoutes';
import { getCardInactiveReason, type WalletCard } from '../../../services/wallet/pointsCards';
import type { Exhibitor } from '../../../services/wallet/walletService';
import { firstText, isFilled } from '../../../utils/text';
import { formatCardDate } from '../walletTexts';

export const vendorOf = (params: AppRoutes['PayByPoints']): Exhibitor => ({
  entity_id: params.entityId,
  event_id: params.eventId,
  booth_label: params.boothLabel,
});

/** A card, as one vendor can charge it. */
export interface PayableCard extends WalletCard {
  /**
   * Of the payments that got no answer, in minor units. The card may have paid them already, so they
   * can be sent again whatever it holds now.
   */
  unsettledAmounts: number[];
}

interface CardSources {
  /** By the vendor's lookup, which decides on balance and `spendable`. */
  offered: WalletCard[];
  /** The wallet's own list: it only fills in what the lookup left out. */
  known: WalletCard[];
  /** Payments to this vendor whose outcome isn't known. */
  unsettled: { card: WalletCard; amount: number }[];
  lockedVoucherId?: string;
}

/** The cards that a payment can draw on, first those with an unsettled one. */
export function listPayableCards(sources: CardSources): PayableCard[] {
  const { offered, known, unsettled, lockedVoucherId } = sources;
  // An unsettled payment can have emptied its card, which the lookup may omit then.
  const emptied = unsettled.map(({ card }) => ({ ...card, cached_balance: 0, spendable: false }));
  const cards = new Map([...emptied, ...offered].map((card) => [card.voucher_id, card]));
  return [...cards.values()]
    .filter(({ voucher_id }) => !isFilled(lockedVoucherId) || voucher_id === lockedVoucherId)
    .map((card) => {
      const isThis = ({ voucher_id }: WalletCard) => voucher_id === card.voucher_id;
      const twin = known.find(isThis);
      return {
        ...card,
        template_id: firstText(card.template_id, twin?.template_id),
        start_date: card.start_date ?? twin?.start_date ?? null,
        expiration_date: card.expiration_date ?? twin?.expiration_date ?? null,
        unsettledAmounts: unsettled.filter((one) => isThis(one.card)).map(({ amount }) => amount),
      };
    })
    .filter((card) => card.cached_balance > 0 || card.unsettledAmounts.length > 0);
}

/** Whether the card can pay anything. */
export const canCardPay = (card: PayableCard | null): boolean =>
  card !== null && (card.spendable || card.unsettledAmounts.length > 0);

/** Why a card can't pay this amount (in minor units), as the dialog that says so; nothing when it can. */
export function obstacleTo(
  card: PayableCard,
  amount: number,
): 'insufficient' | 'notActive' | undefined {
  if (card.unsettledAmounts.includes(amount)) return undefined;
  if (amount > card.cached_balance) return 'insufficient';
  return card.spendable ? undefined : 'notActive';
}

/** The day on which a card opens, while that lies ahead. */
export const openingDate = (card: WalletCard | null): string | undefined =>
  getCardInactiveReason(card) === 'not_started' ? formatCardDate(card?.start_date) : undefined;

/** Why a card can't pay; nothing for one that can. */
export function inactiveHintForCard(card: PayableCard | null, t: Translate): string | undefined {
  const reason = getCardInactiveReason(card);
  if (reason === null || canCardPay(card)) return undefined;
  const date = openingDate(card);
  if (date !== undefined) return t('payByPoints.scanAvailableFrom', { date });
  return t(reason === 'expired' ? 'payByPoints.scanExpired' : 'payByPoints.cardNotActiveYet');
}
