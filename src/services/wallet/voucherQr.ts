import { answerWithin } from '../../utils/answerWithin';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord, recordsOf } from '../../utils/record';
import { asText, hasText, textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { unwrap } from '../api/envelope';
import { deviceKeyService } from '../device/deviceKeyService';
import {
  type Issued,
  PAYLOAD_WAIT_MS,
  RENEW_BEFORE_SECONDS,
  MIN_DISPLAY_MS,
  unwrapPayload,
} from '../qr/issuedPayload';
import { OfflineQrStore } from '../qr/offlineQrStore';
import {
  presentationWindow,
  presentPayload,
  type QrPayload,
  signChallenge,
} from '../qr/qrPresentation';
import { holdsOwnData } from '../session/storedUser';
import { dropStoredCoupons, readStoredCoupons, storedViewOf } from './storedCoupons';
import { getTemplateView } from './voucherTemplates';
import { timeUntil, type WalletVoucher } from './walletVoucher';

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

const offline = new OfflineQrStore<QrPayload, VoucherQrData>({
  payload: 'v3_voucher_payload_',
  shown: 'active_voucher_qr_presentation_',
  index: 'v3_cached_vouchers_index',
});

const isDeviceBound = ({ v, version }: QrPayload) => v === 'v3' || version === 'v3';
const isPartners = ({ voucher_type }: QrPayload) => voucher_type === 'external';
const codeOf = ({ vc, code }: QrPayload) => asText(textOf(vc)) ?? asText(textOf(code));
const codeOnly = (code?: string): VoucherQrData => ({
  qrCode: '',
  displayType: 'plain_text',
  code,
});

const holdsPayload = (value: unknown): value is QrPayload =>
  isRecord(value) && ['v', 'version', 't', 'u', 'vc', 'code'].some((key) => key in value);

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
async function requestPayload(voucherId: string): Promise<Issued> {
  const url = path`/api/vouchers/${voucherId}/qr`;
  const hasKey =
    (await deviceKeyService.hasDeviceKey()) && (await deviceKeyService.getPublicKey()) !== null;
  const proof = hasKey ? await proveKey() : null;
  // Read after signing: signing can replace a lost key, which clears all stored payloads and starts
  // a new generation.
  const { generation } = offline;
  const payload = unwrapPayload(await (proof ? apiClient.post(url, proof) : apiClient.get(url)));
  if (!holdsPayload(payload)) throw new Error('Empty payload');
  if (proof && isDeviceBound(payload)) {
    saveV3Cache(voucherId, payload, generation).catch((error: unknown) =>
      logError('[getVoucherQr]', 'Failed to store the payload', error),
    );
  }
  return { payload, generation };
}

/** The stored payload, even if it has expired: the counter decides whether to accept it. */
async function readStoredPayload(voucherId: string): Promise<Issued | undefined> {
  const { generation } = offline;
  const payload = (await holdsOwnData()) ? await offline.getV3Cache(voucherId) : null;
  return holdsPayload(payload) ? { payload, generation } : undefined;
}

/** The last shown code, if its remaining time is within these limits. */
async function shownCode(voucherId: string, leastMs: number, mostMs = Infinity) {
  const code = (await holdsOwnData()) ? await offline.getActiveQRCache(voucherId) : null;
  const left = timeUntil(code?.qrExpiryDate ?? null);
  return code && hasText(code.qrCode) && left > leastMs && left <= mostMs ? code : undefined;
}

async function show(voucherId: string, { payload, generation }: Issued, displayAs?: string) {
  if (!isPartners(payload)) {
    if (displayAs === 'plain_text') return codeOnly(codeOf(payload));
    // If the code is valid for longer than a presentation lasts, the phone's clock was set back
    // since.
    const shown = await shownCode(voucherId, MIN_DISPLAY_MS, presentationWindow(payload) * 1000);
    if (shown) return shown;
  }
  const code = await processPayloadToQrData(payload, displayAs);
  // The payload belongs to a device key that was lost meanwhile, or to a user who has signed out.
  if (generation !== offline.generation) throw new Error('The QR payload is no longer good');
  await offline
    .saveActiveQRCache(voucherId, code, generation)
    .catch((error: unknown) => logError('[getVoucherQr]', 'Failed to store the code', error));
  return code;
}

/**
 * Returns the code to show for a voucher. A code that is still valid stays, so that its countdown
 * continues. If the back end fails or is slow, the stored payload is used, and the late answer is
 * only stored.
 */
export async function getVoucherQr(voucherId: string, templateId?: string): Promise<VoucherQrData> {
  const answer = requestPayload(voucherId);
  const [fresh, displayAs] = await Promise.all([
    answerWithin(answer, PAYLOAD_WAIT_MS),
    findDisplayMode(templateId),
  ]);
  const issued = fresh ?? (await readStoredPayload(voucherId));
  const shown = issued ? undefined : await shownCode(voucherId, 0);
  if (shown) return displayAs === 'plain_text' ? codeOnly(shown.code) : shown;
  return show(voucherId, issued ?? (await answer), displayAs);
}

export const saveV3Cache = (
  voucherId: string,
  payload: QrPayload,
  generation = offline.generation,
): Promise<void> => offline.saveV3Cache(new Map([[voucherId, payload]]), generation);

async function findDue(vouchers: WalletVoucher[]): Promise<string[]> {
  const due: string[] = [];
  for (const { id, status, type } of vouchers) {
    if (status !== 'UNUSED' || type === 'external') continue;
    const end = Number((await readStoredPayload(id))?.payload.u);
    if (!(end >= Date.now() / 1000 + RENEW_BEFORE_SECONDS)) due.push(id);
  }
  return due;
}

/** The payloads of a batch answer by voucher, without those that failed. */
function readBatch(answer: unknown): Map<string, QrPayload> {
  const body = asRecord(unwrap(answer));
  const payloads = new Map<string, QrPayload>();
  for (const result of recordsOf(body.results ?? asRecord(body.data).results)) {
    const id = textOf(result.voucherId);
    if (result.success === true && id !== '' && holdsPayload(result.data)) {
      payloads.set(id, result.data);
    } else {
      console.warn('[syncOffline] No payload for a voucher:', id, result.error);
    }
  }
  return payloads;
}

/** Queues the syncs, so that a new list only fetches the payloads that are still missing. */
const afterLastSync = createQueue();

/** Fetches missing payloads, and those that expire soon. Never rejects. */
export function syncOfflinePayloads(vouchers: WalletVoucher[]): Promise<void> {
  const listed = offline.generation;
  return afterLastSync(async () => {
    try {
      if (listed !== offline.generation || !(await deviceKeyService.hasDeviceKey())) return;
      const voucherIds = await findDue(vouchers);
      if (voucherIds.length === 0) return;

      const proof = await proveKey();
      const { generation } = offline;
      const answer = await apiClient.post('/api/vouchers/batch-qr', { voucherIds, ...proof });
      await offline.saveV3Cache(readBatch(answer), generation);
    } catch (error) {
      logError('[syncOffline]', 'Failed to fetch offline payloads', error);
    }
  });
}

/** Deletes the stored codes of vouchers that the user no longer has. Never rejects. */
export const cleanupVoucherCache = (voucherIds: string[]): Promise<void> =>
  offline
    .keepOnly(voucherIds)
    .catch((error: unknown) => logError('[Vouchers]', 'Cleanup failed', error));

/** Deletes all codes and the stored list. Returns false if something couldn't be deleted. */
export async function clearAllV3VoucherCaches(): Promise<boolean> {
  const outcomes = await Promise.allSettled([offline.clear(), dropStoredCoupons()]);
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) logError('[Vouchers]', 'Clearing failed', failure.reason);
  return !failure;
}
