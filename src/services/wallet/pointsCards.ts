/*
 * Turns raw points cards into `WalletCard` objects and decides how they can be used.
 * `normalizeWalletCard` fills the gaps in an answer, and the other card functions rely on its
 * result. `pickDefaultPayCard` chooses among cards, while `walletCardToVoucher` joins a card with
 * the texts of its template to make the voucher that the scan-and-pay checks take. The choice and
 * those checks count in whole points, so a balance of less than one point is worth nothing to
 * them.
 */
import { formatMoneyAmount, majorFromPts, minorToPts } from '../../utils/money';
import { asRecord, isRecord } from '../../utils/record';
import { asText, firstText, preferFilledText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { visibleBrandMarkUrl } from '../commerce/commerce';
import { hasRichText } from '../content/cms/cmsText';
import { type TemplateView, timeUntil, voucherGroup, type WalletVoucher } from './walletVoucher';

/** The event's number at the back end, in some answers as a string. */
export type WalletEventId = number | string;

/** A points card. Amounts are in minor units of its currency. */
export interface WalletCard {
  /**
   * Empty for an invalid row. `readWalletCards` drops such cards, but `normalizeWalletCard` by
   * itself returns them.
   */
  voucher_id: string;
  template_id: string;
  display: string;
  description: string | null;
  status: string;
  initial_amount: number;
  cached_balance: number;
  currency: string;
  event_id: WalletEventId | null;
  start_date: string | null;
  expiration_date: string | null;
  /**
   * The back end's own flag if it sends one. Otherwise it is worked out when the card is read, and
   * doesn't change when a start or end date passes later.
   */
  spendable: boolean;
  created_at: string;
  grant_key: string | null;
}

export const readEventId = (value: unknown): WalletEventId | undefined =>
  typeof value === 'number' ? value : asText(value);

export function normalizeWalletCard(value: unknown): WalletCard {
  const raw = asRecord(value);
  const status = asText(raw.status) ?? 'UNUSED';
  // A `cached_balance` of 0 counts as an answer, so `balance` is used only if the first is missing
  // or unreadable: 0 and 4000 give 0, but null and '4000' give 4000.
  const balance = numberOf(raw.cached_balance) ?? numberOf(raw.balance) ?? 0;
  const start = asText(raw.start_date) ?? null;
  const end = asText(raw.expiration_date) ?? null;
  // For a missing date both comparisons are false, so a card without dates is in time. Turning the
  // second into `timeUntil(end) > 0` would shut out cards that have no end.
  const isInTime = !(timeUntil(start) > 0) && !(timeUntil(end) <= 0);
  return {
    voucher_id: textOf(raw.voucher_id),
    template_id: textOf(raw.template_id),
    display: asText(raw.display) ?? '',
    description: asText(raw.description) ?? null,
    status,
    initial_amount: numberOf(raw.initial_amount) ?? balance,
    cached_balance: balance,
    currency: asText(raw.currency) ?? 'HKD',
    event_id: readEventId(raw.event_id) ?? null,
    start_date: start,
    expiration_date: end,
    spendable:
      typeof raw.spendable === 'boolean'
        ? raw.spendable
        : status === 'UNUSED' && balance > 0 && isInTime,
    created_at: asText(raw.created_at) ?? '',
    grant_key: asText(raw.grant_key) ?? null,
  };
}

/** Reads a list of cards. Rows without an id are dropped. */
export const readWalletCards = (rows: unknown): WalletCard[] =>
  (Array.isArray(rows) ? rows : [])
    .map(normalizeWalletCard)
    .filter(({ voucher_id }) => voucher_id !== '');

/** True for a points card in the list of vouchers, which contains both. */
export const isMonetaryVoucherRaw = (entry: unknown): boolean =>
  isRecord(entry) && (entry.cached_balance ?? entry.initial_amount ?? null) !== null;

/**
 * The `spendable` flag comes before the dates, so a spendable card gives null even if its start is
 * still ahead. Null also stands for no card at all, so it doesn't prove that there is one to pay
 * with.
 */
export function getCardInactiveReason(
  card: WalletCard | null | undefined,
): 'not_started' | 'expired' | 'other' | null {
  if (!card || card.spendable) return null;
  if (timeUntil(card.start_date) > 0) return 'not_started';
  return timeUntil(card.expiration_date) <= 0 ? 'expired' : 'other';
}

const pointsOn = (card: WalletCard) => minorToPts(card.cached_balance, card.currency);

/**
 * Of cards with equal points the first stays, because only a larger number replaces it. An empty
 * list gives null, which lets `pickDefaultPayCard` go on to its next choice.
 */
const richest = <Card extends WalletCard>(cards: Card[]) =>
  cards.reduce<Card | null>(
    (best, card) => (best === null || pointsOn(card) > pointsOn(best) ? card : best),
    null,
  );

/**
 * Being able to pay comes before wealth: a spendable card with 1 point beats one with 6 that can't
 * pay. Next come cards that open later, then any card, so the result is null only for an empty
 * list.
 */
export const pickDefaultPayCard = <Card extends WalletCard>(cards: Card[]): Card | null =>
  richest(cards.filter(({ spendable }) => spendable)) ??
  richest(cards.filter((card) => getCardInactiveReason(card) === 'not_started')) ??
  richest(cards);

/**
 * The hyphens go first, so they don't use up any of the eight characters: 'ab-cd-ef-12-34' becomes
 * '#abcdef12'.
 */
export const shortCardId = (id: string): string => `#${id.replaceAll('-', '').slice(0, 8)}`;

/** A balance in whole points, and their value. */
export function monetaryTitleParts(balance: number | undefined, currency?: string) {
  // The value is calculated back from the whole points and not from the balance, so that the two
  // agree. In HKD 50,000 minor units are 25 points, or 500; 11,000 are 5 points, or 100 and not
  // 110.
  const points = minorToPts(balance, currency);
  return {
    points: formatMoneyAmount(points),
    amount: formatMoneyAmount(majorFromPts(points)),
    currency: firstText(currency, 'HKD').toUpperCase(),
  };
}

const FINAL_STATUSES = ['DEPLETED', 'REDEEMED', 'EXPIRED', 'CANCELLED'];

export function walletCardToVoucher(card: WalletCard, view: TemplateView = {}): WalletVoucher {
  // Any status that isn't final, such as 'PENDING', becomes 'UNUSED'. The checks below treat
  // everything else as a reason not to pay.
  const status = FINAL_STATUSES.includes(card.status) ? card.status : 'UNUSED';
  const { points, amount, currency } = monetaryTitleParts(card.cached_balance, card.currency);
  const description = hasRichText(view.description) ? view.description : card.description;
  return {
    id: card.voucher_id,
    templateId: card.template_id,
    status,
    type: 'internal',
    kind: 'monetary',
    title: preferFilledText(view.title, card.display) ?? `${points} Points (${amount} ${currency})`,
    description: typeof description === 'string' ? description.trim() : (description ?? ''),
    imageUrl: view.imageUrl ?? null,
    isRedeemed: status === 'DEPLETED' || status === 'REDEEMED',
    termsAndConditions: view.termsAndConditions ?? '',
    validFrom: card.start_date ?? '',
    validUntil: card.expiration_date ?? '',
    displayValidFrom: firstText(view.displayValidFrom, card.start_date),
    displayValidUntil: firstText(view.displayValidUntil, card.expiration_date),
    location: view.location ?? '',
    cachedBalance: card.cached_balance,
    currency: card.currency,
    spendable: card.spendable,
    grantKey: preferFilledText(card.grant_key),
  };
}

export const isMonetaryVoucherAvailable = (voucher: WalletVoucher): boolean =>
  voucher.kind === 'monetary' && voucherGroup(voucher) === 'available';

const holdsPoints = ({ cachedBalance, currency }: WalletVoucher) =>
  minorToPts(cachedBalance, currency) > 0;

/**
 * Decides whether the button is there at all; `isMonetaryScanAndPayEnabled` decides whether it
 * works. A card with points that starts tomorrow has the button, but disabled.
 */
export const canShowMonetaryScanAndPay = (voucher: WalletVoucher): boolean =>
  isMonetaryVoucherAvailable(voucher) && holdsPoints(voucher);

/**
 * The first reason that applies is given, so the order matters: a 'DEPLETED' card past its end
 * date gives 'status' and not 'expired'.
 */
export function getMonetaryScanAndPayBlockReason(
  voucher: WalletVoucher,
): 'status' | 'zero_balance' | 'not_started' | 'expired' | null {
  if (voucher.status !== 'UNUSED') return 'status';
  if (!holdsPoints(voucher)) return 'zero_balance';
  if (timeUntil(voucher.validFrom) > 0) return 'not_started';
  if (timeUntil(voucher.validUntil) <= 0) return 'expired';
  // The dates allow the payment here, but the card is marked as not spendable, which is reported
  // as 'not_started'. An undefined flag doesn't block.
  return voucher.spendable === false ? 'not_started' : null;
}

export const isMonetaryScanAndPayEnabled = (voucher: WalletVoucher): boolean =>
  getMonetaryScanAndPayBlockReason(voucher) === null;

interface TopUpPackage {
  grants?: { grant_key?: string | null }[];
  brandMarkUrl?: string | null;
  showBrandMark?: boolean | null;
}

/** The partner logo of the package that a card was bought with. */
export function brandMarkUrlForGrant(
  grantKey: string | null | undefined,
  packages: readonly TopUpPackage[] | undefined,
): string | null {
  const key = preferFilledText(grantKey);
  // Without this, an undefined key would equal the missing `grant_key` of some grant, and a card
  // without a key would get that package's logo.
  if (key === undefined) return null;
  return visibleBrandMarkUrl(
    packages?.find(({ grants }) => grants?.some(({ grant_key }) => grant_key === key)),
  );
}
