import { cacheStorage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import type { RichTextValue } from '../content/cms/cmsText';
import { holdsOwnData } from '../session/storedUser';
import { isMonetaryVoucherRaw } from './pointsCards';
import type { CouponEntry, TemplateView } from './walletVoucher';

/** The key of the user's last voucher list, which shows when the phone is offline. */
const STORED_LIST = 'v3_voucher_list';

export interface Coupon extends CouponEntry {
  /** Stored with the voucher, so that neither the list nor a code has to wait for the CMS. */
  view?: TemplateView;
}

const readEntry = (row: UnknownRecord): CouponEntry => ({
  voucher_id: textOf(row.voucher_id),
  voucher_type: asText(row.voucher_type),
  template_id: asText(textOf(row.template_id)),
  status: textOf(row.status),
  voucherify_code: asText(row.voucherify_code),
  start_date: asText(row.start_date),
  expiration_date: asText(row.expiration_date),
});

const readRichText = (value: unknown) =>
  Array.isArray(value) ? (value as RichTextValue) : asText(value);

const readView = (view: UnknownRecord): TemplateView => ({
  title: asText(view.title),
  description: readRichText(view.description),
  imageUrl: asText(view.imageUrl),
  termsAndConditions: readRichText(view.termsAndConditions),
  location: asText(view.location),
  displayValidFrom: asText(view.displayValidFrom),
  displayValidUntil: asText(view.displayValidUntil),
  displayAs: asText(view.displayAs),
});

/** Reads the vouchers of a list, without points cards and invalid rows. */
export const readCoupons = (rows: unknown[]): Coupon[] =>
  recordsOf(rows)
    .filter((row) => !isMonetaryVoucherRaw(row))
    .map((row) => ({
      ...readEntry(row),
      view: isRecord(row.view) ? readView(row.view) : undefined,
    }))
    .filter(({ voucher_id }) => voucher_id !== '');

export async function readStoredCoupons(): Promise<Coupon[] | undefined> {
  try {
    const text = (await holdsOwnData()) ? await cacheStorage.getItemAsync(STORED_LIST) : null;
    const rows: unknown = text === null ? null : JSON.parse(text);
    return Array.isArray(rows) ? readCoupons(rows) : undefined;
  } catch (error) {
    logError('[VouchersService]', 'The stored vouchers could not be read', error);
    return undefined;
  }
}

/** `isWanted` is checked just before writing, in case the user has signed out meanwhile. */
export async function storeCoupons(coupons: Coupon[], isWanted: () => boolean): Promise<void> {
  // A voucher's code is a secret, so it isn't written to the plain store.
  const list = coupons.map((coupon) => ({ ...coupon, voucherify_code: undefined }));
  try {
    if (!(await holdsOwnData()) || !isWanted()) return;
    await cacheStorage.setItemAsync(STORED_LIST, JSON.stringify(list));
  } catch (error) {
    logError('[VouchersService]', 'The vouchers could not be stored', error);
  }
}

export const dropStoredCoupons = (): Promise<void> => cacheStorage.deleteItemAsync(STORED_LIST);

export const storedViewOf = (coupons: Coupon[] | undefined, templateId: string) =>
  coupons?.find(({ template_id }) => template_id === templateId)?.view;
