import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { unwrap } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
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
import type { WalletTicket } from './ticketRecord';

/** The QR codes of tickets, online and offline. */

/**
 * The payload of a ticket. Version "v3" is bound to a device key, and signed each time it is shown.
 */
export interface V3QrPayload extends QrPayload {
  v?: string;
  /** The ticket's GUID. */
  t?: string;
  /** The queue number. */
  qn?: number | string;
}

/** A QR code that is ready to show. */
export interface TicketQrData {
  /** The content of the QR code. */
  qrCode: string;
  qrExpiryDate: string;
  queueNumber: string;
}

const isDeviceBound = ({ v }: V3QrPayload) => v === 'v3';

/** The seconds until a payload expires; undefined if it has no expiry. */
const secondsLeft = ({ u }: V3QrPayload) =>
  Number(u ?? 0) === 0 ? undefined : Number(u) - Date.now() / 1000;

const newChallenge = () => `${Date.now()}-${Math.random().toString(36).slice(7)}`;

/** A payload has a version or a ticket, and the gate refuses either if it isn't a string. */
function holdsPayload(value: QrPayload): value is V3QrPayload {
  const identity = [value.v, value.t].filter((member) => member !== undefined);
  return identity.length > 0 && identity.every((member) => typeof member === 'string');
}

function readPayload(answer: unknown): V3QrPayload {
  const payload = unwrapPayload(answer);
  if (!holdsPayload(payload)) throw new NoAnswerError();
  return payload;
}

async function ensureDeviceKey(): Promise<boolean> {
  if (await deviceKeyService.hasDeviceKey()) return true;
  return (await deviceKeyService.initializeDeviceKey()).success;
}

/** The last shown code of each ticket. */
export const qrCache = new Map<string, TicketQrData>();
const offline = new OfflineQrStore<V3QrPayload, TicketQrData>({
  payload: 'v3_ticket_payload_',
  shown: 'active_qr_presentation_',
  index: 'v3_cached_tickets_index',
});

/**
 * Returns the QR code to show for a ticket. A code that is still valid stays, so that its countdown
 * continues. Otherwise a new one is made from a new payload. If the back end fails or is slow, the
 * stored payload is used while it is valid, and the late answer is only stored.
 */
export async function refreshTicketQR(ticketGuid: string): Promise<TicketQrData> {
  const answer = requestPayload(ticketGuid);
  // Prevents an unhandled rejection. Where the answer is awaited below, its error is still thrown.
  answer.catch(() => undefined);
  const shown = await shownCode(ticketGuid, MIN_DISPLAY_MS);
  if (shown) return shown;

  const fresh = await answerWithin(answer, PAYLOAD_WAIT_MS);
  return (
    // Another screen may have made a code meanwhile.
    (await shownCode(ticketGuid, MIN_DISPLAY_MS)) ??
    (await tryToShow(ticketGuid, fresh ?? (await readStoredPayload(ticketGuid)))) ??
    (await shownCode(ticketGuid, 0)) ??
    show(ticketGuid, await answer)
  );
}

/** Requests a payload, and stores it for offline use. */
async function requestPayload(ticketGuid: string): Promise<Issued<V3QrPayload>> {
  const url = path`/api/tickets/${ticketGuid}/qr-payload`;
  // If signing fails, the payload is requested without a device key. The error is already logged.
  const proof = (await ensureDeviceKey())
    ? await signChallenge(newChallenge()).catch(() => null)
    : null;
  // Read after signing: signing can replace a lost key, which clears all stored payloads and starts
  // a new generation.
  const { generation } = offline;
  const payload = readPayload(await (proof ? apiClient.post(url, proof) : apiClient.get(url)));
  if (proof && isDeviceBound(payload))
    void storePayloads(new Map([[ticketGuid, payload]]), generation);
  return { payload, generation };
}

/** The last shown code, if it is valid for more than `least` milliseconds. */
async function shownCode(ticketGuid: string, least: number): Promise<TicketQrData | null> {
  const { generation } = offline;
  const code =
    qrCache.get(ticketGuid) ?? (await readOwn(() => offline.getActiveQRCache(ticketGuid)));
  const left = code ? getTimeUntilQRExpiry(code.qrExpiryDate) : 0;
  if (!code || left <= least) return null;

  // If the code is valid for longer than a presentation lasts, the phone's clock was set back
  // since. The gate would refuse the code, since its time would be in the future.
  const payload = await readOwn(() => offline.getV3Cache(ticketGuid));
  if (payload && left > presentationWindow(payload) * 1000) return null;
  if (generation === offline.generation) qrCache.set(ticketGuid, code);
  return code;
}

/** The stored payload of a ticket, unless it has expired. */
async function readStoredPayload(ticketGuid: string): Promise<Issued<V3QrPayload> | null> {
  const { generation } = offline;
  const payload = await readOwn(() => offline.getV3Cache(ticketGuid));
  return payload && (secondsLeft(payload) ?? 0) > 0 ? { payload, generation } : null;
}

async function readOwn<T>(read: () => Promise<T | null>): Promise<T | null> {
  return (await holdsOwnData()) ? read() : null;
}

async function tryToShow(
  ticketGuid: string,
  issued: Issued<V3QrPayload> | null,
): Promise<TicketQrData | null> {
  try {
    return issued && (await show(ticketGuid, issued));
  } catch (error) {
    logError('[TicketsService]', 'Failed to present a QR payload', error);
    return null;
  }
}

async function show(
  ticketGuid: string,
  { payload, generation }: Issued<V3QrPayload>,
): Promise<TicketQrData> {
  const code = await processPayloadToQrData(payload);
  // The payload belongs to a device key that was lost meanwhile, or to a user who has signed out.
  if (generation !== offline.generation) throw new Error('The QR payload is no longer good');
  qrCache.set(ticketGuid, code);
  offline
    .saveActiveQRCache(ticketGuid, code, generation)
    .catch((error: unknown) => logError('Failed to save active QR cache', error));
  return code;
}

export async function processPayloadToQrData(payload: V3QrPayload): Promise<TicketQrData> {
  const presented = await presentPayload(payload, { isDeviceBound: isDeviceBound(payload) });
  const number = payload.qn ?? 0;
  return { ...presented, queueNumber: number === 0 ? 'N/A' : String(number) };
}

/** In milliseconds, and never below 0. */
export function getTimeUntilQRExpiry(qrExpiryDate: string): number {
  const left = Date.parse(qrExpiryDate) - Date.now();
  return left > 0 ? left : 0;
}

async function storePayloads(
  payloads: Map<string, V3QrPayload>,
  generation: number,
): Promise<void> {
  try {
    await offline.saveV3Cache(payloads, generation);
  } catch (error) {
    logError('[TicketsService]', 'Failed to store QR payloads', error);
  }
}

/** Fetches missing payloads, and those that expire soon, for offline use. */
export async function syncOfflinePayloads(tickets: WalletTicket[]): Promise<void> {
  try {
    if (!(await ensureDeviceKey())) return;
    const ticketGuids = await findDue(tickets);
    if (ticketGuids.length === 0) return;

    const proof = await signChallenge(newChallenge());
    const { generation } = offline;
    const body = { ticketGuids, ...proof };
    const answer = asRecord(unwrap(await apiClient.post('/api/tickets/batch-qr-payload', body)));
    await storePayloads(readBatch(answer.results ?? asRecord(answer.data).results), generation);
  } catch (error) {
    logError('[Sync]', 'Failed to fetch offline payloads', error);
  }
}

async function findDue(tickets: WalletTicket[]): Promise<string[]> {
  const isOurs = await holdsOwnData();
  const due: string[] = [];
  for (const { ticketGuid } of tickets) {
    if (ticketGuid === '') continue;
    const payload = isOurs ? await offline.getV3Cache(ticketGuid) : null;
    const isBound = !['', 'TBD'].includes(payload?.dpk ?? '');
    if (!payload || !isBound || (secondsLeft(payload) ?? Infinity) < RENEW_BEFORE_SECONDS)
      due.push(ticketGuid);
  }
  return due;
}

/** Deletes the stored codes of tickets that the user no longer has. Never rejects. */
export async function cleanupTicketCache(ticketGuids: string[]): Promise<void> {
  try {
    await offline.keepOnly(ticketGuids);
  } catch (error) {
    logError('[TicketsService]', 'Cleanup skipped due to error', error);
  }
}

/** Deletes all codes. Never rejects. Returns false if some couldn't be deleted. */
export async function clearAllV3TicketCaches(): Promise<boolean> {
  qrCache.clear();
  try {
    await offline.clear();
    return true;
  } catch (error) {
    logError('[TicketsService]', 'Failed to clear the offline QR codes', error);
    return false;
  }
}

/** The payloads of a batch answer by ticket, without those that failed. */
function readBatch(results: unknown): Map<string, V3QrPayload> {
  if (!Array.isArray(results)) throw new Error('The answer holds no results');
  const payloads = new Map<string, V3QrPayload>();
  for (const result of results.map(asRecord)) {
    const payload: QrPayload = asRecord(result.data);
    const ticketGuid = asText(result.ticketGuid) ?? asText(payload.t);
    const isGood = result.success === true && holdsPayload(payload) && isDeviceBound(payload);
    if (isGood && ticketGuid !== undefined) {
      payloads.set(ticketGuid, payload);
    } else {
      console.warn('[Sync] No offline payload for a ticket:', ticketGuid, result.error);
    }
  }
  return payloads;
}
