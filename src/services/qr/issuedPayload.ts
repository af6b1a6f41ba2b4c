import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';
import { asRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrap } from '../api/envelope';
import type { Issued, OfflineQrStore } from './offlineQrStore';
import { presentationWindow, type QrPayload, type SignedChallenge } from './qrPresentation';

/** What the QR codes of tickets and vouchers have in common. */

/** The longest wait for the network if the phone has a valid payload. */
export const PAYLOAD_WAIT_MS = 700;

/** A code isn't shown with less time left, since it would change while it is being scanned. */
export const MIN_DISPLAY_MS = 5000;

const HOUR = 3600;

/**
 * Payloads are renewed this many seconds before they expire. They are valid for a day, so that is an
 * hour after they were issued: whoever opens the app one evening has a code for the next.
 */
const RENEW_BEFORE_SECONDS = 23 * HOUR;

/** Removes the one or two envelopes of an answer. */
function unwrapPayload(answer: unknown): QrPayload {
  const { data } = asRecord(answer);
  [answer, data].forEach((envelope) => throwIfRefused(envelope));
  return asRecord(asRecord(data).data ?? data);
}

/**
 * Requests a payload. One that is bound to the device key is stored for offline use. `proof` must be
 * signed before this call: signing can replace a lost key, which clears the store and starts a new
 * generation.
 */
export async function requestPayload<Payload extends QrPayload>(
  store: OfflineQrStore<Payload, unknown>,
  id: string,
  url: string,
  proof: SignedChallenge | null,
): Promise<Issued<Payload>> {
  const { generation, kind } = store;
  const answer = await (proof ? apiClient.post(url, proof) : apiClient.get(url));
  const payload = unwrapPayload(answer);
  if (!kind.holdsPayload(payload)) throw new Error('Empty payload');
  if (proof && kind.isDeviceBound(payload)) {
    store
      .saveV3Cache(new Map([[id, payload]]), generation)
      .catch((error: unknown) => logError(kind.tag, 'Failed to store a QR payload', error));
  }
  return { payload, generation };
}

interface BatchCall<Payload> {
  /** The tag of error lines. */
  tag: string;
  url: string;
  /** Without a device key, codes can't be shown offline. */
  hasKey: () => Promise<boolean>;
  /** Whether a stored payload must be renewed, for example because it expires within `seconds`. */
  isDue: (payload: Payload, seconds: number) => boolean;
  /** The request's body, with a proof like that of `requestPayload`. */
  makeBody: (ids: string[]) => Promise<SignedChallenge>;
  /** Reads one result of the answer. It is skipped if its id or payload is missing. */
  read: (result: UnknownRecord) => { id?: string; payload?: Payload };
}

/** Fetches payloads ahead, so that their codes can be shown offline. */
export function createPayloadSync<Payload>(
  store: OfflineQrStore<Payload, unknown>,
  { tag, url, hasKey, isDue, makeBody, read }: BatchCall<Payload>,
) {
  /** Queues the syncs, so that a new list only fetches the payloads that are still missing. */
  const afterLastSync = createQueue();
  let renewed = { at: 0, generation: 0 };

  /** Whether all payloads were renewed within the last hour, and no sync has failed since. */
  const hasRecentSync = () =>
    renewed.generation === store.generation && Math.abs(Date.now() - renewed.at) < HOUR * 1000;

  /**
   * Fetches missing payloads, and those that expire soon. Each new list starts it. Never rejects.
   */
  function sync(ids: string[]): Promise<void> {
    const { generation } = store;
    return afterLastSync(async () => {
      if (generation !== store.generation) return;
      // If the back end's payloads are only valid for some hours, each list would renew them all.
      const isRecent = hasRecentSync();
      const seconds = isRecent ? HOUR : RENEW_BEFORE_SECONDS;
      try {
        const due = (await hasKey())
          ? await store.findDue(ids, (payload) => isDue(payload, seconds))
          : [];
        if (due.length > 0) await requestBatch(store, url, await makeBody(due), read);
        if (!isRecent) renewed = { at: Date.now(), generation };
      } catch (error) {
        renewed.at = 0;
        logError(tag, 'Failed to fetch offline payloads', error);
      }
    });
  }
  return { sync, hasRecentSync };
}

async function requestBatch<Payload>(
  store: OfflineQrStore<Payload, unknown>,
  url: string,
  body: SignedChallenge,
  read: BatchCall<Payload>['read'],
): Promise<void> {
  const { generation, kind } = store;
  const answer = asRecord(unwrap(await apiClient.post(url, body)));
  const results = answer.results ?? asRecord(answer.data).results;
  if (!Array.isArray(results)) throw new Error('The answer holds no results');

  const payloads = new Map<string, Payload>();
  for (const result of recordsOf(results)) {
    const { id, payload } = read(result);
    if (result.success === true && id !== undefined && payload !== undefined) {
      payloads.set(id, payload);
    } else {
      console.warn(kind.tag, 'No offline payload for', id, result.error);
    }
  }
  await store.saveV3Cache(payloads, generation);
}

/** In milliseconds, and never below 0. */
export function getTimeUntilQRExpiry(qrExpiryDate: string): number {
  const left = Date.parse(qrExpiryDate) - Date.now();
  return left > 0 ? left : 0;
}

/**
 * Whether a code can be shown again, with more than `leastMs` left. If it is valid for longer than
 * a presentation of its payload lasts, the phone's clock was set back since. The gate would refuse
 * the code, since its time would be in the future.
 */
export function isStillGood(
  { qrExpiryDate = '' }: { qrExpiryDate?: string },
  leastMs: number,
  payload?: QrPayload,
): boolean {
  const left = getTimeUntilQRExpiry(qrExpiryDate);
  return left > leastMs && !(payload && left > presentationWindow(payload) * 1000);
}
