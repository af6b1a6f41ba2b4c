import type { PaymentSheet } from './paymentSheet.types';

/** A browser has no sheet: only test payments can be made there. */
export const paymentSheet: PaymentSheet | null = null;
