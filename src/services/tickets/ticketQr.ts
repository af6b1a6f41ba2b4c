import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, type UnknownRecord } from '../../utils/record';
import { asText, isFilled } from '../../utils/text';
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

/** The seconds until a payload expires; undefined if it has no expiry. */
const secondsLeft = ({ u }: V3QrPayload) =>
  Number(u ?? 0) === 0 ? undefined : Number(u) - Date.now() / 1000;

const newChallenge = () => `${Date.now()}-${Math.random().toString(36).slice(7)}`;

/** A payload has a version or a ticket, and the gate refuses either if it isn't a string. */
function holdsPayload(value: unknown): value is V3QrPayload {
  const { v, t } = asRecord(value);
  const identity = [v, t].filter((member) => member !== undefined);
  return identity.length > 0 && identity.every((member) => typeof member === 'string');
}

const isDeviceBound = ({ v }: V3QrPayload) => v === 'v3';

async function ensureDeviceKey(): Promise<boolean> {
  if (await deviceKeyService.hasDeviceKey()) return true;
  return (await deviceKeyService.initializeDeviceKey()).success;
}

/** The last shown code of each ticket. */
export const qrCache = new Map<string, TicketQrData>();
const offline = new OfflineQrStore<V3QrPayload, TicketQrData>({
  tag: '[TicketsService]',
  holdsPayload,
  isDeviceBound,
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
  const answer = askForPayload(ticketGuid);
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
async function askForPayload(ticketGuid: string): Promise<Issued<V3QrPayload>> {
  const url = path`/api/tickets/${ticketGuid}/qr-payload`;
  // If signing fails, the payload is requested without a device key. The error is already logged.
  const proof = (await ensureDeviceKey())
    ? await signChallenge(newChallenge()).catch(() => null)
    : null;
  return requestPayload(offline, ticketGuid, url, proof);
}

/** The last shown code, if it is valid for more than `leastMs`. */
async function shownCode(ticketGuid: string, leastMs: number): Promise<TicketQrData | null> {
  const { generation } = offline;
  const code = qrCache.get(ticketGuid) ?? (await offline.getActiveQRCache(ticketGuid));
  // The payload of an expired code isn't read, since that would delay the next code.
  if (!code || !isStillGood(code, leastMs)) return null;
  const stored = await offline.getV3Cache(ticketGuid);
  if (!isStillGood(code, leastMs, stored?.payload)) return null;
  if (generation === offline.generation) qrCache.set(ticketGuid, code);
  return code;
}

/** The stored payload of a ticket, unless it has expired. */
async function readStoredPayload(ticketGuid: string): Promise<Issued<V3QrPayload> | null> {
  const stored = await offline.getV3Cache(ticketGuid);
  return stored && (secondsLeft(stored.payload) ?? 0) > 0 ? stored : null;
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
  offline.requireCurrent(generation);
  qrCache.set(ticketGuid, code);
  void offline.saveActiveQRCache(ticketGuid, code, generation);
  return code;
}

export async function processPayloadToQrData(payload: V3QrPayload): Promise<TicketQrData> {
  const presented = await presentPayload(payload, { isDeviceBound: isDeviceBound(payload) });
  const number = payload.qn ?? 0;
  return { ...presented, queueNumber: number === 0 ? 'N/A' : String(number) };
}

function readResult({ ticketGuid, data }: UnknownRecord) {
  const payload = holdsPayload(data) && isDeviceBound(data) ? data : undefined;
  return { id: asText(ticketGuid) ?? payload?.t, payload };
}

const { sync, hasRecentSync } = createPayloadSync(offline, {
  tag: '[Sync]',
  url: '/api/tickets/batch-qr-payload',
  hasKey: ensureDeviceKey,
  isDue: (payload, seconds) =>
    ['', 'TBD'].includes(payload.dpk ?? '') || (secondsLeft(payload) ?? Infinity) < seconds,
  makeBody: async (ticketGuids) => ({ ticketGuids, ...(await signChallenge(newChallenge())) }),
  read: readResult,
});

export { hasRecentSync };

export const syncOfflinePayloads = (tickets: WalletTicket[]): Promise<void> =>
  sync(tickets.map(({ ticketGuid }) => ticketGuid).filter(isFilled));

/** Deletes the stored codes of tickets that the user no longer has. */
export const cleanupTicketCache = (ticketGuids: string[]): Promise<void> =>
  offline.keepOnly(ticketGuids);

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
