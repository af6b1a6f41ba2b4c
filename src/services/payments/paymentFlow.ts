import { PAYMENT_CONFIG } from '../../config/constants';
import { i18n } from '../../i18n/i18n';
import { watchLinks } from '../../platform/incomingLinks';
import { paymentSheet } from '../../platform/paymentSheet';
import type { PaymentFlowResult, PaymentSession } from './paymentSession';
import { isFakePaymentSession, presentFakeCardForm } from './testPayments';

export function isPaymentReturnUrl(url: string | null | undefined): boolean {
  const link = url?.toLowerCase() ?? '';
  return (
    /(^|[/?#])payment\/return([/?#]|$)/.test(link) || link.startsWith(PAYMENT_CONFIG.RETURN_URL)
  );
}

/**
 * `promise` resolves when the app is opened through the payment's return link. `cancel` stops
 * listening.
 */
export function createPaymentReturnSignal(watch = watchLinks) {
  let isDone = false;
  let unwatch: (() => void) | undefined;
  const promise = new Promise<PaymentFlowResult>((resolve) => {
    unwatch = watch((url) => {
      if (isDone || !isPaymentReturnUrl(url)) return;
      isDone = true;
      resolve({ status: 'cancel', source: 'return_url' });
    });
  });
  const cancel = () => {
    isDone = true;
    unwatch?.();
    unwatch = undefined;
  };
  return { promise, cancel };
}

/**
 * Opens the payment sheet. If the buyer pays in a wallet app, the sheet may never resolve, so the
 * return link ends the wait too. Flows use `settlePayment`, which then reads the status from the
 * back end.
 */
export async function presentEntirePaymentFlow(
  session: PaymentSession,
): Promise<PaymentFlowResult | undefined> {
  if (isFakePaymentSession(session)) return presentFakeCardForm(session);
  if (!paymentSheet) throw new Error(i18n.t('topUp.webPaymentNotSupported'));

  const returned = createPaymentReturnSignal();
  try {
    const closed = paymentSheet
      .open(session)
      .then((result) => (result ? { source: 'sdk' as const, ...result } : undefined));
    const result = await Promise.race([closed, returned.promise]);
    console.log('[Payment] The sheet ended', { status: result?.status, source: result?.source });
    return result;
  } finally {
    returned.cancel();
  }
}
