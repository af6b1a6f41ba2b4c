import type { Translate } from '../../../i18n/textKeys';
import { getCardInactiveReason, type WalletCard } from '../../../services/wallet/pointsCards';
import { firstText, isFilled } from '../../../utils/text';
import { formatCardDate } from '../walletTexts';

/**
 * The cards that a payment can draw on. Balance and `spendable` are those that the vendor's lookup
 * gave; the wallet's own list only fills in what that left out.
 */
export function listPayableCards(
  offered: WalletCard[],
  known: WalletCard[],
  lockedVoucherId?: string,
): WalletCard[] {
  return offered
    .filter(({ cached_balance }) => cached_balance > 0)
    .filter(({ voucher_id }) => !isFilled(lockedVoucherId) || voucher_id === lockedVoucherId)
    .map((card) => {
      const twin = known.find(({ voucher_id }) => voucher_id === card.voucher_id);
      return {
        ...card,
        template_id: firstText(card.template_id, twin?.template_id),
        start_date: card.start_date ?? twin?.start_date ?? null,
        expiration_date: card.expiration_date ?? twin?.expiration_date ?? null,
      };
    });
}

export const isCardSpendable = (card: WalletCard | null): boolean => card?.spendable === true;

/** The day on which a card opens, while that lies ahead. */
export const openingDate = (card: WalletCard | null): string | undefined =>
  getCardInactiveReason(card) === 'not_started' ? formatCardDate(card?.start_date) : undefined;

/** Why a card can't pay; nothing for one that can. */
export function inactiveHintForCard(card: WalletCard | null, t: Translate): string | undefined {
  const reason = getCardInactiveReason(card);
  if (reason === null) return undefined;
  const date = openingDate(card);
  if (date !== undefined) return t('payByPoints.scanAvailableFrom', { date });
  return t(reason === 'expired' ? 'payByPoints.scanExpired' : 'payByPoints.cardNotActiveYet');
}
