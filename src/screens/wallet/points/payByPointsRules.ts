import type { Translate } from '../../../i18n/textKeys';
import type { AppRoutes } from '../../../routing/appRoutes';
import { getCardInactiveReason, type WalletCard } from '../../../services/wallet/pointsCards';
import type { Exhibitor } from '../../../services/wallet/walletService';
import { firstText, isFilled } from '../../../utils/text';
import { formatCardDate } from '../walletTexts';

export const exhibitorOf = (params: AppRoutes['PayByPoints']): Exhibitor => ({
  entity_id: params.entityId,
  event_id: params.eventId,
  booth_label: params.boothLabel,
});

/** A points card with its payments to this exhibitor whose outcome is unknown. */
export interface PayableCard extends WalletCard {
  /**
   * The amounts of payments that got no answer, in minor units. The card may have been charged for
   * them already, so they can be retried whatever its balance is now.
   */
  unsettledAmounts: number[];
}

interface CardSources {
  /** From the exhibitor request, which is authoritative for balance and `spendable`. */
  offered: WalletCard[];
  /** From the wallet's list, which only adds missing fields. */
  known: WalletCard[];
  /** Payments to this exhibitor whose outcome is unknown. */
  unsettled: { card: WalletCard; amount: number }[];
  lockedVoucherId?: string;
}

/** The cards that can be used for a payment, first those with an unsettled one. */
export function listPayableCards(sources: CardSources): PayableCard[] {
  const { offered, known, unsettled, lockedVoucherId } = sources;
  // An unsettled payment may have emptied its card, which the exhibitor request then leaves out.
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

/** Whether the card can pay any amount. */
export const canCardPay = (card: PayableCard | null): boolean =>
  card !== null && (card.spendable || card.unsettledAmounts.length > 0);

/** The dialog that explains why a card can't pay this amount (in minor units), if it can't. */
export function obstacleTo(
  card: PayableCard,
  amount: number,
): 'insufficient' | 'notActive' | undefined {
  if (card.unsettledAmounts.includes(amount)) return undefined;
  if (amount > card.cached_balance) return 'insufficient';
  return card.spendable ? undefined : 'notActive';
}

/** The first day that a card can be used, if it is in the future. */
export const openingDate = (card: WalletCard | null): string | undefined =>
  getCardInactiveReason(card) === 'not_started' ? formatCardDate(card?.start_date) : undefined;

/** Explains why a card can't pay. Undefined if it can. */
export function inactiveHintForCard(card: PayableCard | null, t: Translate): string | undefined {
  const reason = getCardInactiveReason(card);
  if (reason === null || canCardPay(card)) return undefined;
  const date = openingDate(card);
  if (date !== undefined) return t('payByPoints.scanAvailableFrom', { date });
  return t(reason === 'expired' ? 'payByPoints.scanExpired' : 'payByPoints.cardNotActiveYet');
}
