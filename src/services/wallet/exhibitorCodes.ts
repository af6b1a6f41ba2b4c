import type { TextKey, Translate } from '../../i18n/textKeys';
import { type Exhibitor, WalletApiError } from './walletService';

export const EXHIBITOR_CODE_PREFIX = 'veltrim:exhibitor:';

/** Only checks the prefix; the back end validates the rest of the code. */
export const isExhibitorPaymentCode = (text: string): boolean =>
  text.trim().startsWith(EXHIBITOR_CODE_PREFIX);

/** A key for an exhibitor. It includes the booth, since one account can have several. */
export const exhibitorKey = ({ entity_id, event_id, booth_label = '' }: Exhibitor): string =>
  [entity_id, event_id, booth_label].join('|');

const SCAN_ERRORS = new Map<unknown, TextKey>([
  ['BAD_EXHIBITOR_CODE', 'payByPoints.scanNotVendor'],
  ['EXHIBITOR_SIGNATURE_INVALID', 'payByPoints.scanInvalidVendor'],
  ['EXHIBITOR_NOT_REGISTERED', 'payByPoints.scanVendorNotRegistered'],
  ['EXHIBITOR_PAYMENTS_DISABLED', 'payByPoints.scanVendorDisabled'],
]);

/** The message for an exhibitor's code that couldn't be looked up. */
export function resolveVendorScanError(error: unknown, t: Translate): string {
  const code = error instanceof WalletApiError ? error.code : undefined;
  return t(SCAN_ERRORS.get(code) ?? 'payByPoints.scanFailed');
}
