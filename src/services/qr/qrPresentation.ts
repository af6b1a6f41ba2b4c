import { canonicalize, compressPayload } from './qrPayload';
import { deviceKeyService } from '../device/deviceKeyService';

/** What the back end issues for a ticket or a voucher. Other members travel along unchanged. */
export interface QrPayload {
  /** End of validity, in seconds. */
  u?: number;
  /** How long one presentation is valid; see `presentationWindow`. */
  pw?: number;
  /** The device key that it was issued for; "TBD" until one is bound to it. */
  dpk?: string;
  [member: string]: unknown;
}

/** Proves to the back end which phone is asking. */
export interface SignedChallenge {
  publicKey: string;
  challenge: string;
  signature: string;
}

export async function signChallenge(challenge: string): Promise<SignedChallenge> {
  const signature = await deviceKeyService.signData(challenge);
  // Only now: a lost key is replaced while it signs.
  const publicKey = await deviceKeyService.getPublicKey();
  if (publicKey === null) throw new Error('Public key not found');
  return { publicKey, challenge, signature };
}

const DEFAULT_WINDOW = 300;

/** How many seconds one presentation is valid. Small numbers are minutes. */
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
 * The QR code to show now. The phone signs what was issued for its key, with the time at which it is
 * shown, so a picture of the code is soon worth nothing.
 */
export async function presentPayload(
  payload: QrPayload,
  { isDeviceBound }: { isDeviceBound: boolean },
): Promise<PresentedQr> {
  const now = Date.now();
  const qrExpiryDate = new Date(now + presentationWindow(payload) * 1000).toISOString();
  if (!isDeviceBound) return { qrCode: compressPayload(payload), qrExpiryDate };

  // The signature is over everything but itself, were there an older one.
  const presented = { ...payload, pt: Math.floor(now / 1000), ds: undefined };
  const ds = await deviceKeyService.signData(canonicalize(presented));
  return { qrCode: compressPayload({ ...presented, ds }), qrExpiryDate };
}
