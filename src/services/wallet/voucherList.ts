import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused } from '../api/envelope';
import { NoAnswerError, toApiError } from '../api/errors';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { isMonetaryVoucherRaw } from './pointsCards';
import {
  type Coupon,
  readCoupons,
  readStoredCoupons,
  storeCoupons,
  storedViewOf,
} from './storedCoupons';
import { cleanupVoucherCache } from './voucherQr';
import { collectViews, getTemplateView } from './voucherTemplates';
import { couponToVoucher, type WalletVoucher } from './walletVoucher';

/** After this a coupon is listed as it looked before, or without the words of the CMS. */
const TEMPLATE_WAIT_MS = 3000;

const toVouchers = (coupons: Coupon[]) =>
  coupons.map((coupon) => couponToVoucher(coupon, coupon.view));

function readList(answer: unknown): Coupon[] {
  throwIfRefused(answer);
  const { data, success } = asRecord(answer);
  const rows = [data, asRecord(data).data, asRecord(data).vouchers].find(Array.isArray);
  // An answer without a list, or with nothing readable in it, is no empty wallet.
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

let asked = 0;
/** The newest call for the list that was answered: answers to earlier ones are older. */
let answered = 0;

/** The visitor's coupons. When the back end fails, those that the phone has seen last. */
export async function getMyVouchers(): Promise<WalletVoucher[]> {
  const session = currentSession();
  const number = (asked += 1);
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
  const isNewest = () => isCurrentSession(session) && number >= answered;
  if (isNewest()) {
    answered = number;
    void storeCoupons(coupons, isNewest);
    if (coupons.length > 0) void cleanupVoucherCache(coupons.map(({ voucher_id }) => voucher_id));
  }
  return toVouchers(coupons);
}

/** The coupons as they were last seen, without a word to the network; null when there are none. */
export async function readStoredVouchers(): Promise<WalletVoucher[] | null> {
  const stored = (await readStoredCoupons()) ?? [];
  return stored.length > 0 ? toVouchers(stored) : null;
}

/** What the back end calls the state of a voucher; null when it can't be asked. */
export async function checkVoucherStatus(voucherId: string): Promise<string | null> {
  try {
    const answer = await apiClient.get(path`/api/vouchers/${voucherId}/status`, { timeout: 4000 });
    return asText(asRecord(asRecord(answer).data).status) ?? null;
  } catch (error) {
    logError('[VouchersService]', 'Failed to check the status', error);
    return null;
  }
}
