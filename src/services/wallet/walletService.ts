/*
 * Requests points cards, exhibitors, payments and the history from the back end, and turns the
 * loosely typed answers into the types declared here. Each method goes through `call`, which sends
 * the request, unwraps the answer and passes the record to a reader. The readers refuse an
 * exhibitor or a payment that cannot be identified, but fill gaps in a history with defaults. The
 * service keeps no state between requests.
 */
import { path } from '../../utils/path';
import { asRecord, isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { apiClient } from '../api/apiClient';
import { unwrapOrThrow } from '../api/envelope';
import { ApiError, createCall, NoAnswerError } from '../api/errors';
import { readEventId, readWalletCards, type WalletCard, type WalletEventId } from './pointsCards';
import { createIdempotencyKey, toErrorOfType } from './walletCalls';

export class WalletApiError extends ApiError {
  override name = 'WalletApiError';
}

const orWalletError = createCall(toErrorOfType(WalletApiError, 'WALLET_ERROR'), '[WalletService]');

/**
 * `getHistory` cuts limits at 100, so a larger value here would not give larger pages.
 */
export const WALLET_HISTORY_PAGE_SIZE = 50;

/**
 * Each call gives a new key. A retry of the same payment has to reuse the key it already has, or
 * it no longer counts as the same request.
 */
export const createPaymentIdempotencyKey = () => createIdempotencyKey('pay');

export interface WalletCardsResult {
  /** Unchecked records of the back end; use `readWalletCards`. */
  cards: UnknownRecord[];
  totals: UnknownRecord[];
}

/** An exhibitor, identified by its account and its booth. */
export interface Exhibitor {
  entity_id: string;
  event_id: WalletEventId;
  booth_label?: string;
}

export interface ExhibitorLookup extends Exhibitor {
  /** The user's cards that this exhibitor accepts. */
  cards: WalletCard[];
}

/** Amounts are in minor units, in the request and in the answer. */
export interface WalletPaymentRequest {
  exhibitor_code: string;
  voucher_id: string;
  amount: number;
  idempotency_key: string;
}

export interface WalletPayment {
  charge_id: string;
  /**
   * Null if the answer holds no readable number, which is not the same as an amount of 0.
   */
  amount: number | null;
  currency?: string;
  new_balance: number | null;
  created_at?: string;
}

export interface WalletHistoryEntry {
  id: string;
  charge_id?: string;
  /** "debit" is a payment; anything else means that points were received. */
  direction: string;
  /** In minor units. It can be negative for a payment. */
  amount: number;
  currency?: string;
  created_at: string;
  template_id?: string;
  display?: string;
  recipient?: Exhibitor;
}

/**
 * Pages count from 1. `walletHistory` asks for `meta.page + 1` while `page` is below `pages`, so
 * page 2 of 3 leads to page 3, and page 3 of 3 ends the list.
 */
export interface WalletHistoryPage {
  items: WalletHistoryEntry[];
  meta: { total: number; page: number; limit: number; pages: number };
}

/**
 * Gives undefined unless both the account and the event are known, since neither identifies an
 * exhibitor alone. The booth label may be absent. `readLookup` turns undefined into an error,
 * while `readEntry` keeps the row without a recipient.
 */
function readExhibitor(value: unknown): Exhibitor | undefined {
  if (!isRecord(value)) return undefined;
  const entity_id = textOf(value.entity_id);
  const event_id = readEventId(value.event_id);
  if (entity_id === '' || event_id === undefined) return undefined;
  return { entity_id, event_id, booth_label: asText(textOf(value.booth_label)) };
}

function readLookup(data: UnknownRecord): ExhibitorLookup {
  const exhibitor = readExhibitor(data);
  if (!exhibitor) throw new NoAnswerError();
  // The order of the spreads matters: the checked fields replace the raw ones of the same name,
  // and the other fields of the answer are kept.
  return { ...data, ...exhibitor, cards: readWalletCards(data.cards) };
}

/**
 * The charge id is the one field that must be present. The amounts fall back to null, so a payment
 * that went through is not reported as failed over a missing balance.
 */
function readPayment(data: UnknownRecord): WalletPayment {
  const charge_id = textOf(data.charge_id);
  if (charge_id === '') throw new NoAnswerError();
  return {
    charge_id,
    amount: numberOf(data.amount),
    currency: asText(data.currency),
    new_balance: numberOf(data.new_balance),
    created_at: asText(data.created_at),
  };
}

/**
 * The charge id stands in for a missing id. A row with neither gets an empty id, by which
 * `readHistory` drops it. An unreadable amount becomes 0 instead of spoiling the page.
 */
const readEntry = (row: UnknownRecord): WalletHistoryEntry => ({
  id: textOf(row.id ?? row.charge_id),
  charge_id: asText(textOf(row.charge_id)),
  direction: textOf(row.direction),
  amount: numberOf(row.amount) ?? 0,
  currency: asText(row.currency),
  created_at: textOf(row.created_at),
  template_id: asText(row.template_id),
  display: asText(row.display),
  recipient: readExhibitor(row.recipient),
});

function readHistory(data: UnknownRecord, page: number, limit: number): WalletHistoryPage {
  const items = recordsOf(data.items)
    .map(readEntry)
    .filter(({ id }) => id !== '');
  const meta = asRecord(data.meta);
  // Counts that the back end leaves out are derived from the request and the rows that were kept.
  // `pages` is then 0 for an empty list and 1 otherwise, so `walletHistory` stops instead of
  // asking for pages nobody announced.
  return {
    items,
    meta: {
      total: numberOf(meta.total) ?? items.length,
      page: numberOf(meta.page) ?? page,
      limit: numberOf(meta.limit) ?? limit,
      pages: numberOf(meta.pages) ?? Math.min(1, items.length),
    },
  };
}

/**
 * `read` runs inside the wrapped function, so a `NoAnswerError` from a reader is converted in the
 * same way as a failed request.
 */
const call = <T>(request: () => Promise<unknown>, read: (data: UnknownRecord) => T) =>
  orWalletError('Wallet request failed', async () =>
    read(asRecord(unwrapOrThrow(await request()))),
  );

/** The requests for the points wallet. They reject with a `WalletApiError`. */
export class WalletService {
  getCards(eventId?: WalletEventId): Promise<WalletCardsResult> {
    return call(
      () => apiClient.get('/api/wallet/cards', { params: { event_id: eventId } }),
      ({ cards, totals }) => ({ cards: recordsOf(cards), totals: recordsOf(totals) }),
    );
  }

  resolveExhibitor(code: string): Promise<ExhibitorLookup> {
    return call(() => apiClient.get(path`/api/wallet/exhibitors/${code}`), readLookup);
  }

  resolveExhibitorByBooth(
    entityId: string,
    eventId: WalletEventId,
    boothLabel?: string,
  ): Promise<ExhibitorLookup> {
    const params = { entity_id: entityId, event_id: eventId, booth_label: asText(boothLabel) };
    return call(() => apiClient.get('/api/wallet/exhibitors/by-booth', { params }), readLookup);
  }

  /** Screens must use `payAtBooth`, which manages the idempotency key. */
  createPayment(request: WalletPaymentRequest): Promise<WalletPayment> {
    // An answer without a charge id rejects after the request was sent, so a rejection does not
    // prove that nothing was charged.
    return call(() => apiClient.post('/api/wallet/payments', request), readPayment);
  }

  /**
   * The record is passed on unread, so callers must check its fields themselves.
   */
  getReceipt(chargeId: string): Promise<UnknownRecord> {
    return call(() => apiClient.get(path`/api/wallet/payments/${chargeId}`), asRecord);
  }

  getHistory(
    eventId?: WalletEventId,
    options: { page?: number; limit?: number } = {},
  ): Promise<WalletHistoryPage> {
    // The bounded values are sent and also serve as the defaults of `readHistory`: page 0 becomes
    // 1, a limit of 0 becomes 1, and 500 becomes 100.
    const page = Math.max(1, options.page ?? 1);
    const limit = Math.min(100, Math.max(1, options.limit ?? WALLET_HISTORY_PAGE_SIZE));
    return call(
      () => apiClient.get('/api/wallet/history', { params: { page, limit, event_id: eventId } }),
      (data) => readHistory(data, page, limit),
    );
  }
}

export const walletService = new WalletService();
