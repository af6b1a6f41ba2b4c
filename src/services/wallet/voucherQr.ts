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

/** What a coupon shows at the counter. */
export interface VoucherQrData {
  /** The text to draw as a QR code. */
  qrCode: string;
  displayType: 'qr_code' | 'plain_text';
  /** To be shown beside the QR code, or in its place. */
  code?: string;
  /** A partner wants the code written under the QR code. */
  showCode?: boolean;
  /** A partner's code has none. */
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

/** How the template wants the code shown. A slow CMS is waited for only when the phone can't say. */
async function findDisplayMode(templateId = ''): Promise<string | undefined> {
  const answer = getTemplateView(templateId);
  const view =
    (await answerWithin(answer, PAYLOAD_WAIT_MS)) ??
    storedViewOf(await readStoredCoupons(), templateId) ??
    (await answer);
  return view?.displayAs;
}

/** Asks for a payload, and keeps it for when there is no network. */
async function askForPayload(voucherId: string): Promise<Issued> {
  const url = path`/api/vouchers/${voucherId}/qr`;
  const hasKey =
    (await deviceKeyService.hasDeviceKey()) && (await deviceKeyService.getPublicKey()) !== null;
  const proof = hasKey ? await proveKey() : null;
  // Not before: a lost key is replaced while it signs, and takes all older payloads with it.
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

/** The stored payload, however old: the counter decides. */
async function heldPayload(voucherId: string): Promise<Issued | undefined> {
  const { generation } = offline;
  const payload = (await holdsOwnData()) ? await offline.getV3Cache(voucherId) : null;
  return holdsPayload(payload) ? { payload, generation } : undefined;
}

/** The code that was shown last, if the time that it has left lies in these bounds. */
async function shownCode(voucherId: string, leastMs: number, mostMs = Infinity) {
  const code = (await holdsOwnData()) ? await offline.getActiveQRCache(voucherId) : null;
  const left = timeUntil(code?.qrExpiryDate ?? null);
  return code && hasText(code.qrCode) && left > leastMs && left <= mostMs ? code : undefined;
}

async function show(voucherId: string, { payload, generation }: Issued, displayAs?: string) {
  if (!isPartners(payload)) {
    if (displayAs === 'plain_text') return codeOnly(codeOf(payload));
    // With more than a whole window left, the phone's clock was set back since it was made.
    const shown = await shownCode(voucherId, MIN_DISPLAY_MS, presentationWindow(payload) * 1000);
    if (shown) return shown;
  }
  const code = await processPayloadToQrData(payload, displayAs);
  // It was issued for a key that is lost by now, or to somebody who has signed out.
  if (generation !== offline.generation) throw new Error('The QR payload is no longer good');
  await offline
    .saveActiveQRCache(voucherId, code, generation)
    .catch((error: unknown) => logError('[getVoucherQr]', 'Failed to store the code', error));
  return code;
}

/**
 * What to show for a coupon. A code that is being shown stays, so that its countdown goes on. Where
 * the back end fails or takes long, what the phone holds steps in, and a late answer only renews it.
 */
export async function getVoucherQr(voucherId: string, templateId?: string): Promise<VoucherQrData> {
  const answer = askForPayload(voucherId);
  const [fresh, displayAs] = await Promise.all([
    answerWithin(answer, PAYLOAD_WAIT_MS),
    findDisplayMode(templateId),
  ]);
  const issued = fresh ?? (await heldPayload(voucherId));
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
    const end = Number((await heldPayload(id))?.payload.u);
    if (!(end >= Date.now() / 1000 + RENEW_BEFORE_SECONDS)) due.push(id);
  }
  return due;
}

/** The payloads of a batch answer by voucher. One that failed costs itself alone. */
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

/** A list that comes during a sync waits for it, and then asks only for what is still missing. */
const afterLastSync = createQueue();

/** Fetches the payloads that the phone lacks or that end soon. Never fails. */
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

/** Forgets the codes of vouchers that the visitor no longer has. Never fails. */
export const cleanupVoucherCache = (voucherIds: string[]): Promise<void> =>
  offline
    .keepOnly(voucherIds)
    .catch((error: unknown) => logError('[Vouchers]', 'Cleanup failed', error));

/** Forgets all codes, and the list. False when something is left. */
export async function clearAllV3VoucherCaches(): Promise<boolean> {
  const outcomes = await Promise.allSettled([offline.clear(), dropStoredCoupons()]);
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) logError('[Vouchers]', 'Clearing failed', failure.reason);
  return !failure;
}
