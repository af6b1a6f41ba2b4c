import { deflateRaw } from 'pako/browser/deflate';

import { logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';

/**
 * The canonical JSON of a value, over which its signature is made. Only the top-level keys are
 * sorted, as the verifier does; nested objects keep their order.
 */
export function canonicalize(value: unknown): string {
  if (!isRecord(value)) return JSON.stringify(value);
  const names = Object.keys(value).sort();
  return JSON.stringify(Object.fromEntries(names.map((name) => [name, value[name]])));
}

/** The characters of a QR code's alphanumeric mode, which stores two of them in 11 bits. */
const BASE45 = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ $%*+-./:';

/**
 * Base45 (RFC 9285): two bytes become three characters, the least significant first; a single last
 * byte becomes two.
 */
function toBase45(bytes: Uint8Array): string {
  let text = '';
  for (let index = 0; index < bytes.length; index += 2) {
    const [first = 0, second] = bytes.subarray(index, index + 2);
    let rest = second === undefined ? first : first * 256 + second;
    for (let sign = second === undefined ? 2 : 3; sign > 0; sign -= 1) {
      text += BASE45.charAt(rest % 45);
      rest = Math.floor(rest / 45);
    }
  }
  return text;
}

/** Encodes a value for a QR code: JSON, raw deflate, Base45. If that fails, it is plain JSON. */
export function compressPayload(value: unknown): string {
  const json = JSON.stringify(value);
  try {
    return toBase45(deflateRaw(json));
  } catch (error) {
    logError('[Compress] Critical Error:', error);
    return json;
  }
}
