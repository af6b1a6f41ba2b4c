import type { TransferFeeQuote, TransferOffer } from '../../services/claim/claimRecords';
import { dismissPendingTransferOffer } from '../../services/claim/pendingTransferPresentation';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import type { ClaimExits } from './useClaimExits';

export type ClaimScreenPhase = 'loading' | 'error' | 'confirm' | 'success' | 'warning';

/** The handling fee that must be paid before a ticket can be claimed. */
export interface DueFee {
  ticket: WalletTicket;
  quote: TransferFeeQuote;
  step: 'notice' | 'summary';
}

export interface ClaimScreenState {
  phase: ClaimScreenPhase;
  errorMessage?: string;
  /** The tickets to claim, shown one at a time. */
  queue: WalletTicket[];
  currentIndex: number;
  isBusy: boolean;
  /** Whether the terms were accepted for the current ticket. */
  termsAcknowledged: boolean;
  /** The tickets in the queue that another user has sent. */
  inboundGuids: Set<string>;
  offersByGuid: Map<string, TransferOffer>;
  fee?: DueFee;
  isPaying: boolean;
  /** While a fee is being looked up or is due, the ticket's card is hidden. */
  feeGatePending: boolean;
  /** The bonus items that couldn't be issued, of all claims on this screen. */
  failedBonusItems: unknown[];
}

/**
 * The state of the claim screen. It is kept outside React, so that long asynchronous steps always
 * read the current state. The steps are in `claimQueue`, `claimActions` and `feeGate`.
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
  /** The tickets claimed or declined here. The back end may still list them for a moment. */
  readonly doneGuids = new Set<string>();
  /** Numbers the refreshes, so that only the latest result is used. */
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

  /** True if the card is shown and no request is running. */
  get isIdle(): boolean {
    const { phase, isBusy, isPaying, feeGatePending } = this.state;
    return phase === 'confirm' && !isBusy && !isPaying && !feeGatePending;
  }

  isInbound({ id }: WalletTicket): boolean {
    return this.state.inboundGuids.has(id);
  }

  /** Keeps the current ticket in view. If it is gone, the one that takes its place is shown. */
  setQueue(queue: WalletTicket[]): void {
    const index = queue.findIndex(({ id }) => id === this.ticket?.id);
    if (index >= 0) return this.set({ queue, currentIndex: index });
    const currentIndex = Math.min(this.state.currentIndex, queue.length - 1);
    this.set({ queue, currentIndex, termsAcknowledged: false });
  }

  /** Removes a ticket from the queue. The last one stays visible, and this returns true for it. */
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

  /** Closes the screen. Tickets from friends aren't presented automatically again. */
  handleClose(): void {
    if (this.state.isBusy) return;
    for (const ticket of this.state.queue) {
      if (this.isInbound(ticket)) dismissPendingTransferOffer(ticket.id);
    }
    this.exits.close();
  }

  /** Opens the wallet when the queue is done. If bonus items failed, shows that first. */
  handleCloseAndNavigate(): void {
    if (this.state.failedBonusItems.length > 0) return this.set({ phase: 'warning' });
    // Disables the card while the screen closes.
    this.set({ isBusy: true });
    this.exits.navigateToWalletSoon();
  }
}
