import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused } from '../api/envelope';
import { NoAnswerError, toApiError } from '../api/errors';
import { createRequestOrder } from '../session/createRequestOrder';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { isMonetaryVoucherRaw } from './pointsCards';
import {
  type Coupon,
  readCoupons,
  readStoredCoupons,
  storeCoupons,
  storedViewOf,
} from './storedCoupons';
import { cleanupVoucherCache, syncOfflinePayloads } from './voucherQr';
import { collectViews, getTemplateView } from './voucherTemplates';
import { couponToVoucher, type WalletVoucher } from './walletVoucher';

/**
 * The longest wait for the CMS. After it, a voucher shows with its stored content, or without any.
 */
const TEMPLATE_WAIT_MS = 3000;

const toVouchers = (coupons: Coupon[]) =>
  coupons.map((coupon) => couponToVoucher(coupon, coupon.view));

function readList(answer: unknown): Coupon[] {
  throwIfRefused(answer);
  const { data, success } = asRecord(answer);
  const rows = [data, asRecord(data).data, asRecord(data).vouchers].find(Array.isArray);
  // An answer without a readable list isn't an empty wallet.
  if (!rows && success !== true) throw new NoAnswerError();
  const coupons = readCoupons(rows ?? []);
  if (coupons.length === 0 && rows?.every(isMonetaryVoucherRaw) === false) {
    throw new NoAnswerError();
  }
  return coupons;
}

async function withViews(coupons: Coupon[], stored: Coupon[] | undefined): Promise<Coupon[]> {
  const views = await collectViews(
    coupons,
    async (id) =>
      (await answerWithin(getTemplateView(id), TEMPLATE_WAIT_MS)) ?? storedViewOf(stored, id),
  );
  return coupons.map((coupon) => ({ ...coupon, view: views.get(coupon.template_id) }));
}

const startRequest = createRequestOrder();

/** The user's vouchers, or the stored ones if the back end fails. */
export async function getMyVouchers(): Promise<WalletVoucher[]> {
  const session = currentSession();
  const { isNewest, accept } = startRequest();
  let sent: Coupon[];
  try {
    sent = readList(await apiClient.get('/api/vouchers/my'));
  } catch (error) {
    logError('[VouchersService]', 'Failed to fetch the vouchers', error);
    const stored = isCurrentSession(session) ? await readStoredCoupons() : undefined;
    if (!stored) throw toApiError(error, 'Failed to load vouchers');
    return toVouchers(await withViews(stored, stored));
  }

  const coupons = await withViews(sent, await readStoredCoupons());
  const vouchers = toVouchers(coupons);
  if (accept()) {
    void storeCoupons(coupons, isNewest);
    if (coupons.length > 0) void cleanupVoucherCache(coupons.map(({ voucher_id }) => voucher_id));
    void syncOfflinePayloads(vouchers);
  }
  return vouchers;
}

/** The stored vouchers, without a request; null if there are none. */
export async function readStoredVouchers(): Promise<WalletVoucher[] | null> {
  const stored = (await readStoredCoupons()) ?? [];
  return stored.length > 0 ? toVouchers(stored) : null;
}

/** The voucher's status at the back end; null if the request fails. */
export async function checkVoucherStatus(voucherId: string): Promise<string | null> {
  try {
    const answer = await apiClient.get(path`/api/vouchers/${voucherId}/status`, { timeout: 4000 });
    return asText(asRecord(asRecord(answer).data).status) ?? null;
  } catch (error) {
    logError('[VouchersService]', 'Failed to check the status', error);
    return null;
  }
}
