import type { PricingBadge } from '../../../services/content/sales/pricingSessions';
import type {
  PricingPurchaseRight,
  PricingSession,
} from '../../../services/pricing/pricingRecords';
import { preferFilledText } from '../../../utils/text';
import { ticketsLeftOf } from '../pricingRules';

const DEFAULT_MAX_QUANTITY = 4;

/** At least 1, even if no tickets seem left, because one may be reserved for this turn. */
export function highestQuantity(right: PricingPurchaseRight, available: number | undefined) {
  const isCounted = right.session?.allocated_quantity !== undefined;
  const left = available ?? (isCounted ? ticketsLeftOf(right.session) : Infinity);
  return Math.max(1, Math.min(right.max_quantity ?? DEFAULT_MAX_QUANTITY, left));
}

/** The session's terms, with the limits of this purchase right. */
export const termsOfRight = (
  right: PricingPurchaseRight,
  session: PricingSession = {},
): PricingSession => ({
  handling_fee_rate: session.handling_fee_rate,
  max_per_user: right.max_quantity ?? right.session?.max_per_user ?? session.max_per_user,
  payment_window_minutes: session.payment_window_minutes ?? right.session?.payment_window_minutes,
});

export const canDecline = ({ status }: PricingPurchaseRight) =>
  status === 'notified' || status === 'active';

/** The badge from the CMS, or else one for tickets with "VIP" or "Villa" in their name. */
export function badgeOf(badge: PricingBadge | null | undefined, ticketName: string) {
  const text = preferFilledText(badge?.text, /\b(villa|vip)\b/i.exec(ticketName)?.[0]);
  if (text === undefined) return undefined;
  return {
    text: text.toUpperCase(),
    backgroundColor: preferFilledText(badge?.backgroundColor?.hex) ?? '#B5F0DA',
    color: preferFilledText(badge?.textColor?.hex) ?? '#00635F',
  };
}

/** Unknown figures are undefined. */
export interface QueueFigures {
  position?: number;
  ahead?: number;
  isNext: boolean;
  /** The progress in the queue, in percent. It is never quite 0 or 100. */
  progress: number;
  ticketsLeft: number;
  minutesToPay?: number;
}

export function queueFigures(
  right: PricingPurchaseRight,
  session: PricingSession | undefined,
  available: number | undefined,
): QueueFigures {
  const position = right.live_position ?? right.queue_position;
  const start = right.queue_position ?? position ?? 1;
  const ahead =
    right.queue_ahead ?? (position === undefined ? undefined : Math.max(0, position - 1));
  const share = position === undefined || start <= 1 ? 0 : 1 - position / start;
  return {
    position,
    ahead,
    isNext: right.is_next ?? ahead === 0,
    progress: Math.min(97, Math.max(3, Math.round(share * 100))),
    ticketsLeft: available ?? ticketsLeftOf(right.session),
    minutesToPay: right.session?.payment_window_minutes ?? session?.payment_window_minutes,
  };
}
