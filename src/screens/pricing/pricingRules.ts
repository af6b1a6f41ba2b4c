/*
 * Ranks the states of a user in a session and picks sessions by that rank. `STATES` is the single
 * source: the order of its rows is the urgency, and each row holds the colour, the badge and the
 * action text. The lookups accept any string, because a state may be one that the table lacks, and
 * then use `UNKNOWN_STATE` or rank 99. The pickers first filter the sessions and then take the
 * lowest rank, and they accept an undefined list.
 */
import { colors } from '../../config/theme';
import type { TextKey } from '../../i18n/textKeys';
import type {
  EligiblePricingSession,
  PricingStock,
  PricingUserState,
} from '../../services/pricing/pricingRecords';
import { readInstant } from '../../utils/instant';

/** The rules for a user's state in a session. */

export const WALLET_STATE_COLORS = {
  act: colors.status.active,
  wait: colors.status.pending,
  work: '#5DD9FF',
  over: colors.status.cancelled,
};

export type WalletNapBadge = 'submitted' | 'average_ready' | 'none';

type StateRow = [color: keyof typeof WALLET_STATE_COLORS, badge: WalletNapBadge, action: TextKey];

/** Sorted by urgency, the most urgent state first. */
const STATES: Record<PricingUserState, StateRow> = {
  your_turn: ['act', 'average_ready', 'pricing.voucher.stateYourTurn'],
  late_entry: ['act', 'average_ready', 'pricing.voucher.stateLateEntry'],
  can_submit: ['act', 'none', 'pricing.voucher.stateCanSubmit'],
  waiting: ['wait', 'average_ready', 'pricing.voucher.stateWaiting'],
  submitted: ['work', 'submitted', 'pricing.voucher.stateSubmitted'],
  purchased: ['act', 'none', 'pricing.voucher.statePurchased'],
  expired: ['over', 'none', 'pricing.voucher.stateExpired'],
  missed_window: ['over', 'none', 'pricing.voucher.stateSoldOut'],
  closed: ['over', 'none', 'pricing.voucher.stateClosed'],
  cancelled: ['over', 'none', 'pricing.voucher.stateCancelled'],
};
/**
 * Has the colour of an ended session but keeps an action text, so a card in an unlisted state can
 * still name a next step.
 */
const UNKNOWN_STATE: StateRow = ['over', 'none', 'pricing.voucher.stateCanSubmit'];

/**
 * Object keys keep the order in which they are written, so moving a row in `STATES` changes the
 * ranks.
 */
export const PRICING_USER_STATE_PRIORITY = Object.keys(STATES) as readonly PricingUserState[];

/**
 * Compares with the listed keys instead of indexing the table, so inherited names such as
 * `constructor` aren't found.
 */
const knownState = (state: string) => PRICING_USER_STATE_PRIORITY.find((known) => known === state);

function rowOf(state: string): StateRow {
  const known = knownState(state);
  return known === undefined ? UNKNOWN_STATE : STATES[known];
}

/**
 * 99 puts unknown states behind the listed ones, whose ranks start at 0.
 */
export function pricingStatePriority(state: string): number {
  const known = knownState(state);
  return known === undefined ? 99 : PRICING_USER_STATE_PRIORITY.indexOf(known);
}

export const walletNapStateColor = (state: string) => WALLET_STATE_COLORS[rowOf(state)[0]];
export const walletNapBadge = (state: string) => rowOf(state)[1];
export const voucherCardActionKey = (state: string) => rowOf(state)[2];

/**
 * True for ranks 0 to 4, `your_turn` to `submitted`. Moving a row past `submitted` also changes
 * which sessions `pickPrimaryEligibleSession` accepts.
 */
export const shouldShowVoucherNapAction = (state: string) =>
  pricingStatePriority(state) <= pricingStatePriority('submitted');

/**
 * Narrows the type so that the state can serve as a route's status. `expired`, `missed_window` and
 * `purchased` don't count as finished here.
 */
export const isFinishedState = (state: string | undefined): state is 'cancelled' | 'closed' =>
  state === 'cancelled' || state === 'closed';

/** Voucher sessions have no personal invitations. */
export const shouldSkipInvitationOwnership = (mode: string | undefined) => mode === 'voucher';

/**
 * With 10 allocated, 7 sold and 2 reserved, 1 is left. More sold than allocated gives 0, not a
 * negative number.
 */
export const ticketsLeftOf = ({
  allocated_quantity = 0,
  sold_count = 0,
  reserved_count = 0,
}: PricingStock = {}) => Math.max(0, allocated_quantity - sold_count - reserved_count);

type Sessions = readonly EligiblePricingSession[] | undefined;

/** The session with the lowest rank; the first one if several are equal. */
const firstBy = (sessions: Sessions, rank: (session: EligiblePricingSession) => number) =>
  [...(sessions ?? [])].sort((one, other) => rank(one) - rank(other))[0];

const mostUrgent = (sessions: Sessions) =>
  firstBy(sessions, ({ user_state }) => pricingStatePriority(user_state));

export const pickPrimaryEligibleSession = (sessions: Sessions) =>
  mostUrgent(sessions?.filter(({ user_state }) => shouldShowVoucherNapAction(user_state)));

/**
 * An empty template id matches nothing, even if a session lists an empty id.
 */
export const matchEligibleSession = (templateId: string, sessions: Sessions) =>
  mostUrgent(
    sessions?.filter(
      (session) =>
        templateId !== '' && session.eligibility_voucher_template_ids?.includes(templateId),
    ),
  );

/** The voucher session that has been open for longest. */
export const pickVoucherOpenPromptSession = (sessions: Sessions): EligiblePricingSession | null =>
  firstBy(
    sessions?.filter(
      ({ eligibility_mode, status, user_state }) =>
        eligibility_mode === 'voucher' && status === 'collecting' && user_state === 'can_submit',
    ),
    ({ submission_opens_at }) => readInstant(submission_opens_at)?.getTime() ?? 0,
  ) ?? null;

/**
 * Contains the user's id, so accounts that share a device keep separate lists of dismissed
 * prompts.
 */
export const napVoucherOpenDismissedKey = (userId: string) =>
  `nap_voucher_open_dismissed:${userId}`;
