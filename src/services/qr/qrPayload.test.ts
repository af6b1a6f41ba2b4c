/** @jest-environment node */
import { inflateRawSync } from 'node:zlib';

import { canonicalize, compressPayload } from './qrPayload';

const SIGNS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ $%*+-./:';

/** An independent Base45 decoder, after RFC 9285. */
function readBase45(text: string): Buffer {
  // Every group has three characters except perhaps the last, which has two when the byte count is
  // odd. Empty text has no match and decodes to an empty buffer.
  const groups = text.match(/.{1,3}/gs) ?? [];
  return Buffer.concat(
    groups.map((group) => {
      const [c = 0, d = 0, e = 0] = [...group].map((sign) => SIGNS.indexOf(sign));
      const bytes = Buffer.alloc(group.length - 1);
      // The first character is the least significant: "BB8" is 11 + 11 * 45 + 8 * 2025 = 16706,
      // the bytes 65 and 66. A value too large for its bytes throws, so bad text fails the test.
      bytes.writeUIntBE(c + d * 45 + e * 45 * 45, 0, bytes.length);
      return bytes;
    }),
  );
}

test.each([
  [
    'an object by its names',
    { u: 2, dpk: 'k', v: { b: 1, a: 2 } },
    '{"dpk":"k","u":2,"v":{"b":1,"a":2}}',
  ],
  ['names by code unit, not as people sort', { é: 1, a: 2, Z: 3 }, '{"Z":3,"a":2,"é":1}'],
  ['a list as it is', [2, 1], '[2,1]'],
  ['a text as it is', 'b', '"b"'],
  ['nothing as it is', null, 'null'],
])('the signed text writes %s', (_case, value, expected) => {
  expect(canonicalize(value)).toBe(expected);
});

test('a QR text can be decoded to its payload, whatever its length and characters', () => {
  const sizes = new Set<number>();
  for (let length = 0; length < 12; length += 1) {
    const payload = { v: 'v3', z: 1, a: '潮'.repeat(length), s: '"\\\n\u{1F980}' };
    const text = compressPayload(payload);
    expect(text).toMatch(/^[0-9A-Z $%*+\-./:]+$/);
    const bytes = readBase45(text);
    sizes.add(bytes.length % 2);
    expect(inflateRawSync(bytes).toString()).toBe(JSON.stringify(payload));
  }
  // Both odd and even byte counts must have occurred; otherwise one of the encoder's two branches
  // would have gone untested.
  expect(sizes.size).toBe(2);
});
