import { asRecord } from './record';
import { asText } from './text';

interface TransferRights {
  /** Older tickets don't say; flex tickets can be transferred then. */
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

/** The rate grows by one step with each transfer from the first that is charged. Null when free. */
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
  // A tie such as 1.005 lies just below itself as a binary fraction.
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
