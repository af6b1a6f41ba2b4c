/*
 * Redeems a voucher code and follows the vouchers that the back end has queued instead of issuing
 * at once. The answer of `redeemVoucherCode` goes to `waitForIssuance`, which returns immediately
 * if a voucher is already there and otherwise polls the status of the queued ids. A failed outcome
 * carries a code, which `issuanceFailureKey` turns into the key of a text for the user.
 */
import type { TextKey } from '../../i18n/textKeys';
import { path } from '../../utils/path';
import { asRecord, recordsOf } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { unwrapOrThrow } from '../api/envelope';
import { ApiError, createCall, getApiErrorStatus } from '../api/errors';
import { poll, type PollOptions } from '../api/poll';
import { toErrorOfType } from './walletCalls';

/** The result of redeeming a code. The vouchers are issued at once, or queued at the back end. */
export interface RedeemCodeResult {
  vouchers_issued?: unknown;
  vouchers_queued?: unknown;
}

export interface IssuanceStatus {
  /** "COMPLETED" or "FAILED"; anything else is still queued. */
  status?: unknown;
  code?: unknown;
}

export type IssuanceOutcome =
  { kind: 'completed' | 'pending' | 'unknown' } | { kind: 'failed'; code: string };

const call = createCall(toErrorOfType(ApiError), '[VouchersService]');

export const redeemVoucherCode = (code: string): Promise<RedeemCodeResult> =>
  call('Failed to redeem code', async () => {
    const answer = asRecord(await apiClient.post('/api/vouchers/redeem-code', { code }));
    // `success: true` is enough, even without `data`. `{}` isn't a success.
    return asRecord(answer.success === true ? answer.data : unwrapOrThrow(answer));
  });

export async function getIssuanceStatus(queueId: number): Promise<IssuanceStatus> {
  return asRecord(asRecord(await apiClient.get(path`/api/vouchers/issuance/${queueId}`)).data);
}

/**
 * Only positive integers pass, so the ids 7, '7', 0 and null leave [7].
 */
export const queuedIds = ({ vouchers_queued }: RedeemCodeResult): number[] =>
  recordsOf(vouchers_queued)
    .map(({ queue_id }) => queue_id)
    .filter((id): id is number => Number.isInteger(id) && Number(id) > 0);

const KNOWN_FAILURES = new Map<unknown, TextKey>([
  ['POOL_EXHAUSTED', 'wallet.voucherRunOut'],
  ['TRIGGER_LIMIT_REACHED', 'wallet.voucherAlreadyClaimed'],
]);

export const isIssuanceFailure = (code: unknown): boolean => KNOWN_FAILURES.has(code);

/**
 * A code outside the map, such as the fallback 'ISSUE_FAILED' or undefined, gets the general text.
 */
export const issuanceFailureKey = (code: unknown): TextKey =>
  KNOWN_FAILURES.get(code) ?? 'wallet.voucherAddFailed';

interface WaitOptions extends Pick<PollOptions, 'sleep' | 'now'> {
  fetchStatus?: (queueId: number) => Promise<IssuanceStatus>;
  intervalMs?: number;
  timeoutMs?: number;
}

/**
 * Waits until one of the queued vouchers is issued, all have failed, or the time-out is reached.
 */
export async function waitForIssuance(
  result: RedeemCodeResult,
  options: WaitOptions = {},
): Promise<IssuanceOutcome> {
  const { fetchStatus = getIssuanceStatus, intervalMs = 1500, timeoutMs = 15_000 } = options;
  const { vouchers_issued: issued } = result;
  if (Array.isArray(issued) && issued.length > 0) return { kind: 'completed' };
  // Shared by all passes: an id that has failed is removed, so later passes don't ask for it
  // again. The set also merges duplicate ids.
  const waiting = new Set(queuedIds(result));
  if (waiting.size === 0) return { kind: 'unknown' };

  let firstFailure: string | undefined;
  const pass = async (): Promise<IssuanceOutcome | undefined> => {
    for (const id of waiting) {
      try {
        const { status, code } = await fetchStatus(id);
        if (status === 'COMPLETED') return { kind: 'completed' };
        if (status !== 'FAILED') continue;
        // The first failure seen is the one reported. If two ids fail with 'POOL_EXHAUSTED' and
        // then 'TRIGGER_LIMIT_REACHED', the outcome has the code 'POOL_EXHAUSTED'.
        firstFailure ??= asText(code) ?? 'ISSUE_FAILED';
        waiting.delete(id);
      } catch (error) {
        // A 404 ends the whole wait, even if other ids are still queued. After any other error the
        // id stays in the set and is asked for again in the next pass.
        if (getApiErrorStatus(error) === 404) return { kind: 'unknown' };
      }
    }
    return waiting.size === 0
      ? { kind: 'failed', code: firstFailure ?? 'ISSUE_FAILED' }
      : undefined;
  };
  const { sleep, now } = options;
  const outcome = await poll(pass, { deadlineMs: timeoutMs, pauseMs: intervalMs, sleep, now });
  return outcome ?? { kind: 'pending' };
}
