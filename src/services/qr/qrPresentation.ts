import { deviceKeyService } from '../device/deviceKeyService';
import { canonicalize, compressPayload } from './qrPayload';

/**
 * The payload that the back end issues for a ticket or a voucher. Unknown fields are kept
 * unchanged.
 */
export interface QrPayload {
  /** The expiry, as a Unix time in seconds. */
  u?: number;
  /** How long one presentation of the code is valid; see `presentationWindow`. */
  pw?: number;
  /** The public device key that it was issued for; "TBD" if it isn't bound to one yet. */
  dpk?: string;
  [member: string]: unknown;
}

/** Proves to the back end that the request comes from the phone with this key. */
export interface SignedChallenge {
  publicKey: string;
  challenge: string;
  signature: string;
}

export async function signChallenge(challenge: string): Promise<SignedChallenge> {
  const signature = await deviceKeyService.signData(challenge);
  // Read after signing, which replaces a lost key.
  const publicKey = await deviceKeyService.getPublicKey();
  if (publicKey === null) throw new Error('Public key not found');
  return { publicKey, challenge, signature };
}

const DEFAULT_WINDOW = 300;

/** How long a presentation is valid, in seconds. Values below 60 are in minutes. */
export function presentationWindow({ pw }: QrPayload): number {
  const window = Number(pw ?? 0);
  if (!(window > 0)) return DEFAULT_WINDOW;
  return window < 60 ? window * 60 : window;
}

export interface PresentedQr {
  qrCode: string;
  qrExpiryDate: string;
}

/**
 * Makes the QR code to show now. A device-bound payload is signed together with the current time,
 * so a copy of the code soon expires.
 */
export async function presentPayload(
  payload: QrPayload,
  { isDeviceBound }: { isDeviceBound: boolean },
): Promise<PresentedQr> {
  const now = Date.now();
  const qrExpiryDate = new Date(now + presentationWindow(payload) * 1000).toISOString();
  if (!isDeviceBound) return { qrCode: compressPayload(payload), qrExpiryDate };

  // An older signature isn't part of the signed data.
  const presented = { ...payload, pt: Math.floor(now / 1000), ds: undefined };
  const ds = await deviceKeyService.signData(canonicalize(presented));
  return { qrCode: compressPayload({ ...presented, ds }), qrExpiryDate };
}
