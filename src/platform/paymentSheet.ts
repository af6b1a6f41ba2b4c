import { initialize, presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { PAYMENT_CONFIG } from '../config/constants';
import { ENV } from '../config/env';
import type { PaymentSheet } from './paymentSheet.types';

export const paymentSheet: PaymentSheet | null = {
  async initialise() {
    // `initialize` is typed as void, but returns a promise that can reject. The last two arguments
    // turn its logs off.
    await Promise.resolve(initialize(ENV.PAYMENT_ENVIRONMENT, false, false));
  },
  // Wallet apps return to the app through `returnUrl`.
  open: (session) => presentEntirePaymentFlow({ ...session, returnUrl: PAYMENT_CONFIG.RETURN_URL }),
};
