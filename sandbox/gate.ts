import { createHmac, createPublicKey, randomBytes, verify } from 'node:crypto';
import { inflateRawSync } from 'node:zlib';

import type { Ticket, TicketItem } from './tickets.ts';
import type { Voucher } from './wallet.ts';

type Fields = Record<string, unknown>;

const BASE45 = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ $%*+-./:';

/**
 * Decodes Base45 strictly, as RFC 9285 says. An extra character or too large a group is an error.
 */
function decodeBase45(text: string): Buffer {
  const bytes: number[] = [];
  for (let index = 0; index < text.length; index += 3) {
    const digits = [...text.slice(index, index + 3)].map((sign) => BASE45.indexOf(sign));
    const value = digits.reduceRight((sum, digit) => sum * 45 + digit, 0);
    const size = digits.length - 1;
    if (digits.includes(-1) || size === 0 || value >= 256 ** size) throw new Error('No Base45');
    if (size === 2) bytes.push(value >> 8);
    bytes.push(value & 255);
  }
  return Buffer.from(bytes);
}

function inflate(bytes: Uint8Array): string | undefined {
  try {
    return inflateRawSync(bytes).toString();
  } catch {
    return undefined;
  }
}

/**
 * Checks that the unused bits of the last byte are 0. Changing them wouldn't change the decoded
 * text, so without this check, a damaged code could pass.
 */
function hasCleanEnd(bytes: Buffer, text: string): boolean {
  const last = bytes.length - 1;
  for (let bit = 128; bit > 1; bit /= 2) {
    const changed = Buffer.from(bytes);
    changed.writeUInt8(bytes.readUInt8(last) ^ bit, last);
    if (inflate(changed) !== text) return true;
    if ((bytes.readUInt8(last) & bit) !== 0) return false;
  }
  return true;
}

/**
 * Decodes a QR code of the app. Fails if a single character differs from what the phone has
 * encoded.
 */
function decode(text: string): Fields {
  const bytes = decodeBase45(text);
  const json = inflate(bytes);
  if (json === undefined || !hasCleanEnd(bytes, json)) throw new Error('The code is damaged');
  return JSON.parse(json) as Fields;
}

/** The text that is signed: JSON with the top-level keys sorted by code unit. */
const canonical = (fields: Fields) =>
  JSON.stringify(Object.fromEntries(Object.entries(fields).sort(([a], [b]) => (a < b ? -1 : 1))));

/** Checks that the private key of `publicKey` has signed the text. */
export function isSignedBy(publicKey: unknown, text: string, signature: unknown): boolean {
  try {
    const key = createPublicKey({
      key: Buffer.from(String(publicKey), 'base64'),
      format: 'der',
      type: 'spki',
    });
    const isDeviceKey = key.asymmetricKeyDetails?.namedCurve === 'prime256v1';
    return (
      isDeviceKey &&
      verify('sha256', Buffer.from(text), key, Buffer.from(String(signature), 'base64'))
    );
  } catch {
    return false;
  }
}

export type ScanResult =
  | { accepted: true; ticketGuid: string }
  | { accepted: true; voucherId: string }
  | {
      accepted: false;
      /** A reason for tests. `message` is the same for people. */
      reason:
        'UNREADABLE' | 'FORGED' | 'NOT_YOUR_PHONE' | 'ENDED' | 'TOO_OLD' | 'CLOCK' | 'NOT_VALID';
      message: string;
    };

const refuse = (reason: (ScanResult & { accepted: false })['reason'], message: string) =>
  ({ accepted: false, reason, message }) as const;

const VALID = ['issued', 'claimed', 'active', 'activated'];

/** How far the clocks of phone and gate may differ, in seconds. */
const TOLERANCE = 60;

/** Issues the payloads for QR codes, and checks the codes at the gate. */
export class Gate {
  /** How many seconds a payload is valid offline, and a single QR code. */
  terms = { validity: 24 * 3600, window: 300 };
  /** When a phone last asked for each ticket. */
  private readonly expected = new Map<TicketItem, number>();
  private readonly secret = randomBytes(32);
  private readonly now: () => Date;

  constructor(now: () => Date) {
    this.now = now;
  }

  private seconds(): number {
    return Math.floor(this.now().getTime() / 1000);
  }

  private seal(fields: Fields): string {
    return createHmac('sha256', this.secret)
      .update(canonical(fields))
      .digest('base64url')
      .slice(0, 22);
  }

  issue({ holderId, item }: Ticket, devicePublicKey?: string): Fields {
    const queueNumber = item.queueNumber !== undefined && { qn: item.queueNumber };
    return this.issueFor({ t: item.ticketGuid, h: holderId, ...queueNumber }, devicePublicKey);
  }

  issueVoucher(voucher: Voucher, devicePublicKey?: string): Fields {
    const { voucher_id: t, voucher_type, voucherify_code: code } = voucher;
    const subject = voucher_type === 'external' ? { t, voucher_type, code } : { t, vc: code };
    return this.issueFor(subject, devicePublicKey);
  }

  /**
   * Issues a payload, bound to the phone's key if there is one. Otherwise it expires as soon as a
   * single QR code.
   */
  private issueFor(subject: Fields, devicePublicKey?: string): Fields {
    const { validity, window } = this.terms;
    const isBound = devicePublicKey !== undefined;
    const payload = {
      v: isBound ? 'v3' : 'v2',
      ...subject,
      u: this.seconds() + (isBound ? validity : window),
      // The app reads numbers below 60 as minutes.
      pw: window < 60 ? window / 60 : window,
      ...(isBound && { dpk: devicePublicKey }),
    };
    return { ...payload, s: this.seal(payload) };
  }

  /** Remembers that somebody has opened this ticket, so that the gate's page lists it. */
  expect({ item }: Ticket): void {
    this.expected.set(item, this.seconds());
  }

  isExpected({ item }: Ticket): boolean {
    const isValid = VALID.includes(item.status);
    return isValid && (this.expected.get(item) ?? 0) + this.terms.window > this.seconds();
  }

  private take(voucher: Voucher): ScanResult {
    const { status, voucher_id, expiration_date } = voucher;
    const hasEnded = expiration_date !== undefined && expiration_date < this.now().toISOString();
    if (status !== 'UNUSED' || hasEnded) return refuse('NOT_VALID', 'This voucher is used or over');
    voucher.status = 'REDEEMED';
    return { accepted: true, voucherId: voucher_id };
  }

  scan(text: string, tickets: Ticket[], vouchers: Voucher[] = []): ScanResult {
    // Partners' codes, and codes that are typed in, are plain text.
    const named = vouchers.find(({ voucherify_code }) => voucherify_code === text);
    if (named) return this.take(named);

    let shown: Fields;
    try {
      shown = decode(text);
    } catch {
      return refuse('UNREADABLE', 'This is no ticket, or the code is damaged');
    }
    const { ds, ...signed } = shown;
    const { pt, ...sealed } = signed;
    const { s, ...payload } = sealed;
    if (s !== this.seal(payload)) return refuse('FORGED', 'This ticket was not issued by us');

    const now = this.seconds();
    const until = Number(payload.u);
    if (payload.v === 'v3') {
      if (!isSignedBy(payload.dpk, canonical(signed), ds)) {
        return refuse('NOT_YOUR_PHONE', 'This ticket belongs to another phone');
      }
      const shownAt = Number(pt);
      if (shownAt > now + TOLERANCE) return refuse('CLOCK', 'The clock of the phone is wrong');
      if (shownAt > until) return refuse('ENDED', 'Connect to the network to renew the ticket');
      const window = Number(payload.pw);
      if (shownAt + (window < 60 ? window * 60 : window) + TOLERANCE < now)
        return refuse('TOO_OLD', 'This code is old');
    } else if (until < now) {
      return refuse('TOO_OLD', 'This code is old');
    }

    const voucher = vouchers.find(({ voucher_id }) => voucher_id === payload.t);
    if (voucher) return this.take(voucher);
    const ticket = tickets.find(({ item }) => item.ticketGuid === payload.t);
    if (!ticket || !VALID.includes(ticket.item.status)) {
      return refuse('NOT_VALID', 'This ticket was used or cancelled');
    }
    if (ticket.holderId !== payload.h) return refuse('NOT_VALID', 'This ticket was passed on');
    ticket.item.status = 'redeemed';
    return { accepted: true, ticketGuid: String(payload.t) };
  }
}
