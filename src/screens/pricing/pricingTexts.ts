import type { Translate } from '../../i18n/textKeys';
import type { PricingSession } from '../../services/pricing/pricingRecords';
import { displayLabel } from '../../utils/displayLabel';
import { formatMoneyParts } from '../../utils/money';
import { asRecord } from '../../utils/record';
import { hasText, textOf } from '../../utils/text';

/** Formats and parses the names, prices and terms of a session. */

/** Cleans up the text of the price field. Null means that the change is rejected. */
export function sanitizePricingPriceInput(text: string): string | null {
  const [typed = '', fraction, ...more] = text.replace(/[^\d.]/g, '').split('.');
  const whole = typed.replace(/^0+(?=\d)/, '');
  if (fraction === undefined) return whole;
  if (more.length > 0 || fraction.length > 2) return null;
  return `${whole === '' ? '0' : whole}.${fraction}`;
}

/** "$1,200 HKD" */
export function priceText(currency: string | undefined, price: number): string {
  const { amount, label } = formatMoneyParts(currency, price);
  return `${amount} ${label}`;
}

export interface PaymentWindow {
  count: number;
  unit: 'hour' | 'minute';
}

export function paymentWindowParts(window: number | string | undefined): PaymentWindow | null {
  const minutes = Number(window);
  if (!Number.isFinite(minutes) || minutes <= 0) return null;
  return minutes % 60 === 0
    ? { count: minutes / 60, unit: 'hour' }
    : { count: Math.round(minutes), unit: 'minute' };
}

export interface PurchaseTerms {
  /** The most tickets per person. Undefined if there is no known limit. */
  purchaseLimit: number | undefined;
  ticketLabel: string;
  paymentWindow: PaymentWindow | null;
  windowLabel: string;
  serviceFeePercent: number;
}

const WINDOW_TEXTS = {
  hour: 'pricing.purchaseOrder.hourCount',
  minute: 'pricing.purchaseOrder.minuteCount',
} as const;

export function describeTerms(
  { max_per_user: count, payment_window_minutes, handling_fee_rate = 0.05 }: PricingSession,
  t: Translate,
): PurchaseTerms {
  const window = paymentWindowParts(payment_window_minutes);
  return {
    purchaseLimit: count,
    ticketLabel: count === undefined ? '' : t('pricing.purchaseOrder.ticketCount', { count }),
    paymentWindow: window,
    windowLabel: window ? t(WINDOW_TEXTS[window.unit], { count: window.count }) : '',
    // `toFixed` removes the floating-point error first: otherwise 0.145 would become 14.4999.
    serviceFeePercent: Math.round(Number((handling_fee_rate * 100).toFixed(6))),
  };
}

interface TicketNames {
  sanityName?: unknown;
  ticketTypeName?: unknown;
  fallback: string;
}

export const resolvePricingTicketDisplayName = (names: TicketNames): string =>
  displayLabel(names.sanityName, names.ticketTypeName, names.fallback);

/** "EVENT_26", "ABC26" */
const INTERNAL_CODE = /^([A-Z][A-Z\d]*(_[A-Z\d]+)+|[A-Z]{2,}\d{2,})$/;

/** The event's name. Empty if it is only an internal code. */
export function eventDisplayName(event: PricingSession['event']): string {
  const name = textOf(event?.name);
  return INTERNAL_CODE.test(name) ? '' : name;
}

/** The possible ids of the session's ticket type in the CMS. */
export function pricingTicketTypeLookupCodes(session: PricingSession | undefined): string[] {
  const codes = [session?.ticket_short_name, session?.ticket_type_name, session?.ticket_type_id];
  return [...new Set(codes.filter(hasText).map((code) => code.trim()))];
}

/** Whether the back end refused because the required voucher was used or transferred. */
export const isVoucherNoLongerHeldMessage = (text: string | undefined): boolean =>
  /qualifying unused voucher|no longer hold|voucher_no_longer_held/i.test(text ?? '');

/** The string at a dotted path ("response.data.error"), or an empty string. */
export function readNestedString(object: unknown, path: string): string {
  const found = path.split('.').reduce((inner, name) => asRecord(inner)[name], object);
  return typeof found === 'string' ? found : '';
}
