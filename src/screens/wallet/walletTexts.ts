import type { Translate } from '../../i18n/textKeys';
import type { WalletVoucher } from '../../services/wallet/walletVoucher';
import { formatInstant, localizeInstant } from '../../utils/instant';
import { getRelativeTime } from '../../utils/relativeTime';
import { firstText, isFilled } from '../../utils/text';

/** "21/03/2026", a points card's date in Hong Kong. Invalid dates are returned unchanged. */
export const formatCardDate = (date: string | null | undefined): string =>
  firstText(formatInstant(date, 'DD/MM/YYYY'), date);

/** Formats a coupon's date in the same time zone, but in the phone's locale. */
export const formatVoucherDate = (date: string): string =>
  firstText(localizeInstant(date, undefined, {}), date);

/** A voucher's start and end date, from the CMS or else the back end, if it has them. */
export const usageDates = (voucher: WalletVoucher): string[] =>
  [
    firstText(voucher.displayValidFrom, voucher.validFrom),
    firstText(voucher.displayValidUntil, voucher.validUntil),
  ].filter(isFilled);

/** Splits a text into lines and removes bullets and hyphens that the editor typed. */
export const toBulletLines = (text: string): string[] =>
  text
    .split(/[\r\n]+/)
    .map((line) => line.replace(/^[\s•-]+/, '').trim())
    .filter(isFilled);

/** A short version of the payment id, which users can read out to the booth's staff. */
export const formatChargeId = (id = ''): string => id.replaceAll('-', '').slice(0, 9);

/** "2:05PM  03/21/2026", in the phone's time zone. Invalid dates are returned unchanged. */
export const formatPayTimestamp = (instant: string): string =>
  firstText(formatInstant(instant, 'h:mmA  MM/DD/YYYY', 'phone'), instant);

/** "03/21/2026  10 min. ago" */
export function formatHistoryListTime(instant: string, t: Translate): string {
  const date = formatInstant(instant, 'MM/DD/YYYY', 'phone');
  return date === '' ? '' : `${date}  ${getRelativeTime(instant, t)}`;
}
