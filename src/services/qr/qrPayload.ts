import { deflateRaw } from 'pako/browser/deflate';

import { logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';

/**
 * The text of a value that a signature is made over: its JSON with the names at the top in the order
 * of their code units, so that both sides write the same. What stands deeper keeps its order.
 */
export function canonicalize(value: unknown): string {
  if (!isRecord(value)) return JSON.stringify(value);
  const names = Object.keys(value).sort();
  return JSON.stringify(Object.fromEntries(names.map((name) => [name, value[name]])));
}

/** The signs that a QR code can hold at two for eleven bits. */
const BASE45 = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ $%*+-./:';

/** RFC 9285: three signs for two bytes, the lowest first; two for a last single byte. */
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

/** The text of a QR code: JSON, raw deflate, Base45. When that fails, the plain JSON. */
export function compressPayload(value: unknown): string {
  const json = JSON.stringify(value);
  try {
    return toBase45(deflateRaw(json));
  } catch (error) {
    logError('[Compress] Critical Error:', error);
    return json;
  }
}
