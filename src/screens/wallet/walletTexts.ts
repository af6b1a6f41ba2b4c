import type { Translate } from '../../i18n/textKeys';
import type { WalletVoucher } from '../../services/wallet/walletVoucher';
import { formatInstant, localizeInstant } from '../../utils/instant';
import { getRelativeTime } from '../../utils/relativeTime';
import { firstText, isFilled } from '../../utils/text';

/** A points card's date in Hong Kong: "21/03/2026". A text that is no date stays as it is. */
export const formatCardDate = (date: string | null | undefined): string =>
  firstText(formatInstant(date, 'DD/MM/YYYY'), date);

const PHONE_LOCALE = new Intl.DateTimeFormat().resolvedOptions().locale;

/** The same for a coupon, written as the phone's language writes dates. */
export const formatVoucherDate = (date: string): string =>
  firstText(localizeInstant(date, PHONE_LOCALE, {}), date);

/** The start and end that a voucher has, as the CMS tells them, else as the back end does. */
export const usageDates = (voucher: WalletVoucher): string[] =>
  [
    firstText(voucher.displayValidFrom, voucher.validFrom),
    firstText(voucher.displayValidUntil, voucher.validUntil),
  ].filter(isFilled);

/** The lines of a text, without the bullets and hyphens that an editor has typed before them. */
export const toBulletLines = (text: string): string[] =>
  text
    .split(/[\r\n]+/)
    .map((line) => line.replace(/^[\s•-]+/, '').trim())
    .filter(isFilled);

/** What a visitor reads out to the booth's staff. */
export const formatChargeId = (id = ''): string => id.replaceAll('-', '').slice(0, 9);

/** "2:05PM  03/21/2026", by the phone's clock. A text that is no date stays as it is. */
export const formatPayTimestamp = (instant: string): string =>
  firstText(formatInstant(instant, 'h:mmA  MM/DD/YYYY', 'phone'), instant);

/** "03/21/2026  10 min. ago" */
export function formatHistoryListTime(instant: string, t: Translate): string {
  const date = formatInstant(instant, 'MM/DD/YYYY', 'phone');
  return date === '' ? '' : `${date}  ${getRelativeTime(instant, t)}`;
}
