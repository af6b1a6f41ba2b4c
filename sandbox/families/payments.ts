/*
 * Takes the submissions of the test card form and shows the same payments from the provider's
 * side, as JSON and on two pages. Submitting and settling are separate steps: the form's route
 * calls `submit`, and a later post to `/payments/settle` calls `settle`. Both work on the one
 * `payments` object in the sandbox state.
 */
import { readBody, readText, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { isOutstanding, TEST_CARDS } from '../payments.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';

/** The test card form, and the payment provider's view of all payments. */
export const payments: Family = (app, state) => {
  const { payments } = state;

  app.post('/api/checkout/test-card', signedIn(state), async (c) => {
    const body = await readBody(c);
    const payment = payments.require(c.var.visitor, body.paymentId);
    // A wallet has no card number, so the field isn't read and `undefined` is passed on. Only the
    // literal `true` counts as a wallet.
    payments.submit(payment, body.wallet === true ? undefined : readText(body, 'cardNumber'));
    return success(c);
  });

  // For tests: all payments, oldest first.
  app.get('/payments', (c) =>
    c.json(payments.all.map(({ visitor, ...payment }) => ({ ...payment, email: visitor.email }))),
  );

  // Settles the payment `{paymentId}`, or without one all for which a card was submitted.
  app.post('/payments/settle', async (c) => {
    const { paymentId } = await readBody(c);
    // A payment named by its id is settled even if no card was submitted for it. An unknown id
    // matches nothing, and the answer is still a success.
    const due = payments.all.filter(({ intent, isSubmitted }) =>
      paymentId === undefined ? isSubmitted : intent.paymentId === paymentId,
    );
    for (const payment of due) payments.settle(payment);
    return success(c);
  });

  addPage(app, state, {
    path: '/sandbox/cards',
    title: 'Test cards',
    about: 'For every payment. Where a card rule asks, the first 8 digits must begin with 4111.',
    entries: () =>
      Object.values(TEST_CARDS).map(({ number, about }) => ({ text: about, code: number })),
  });

  addPage(app, state, {
    path: '/sandbox/payments',
    title: 'Payments',
    about: 'What was asked for and what was paid. Settle here what is pending or delayed.',
    isLive: true,
    // `toReversed` copies the list, so the shared one stays oldest first.
    entries: () =>
      payments.all.toReversed().map((payment) => ({
        note: `${payment.visitor.email}: payment ${payment.status}, delivery ${payment.delivery}`,
        text: `${payment.purpose}, HK$${payment.amount}`,
        buttons: isOutstanding(payment)
          ? [{ label: 'Settle', post: '/payments/settle', body: payment.intent }]
          : [],
      })),
  });
};
