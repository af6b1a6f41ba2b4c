import type { PaymentSheet } from './paymentSheet.types';

/**
 * The provider's payment sheet doesn't exist for browsers: only test payments can be made there.
 */
export const paymentSheet: PaymentSheet | null = null;
