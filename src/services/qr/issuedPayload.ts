import { asRecord } from '../../utils/record';
import { throwIfRefused } from '../api/envelope';
import type { QrPayload } from './qrPresentation';

/** Helpers that ticket and voucher QR codes share. */

/** A payload, and the generation of the `OfflineQrStore` when it was requested. */
export interface Issued<Payload = QrPayload> {
  payload: Payload;
  generation: number;
}

/** The longest wait for the network if the phone has a valid payload. */
export const PAYLOAD_WAIT_MS = 700;

/** A code isn't shown with less time left, since it would change while it is being scanned. */
export const MIN_DISPLAY_MS = 5000;

/** Payloads that expire within this time are renewed while the phone is online. */
export const RENEW_BEFORE_SECONDS = 3600;

/**
 * Removes the one or two envelopes of an answer. The caller checks whether the rest is a payload.
 */
export function unwrapPayload(answer: unknown): QrPayload {
  const { data } = asRecord(answer);
  [answer, data].forEach((envelope) => throwIfRefused(envelope));
  return asRecord(asRecord(data).data ?? data);
}
