import { asRecord } from '../../utils/record';
import { throwIfRefused } from '../api/envelope';
import type { QrPayload } from './qrPresentation';

/** What tickets and vouchers have in common on the way from the back end to a code. */

/** A payload, and when it was asked for: see `OfflineQrStore`. */
export interface Issued<Payload = QrPayload> {
  payload: Payload;
  generation: number;
}

/** How long a person waits for the network while the phone holds something that still serves. */
export const PAYLOAD_WAIT_MS = 700;

/** A code with less time left would change under the scanner. */
export const SHORTEST_SHOW_MS = 5000;

/** Payloads that end within the hour are fetched anew while there is a network. */
export const RESERVE_SECONDS = 3600;

/** What stands in an answer's one or two envelopes. The caller sees whether it is a payload. */
export function unwrapPayload(answer: unknown): QrPayload {
  const { data } = asRecord(answer);
  [answer, data].forEach((envelope) => throwIfRefused(envelope));
  return asRecord(asRecord(data).data ?? data);
}
