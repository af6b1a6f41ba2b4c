import { readInstant } from '../../utils/instant';
import { firstText } from '../../utils/text';
import type { RichTextValue } from '../content/cms/cmsText';

/** A voucher or a points card in the wallet. */
export interface WalletVoucher {
  id: string;
  templateId: string;
  status: string;
  code?: string;
  /** "external" means that the code is a partner's. */
  type: 'internal' | 'external';
  kind: 'coupon' | 'monetary';
  title: string;
  description: RichTextValue;
  imageUrl: string | null;
  isRedeemed: boolean;
  termsAndConditions: RichTextValue;
  /** The validity at the back end, which is the one that counts; empty if there is none. */
  validFrom: string;
  validUntil: string;
  /** The validity in the CMS, only for display: a date or any text. */
  displayValidFrom: string;
  displayValidUntil: string;
  location: string;
  /** In minor units. */
  cachedBalance?: number;
  currency?: string;
  spendable?: boolean;
  grantKey?: string;
  brandMarkUrl?: string;
}

/** The CMS content of the template of a voucher or card. */
export interface TemplateView {
  title?: string;
  description?: RichTextValue;
  imageUrl?: string | null;
  termsAndConditions?: RichTextValue;
  location?: string;
  displayValidFrom?: string;
  displayValidUntil?: string;
  /** How a coupon's code is shown: "plain_text", "qr_code", "partner_qr", "partner_qr_text". */
  displayAs?: string;
}

/** A voucher in the back end's list. */
export interface CouponEntry {
  voucher_id: string;
  voucher_type?: string;
  template_id?: string;
  status: string;
  voucherify_code?: string;
  start_date?: string;
  expiration_date?: string;
}

export function couponToVoucher(entry: CouponEntry, view: TemplateView = {}): WalletVoucher {
  const templateId = firstText(entry.template_id, 'UNKNOWN');
  return {
    id: entry.voucher_id,
    templateId,
    status: entry.status,
    code: entry.voucherify_code,
    type: entry.voucher_type === 'external' ? 'external' : 'internal',
    kind: 'coupon',
    title: firstText(view.title, `Voucher: ${templateId}`),
    description: view.description ?? 'Exclusive reward.',
    imageUrl: view.imageUrl ?? null,
    isRedeemed: entry.status === 'REDEEMED',
    termsAndConditions: view.termsAndConditions ?? '',
    validFrom: entry.start_date ?? '',
    validUntil: entry.expiration_date ?? '',
    displayValidFrom: view.displayValidFrom ?? '',
    displayValidUntil: view.displayValidUntil ?? '',
    location: view.location ?? '',
  };
}

/**
 * The milliseconds until a date, negative once it has passed. NaN without a date, so that every
 * comparison is false.
 */
export const timeUntil = (date: string | null): number =>
  (readInstant(date)?.getTime() ?? NaN) - Date.now();

export type VoucherGroup = 'available' | 'used' | 'expired';

export function voucherGroup({
  status,
  validUntil,
}: Pick<WalletVoucher, 'status' | 'validUntil'>): VoucherGroup {
  if (status === 'REDEEMED' || status === 'DEPLETED') return 'used';
  const isOver = status === 'EXPIRED' || status === 'CANCELLED' || timeUntil(validUntil) < 0;
  return isOver ? 'expired' : 'available';
}
