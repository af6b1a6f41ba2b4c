import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { isRecord } from '../../utils/record';
import { asText, hasText, textOf } from '../../utils/text';
import { deviceKeyService } from '../device/deviceKeyService';
import {
  createPayloadSync,
  isStillGood,
  MIN_DISPLAY_MS,
  PAYLOAD_WAIT_MS,
  requestPayload,
} from '../qr/issuedPayload';
import { type Issued, OfflineQrStore } from '../qr/offlineQrStore';
import { presentPayload, type QrPayload, signChallenge } from '../qr/qrPresentation';
import { dropStoredCoupons, readStoredCoupons, storedViewOf } from './storedCoupons';
import { getTemplateView } from './voucherTemplates';
import type { WalletVoucher } from './walletVoucher';

/** The code that a voucher shows at the counter. */
export interface VoucherQrData {
  /** The content of the QR code. */
  qrCode: string;
  displayType: 'qr_code' | 'plain_text';
  /** Shown beside the QR code, or instead of it. */
  code?: string;
  /** Set if the partner wants the code written under the QR code. */
  showCode?: boolean;
  /** Missing for a partner's code, which doesn't expire. */
  qrExpiryDate?: string;
}

const holdsPayload = (value: unknown): value is QrPayload =>
  isRecord(value) && ['v', 'version', 't', 'u', 'vc', 'code'].some((key) => key in value);

const isDeviceBound = ({ v, version }: QrPayload) => v === 'v3' || version === 'v3';

const offline = new OfflineQrStore<QrPayload, VoucherQrData>({
  tag: '[VouchersService]',
  holdsPayload,
  isDeviceBound,
  payload: 'v3_voucher_payload_',
  shown: 'active_voucher_qr_presentation_',
  index: 'v3_cached_vouchers_index',
});

const isPartners = ({ voucher_type }: QrPayload) => voucher_type === 'external';
const codeOf = ({ vc, code }: QrPayload) => asText(textOf(vc)) ?? asText(textOf(code));
const codeOnly = (code?: string): VoucherQrData => ({
  qrCode: '',
  displayType: 'plain_text',
  code,
});

const proveKey = () => signChallenge(String(Date.now()));

export async function processPayloadToQrData(
  payload: QrPayload | null | undefined,
  displayAs?: string,
): Promise<VoucherQrData> {
  if (!payload) throw new Error('Empty payload');
  if (isPartners(payload)) {
    const code = asText(payload.code) ?? asText(textOf(payload.code));
    const isDrawn = ['partner_qr', 'partner_qr_text', 'qr_code'].includes(displayAs ?? '');
    return {
      qrCode: code ?? '',
      displayType: isDrawn ? 'qr_code' : 'plain_text',
      code,
      showCode: displayAs === 'partner_qr_text',
    };
  }
  const presented = await presentPayload(payload, { isDeviceBound: isDeviceBound(payload) });
  return { ...presented, displayType: 'qr_code', code: codeOf(payload) };
}

/**
 * The template's way of showing the code. It only waits for a slow CMS if there is no stored copy.
 */
async function findDisplayMode(templateId = ''): Promise<string | undefined> {
  const answer = getTemplateView(templateId);
  const view =
    (await answerWithin(answer, PAYLOAD_WAIT_MS)) ??
    storedViewOf(await readStoredCoupons(), templateId) ??
    (await answer);
  return view?.displayAs;
}

/** Requests a payload, and stores it for offline use. */
async function askForPayload(voucherId: string): Promise<Issued<QrPayload>> {
  const url = path`/api/vouchers/${voucherId}/qr`;
  const hasKey =
    (await deviceKeyService.hasDeviceKey()) && (await deviceKeyService.getPublicKey()) !== null;
  return requestPayload(offline, voucherId, url, hasKey ? await proveKey() : null);
}

/** The last shown code, if it is valid for more than `leastMs`. */
async function shownCode(voucherId: string, leastMs: number, payload?: QrPayload) {
  const code = await offline.getActiveQRCache(voucherId);
  return code && hasText(code.qrCode) && isStillGood(code, leastMs, payload) ? code : null;
}

async function show(
  voucherId: string,
  { payload, generation }: Issued<QrPayload>,
  displayAs?: string,
): Promise<VoucherQrData> {
  if (!isPartners(payload)) {
    if (displayAs === 'plain_text') return codeOnly(codeOf(payload));
    const shown = await shownCode(voucherId, MIN_DISPLAY_MS, payload);
    if (shown) return shown;
  }
  const code = await processPayloadToQrData(payload, displayAs);
  offline.requireCurrent(generation);
  await offline.saveActiveQRCache(voucherId, code, generation);
  return code;
}

/**
 * Returns the code to show for a voucher. A code that is still valid stays, so that its countdown
 * continues. If the back end fails or is slow, the stored payload is used, and the late answer is
 * only stored.
 */
export async function getVoucherQr(voucherId: string, templateId?: string): Promise<VoucherQrData> {
  const answer = askForPayload(voucherId);
  const [fresh, displayAs] = await Promise.all([
    answerWithin(answer, PAYLOAD_WAIT_MS),
    findDisplayMode(templateId),
  ]);
  // Even one that has expired is shown: the counter decides whether to accept it.
  const issued = fresh ?? (await offline.getV3Cache(voucherId));
  const shown = issued ? null : await shownCode(voucherId, 0);
  if (shown) return displayAs === 'plain_text' ? codeOnly(shown.code) : shown;
  return show(voucherId, issued ?? (await answer), displayAs);
}

export const saveV3Cache = (voucherId: string, payload: QrPayload): Promise<void> =>
  offline.saveV3Cache(new Map([[voucherId, payload]]), offline.generation);

const { sync, hasRecentSync } = createPayloadSync(offline, {
  tag: '[syncOffline]',
  url: '/api/vouchers/batch-qr',
  hasKey: () => deviceKeyService.hasDeviceKey(),
  isDue: ({ u }, seconds) => !(Number(u) >= Date.now() / 1000 + seconds),
  makeBody: async (voucherIds) => ({ voucherIds, ...(await proveKey()) }),
  read: ({ voucherId, data }) => ({
    id: asText(textOf(voucherId)),
    payload: holdsPayload(data) ? data : undefined,
  }),
});

export { hasRecentSync };

export const syncOfflinePayloads = (vouchers: WalletVoucher[]): Promise<void> =>
  sync(
    vouchers
      .filter(({ status, type }) => status === 'UNUSED' && type !== 'external')
      .map(({ id }) => id),
  );

/** Deletes the stored codes of vouchers that the user no longer has. */
export const cleanupVoucherCache = (voucherIds: string[]): Promise<void> =>
  offline.keepOnly(voucherIds);

/** Deletes all codes and the stored list. Returns false if something couldn't be deleted. */
export async function clearAllV3VoucherCaches(): Promise<boolean> {
  const outcomes = await Promise.allSettled([offline.clear(), dropStoredCoupons()]);
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) logError('[Vouchers]', 'Clearing failed', failure.reason);
  return !failure;
}
