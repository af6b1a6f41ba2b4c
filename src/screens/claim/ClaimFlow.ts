import type { TransferFeeQuote, TransferOffer } from '../../services/claim/claimRecords';
import { dismissPendingTransferOffer } from '../../services/claim/pendingTransferPresentation';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import type { ClaimExits } from './useClaimExits';

export type ClaimScreenPhase = 'loading' | 'error' | 'confirm' | 'success' | 'warning';

/** A handling fee that stands between the visitor and one ticket. */
export interface DueFee {
  ticket: WalletTicket;
  quote: TransferFeeQuote;
  step: 'notice' | 'summary';
}

export interface ClaimScreenState {
  phase: ClaimScreenPhase;
  errorMessage?: string;
  /** The tickets, which are presented one at a time. */
  queue: WalletTicket[];
  currentIndex: number;
  isBusy: boolean;
  /** The tick, which holds for the presented ticket alone. */
  termsAcknowledged: boolean;
  /** The tickets of the queue that somebody has sent. */
  inboundGuids: Set<string>;
  offersByGuid: Map<string, TransferOffer>;
  fee?: DueFee;
  isPaying: boolean;
  /** A fee is being asked for or is due: the card isn't shown. */
  feeGatePending: boolean;
  /** Of all claims on this screen. */
  failedBonusItems: unknown[];
}

/**
 * What the claim screen knows. It lives outside React, so that work which goes on over many answers
 * always reads the state as it is now. The steps are in `claimQueue`, `claimActions` and `feeGate`.
 */
export class ClaimFlow {
  state: ClaimScreenState = {
    phase: 'loading',
    queue: [],
    currentIndex: 0,
    isBusy: false,
    termsAcknowledged: false,
    inboundGuids: new Set(),
    offersByGuid: new Map(),
    isPaying: false,
    feeGatePending: false,
    failedBonusItems: [],
  };
  /** Claimed or declined here. The back end's list may still hold them for a moment. */
  readonly doneGuids = new Set<string>();
  /** Counts the refreshes: only the newest one is heard. */
  refreshes = 0;
  private readonly listeners = new Set<() => void>();

  constructor(readonly exits: ClaimExits) {}

  readonly getState = () => this.state;

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  set(changes: Partial<ClaimScreenState>): void {
    this.state = { ...this.state, ...changes };
    this.listeners.forEach((listener) => listener());
  }

  get ticket(): WalletTicket | undefined {
    return this.state.queue[this.state.currentIndex];
  }

  /** The card waits for the visitor, and nothing else is going on. */
  get isIdle(): boolean {
    const { phase, isBusy, isPaying, feeGatePending } = this.state;
    return phase === 'confirm' && !isBusy && !isPaying && !feeGatePending;
  }

  isInbound({ id }: WalletTicket): boolean {
    return this.state.inboundGuids.has(id);
  }

  /** The presented ticket stays in front; when it is gone, the one that moves into its place. */
  setQueue(queue: WalletTicket[]): void {
    const index = queue.findIndex(({ id }) => id === this.ticket?.id);
    if (index >= 0) return this.set({ queue, currentIndex: index });
    const currentIndex = Math.min(this.state.currentIndex, queue.length - 1);
    this.set({ queue, currentIndex, termsAcknowledged: false });
  }

  /** Takes a ticket out that was claimed or declined. The last one stays drawn; tells if it was that. */
  finishTicket({ id }: WalletTicket): boolean {
    this.doneGuids.add(id);
    const rest = this.state.queue.filter((ticket) => ticket.id !== id);
    if (rest.length > 0) this.setQueue(rest);
    return rest.length === 0;
  }

  turnPage(by: 1 | -1): void {
    const currentIndex = this.state.currentIndex + by;
    if (this.state.isBusy || !this.state.queue[currentIndex]) return;
    this.set({ currentIndex, termsAcknowledged: false });
  }

  fail(errorMessage: string): void {
    this.set({ phase: 'error', errorMessage, isBusy: false });
    this.exits.endProcessing();
  }

  /** The close button. What was sent doesn't open by itself again. */
  handleClose(): void {
    if (this.state.isBusy) return;
    for (const ticket of this.state.queue) {
      if (this.isInbound(ticket)) dismissPendingTransferOffer(ticket.id);
    }
    this.exits.close();
  }

  /** Nothing is left to do: on to the wallet, but not before the word on bonus items that failed. */
  handleCloseAndNavigate(): void {
    if (this.state.failedBonusItems.length > 0) return this.set({ phase: 'warning' });
    // The card takes no more taps while it leaves.
    this.set({ isBusy: true });
    this.exits.navigateToWalletSoon();
  }
}
