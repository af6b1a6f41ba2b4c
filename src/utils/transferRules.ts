import { asRecord } from './record';
import { asText } from './text';

interface TransferRights {
  /** Missing on older tickets: of those, only flex tickets (`is_b2b`) can be transferred. */
  can_wallet_transfer?: boolean | null;
  is_b2b: boolean;
  status: string;
}

export const canWalletTransferTicket = (ticket: TransferRights | null | undefined): boolean =>
  ticket?.status === 'active' && (ticket.can_wallet_transfer ?? ticket.is_b2b);

interface FeeSteps {
  feeBps?: number | string | null;
  willChargeFee?: boolean;
  feeStartsAtTransfer?: number | string | null;
  nextTransferIndex?: number | string | null;
}

function positive(value: unknown): number | undefined {
  const number = Number(value);
  return Number.isFinite(number) && number > 0 ? number : undefined;
}

/**
 * The fee starts at one step with the first transfer that is charged, and grows by a step with each
 * one after it. Null when the transfer is free.
 */
export function handlingFeePercent(quote: FeeSteps): number | null {
  const step = positive(quote.feeBps);
  if (step === undefined || quote.willChargeFee === false) return null;
  const start = positive(quote.feeStartsAtTransfer) ?? 2;
  const index = positive(quote.nextTransferIndex) ?? start;
  return index < start ? null : (step * (index - start + 1)) / 100;
}

/** "5%", "3.33%" */
export function formatHandlingFeePercent(quote: FeeSteps): string | null {
  const percent = handlingFeePercent(quote);
  // Removes the binary rounding error first: 1.005 * 100 is 100.49999999999999, and would round
  // down.
  return percent === null ? null : `${Math.round(Number((percent * 100).toFixed(6))) / 100}%`;
}

export interface TransferErrorInfo {
  message: string;
  code?: string;
  /** The back end says that the same call may work later. */
  retryable: boolean;
}

export function parseTransferError(error: unknown): TransferErrorInfo {
  const own = asRecord(error);
  const body = asRecord(asRecord(own.response).data);
  return {
    message:
      asText(body.error) ?? asText(own.message) ?? 'Failed to transfer ticket. Please try again.',
    code: asText(body.code) ?? asText(own.code),
    retryable: body.retryable === true || own.retryable === true,
  };
}

const plain = (email: string) => email.trim().toLowerCase();

export const emailsMatch = (email: string, confirmation: string): boolean =>
  plain(email) !== '' && plain(email) === plain(confirmation);
