import { initialize, presentEntirePaymentFlow } from 'airwallex-payment-react-native';

import { PAYMENT_CONFIG } from '../config/constants';
import type { PaymentSheet } from './paymentSheet.types';

export const paymentSheet: PaymentSheet | null = {
  async initialise() {
    // Typed as giving nothing, it gives a promise that can reject. Its logs stay off.
    await Promise.resolve(initialize('production', false, false));
  },
  // Wallet apps come back through the return link.
  open: (session) => presentEntirePaymentFlow({ ...session, returnUrl: PAYMENT_CONFIG.RETURN_URL }),
};
