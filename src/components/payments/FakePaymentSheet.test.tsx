import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { apiClient } from '../../services/api/apiClient';
import { createPaymentSession } from '../../services/payments/paymentSession';
import {
  getPendingFakePayment,
  presentFakeCardForm,
  settleFakePayment,
  takeReplacementCard,
} from '../../services/payments/testPayments';
import { ACCEPTED, answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { renderScreen } from '../../testing/renderScreen';
import { FakePaymentSheet } from './FakePaymentSheet';

const ALREADY = { status: 409, body: { error: 'TEST_CARD_ALREADY_SUBMITTED' } };
const ended = jest.fn();

const open = (paymentId: string) =>
  act(() => {
    const payment = { paymentId, paymentIntentId: `fake_intent_${paymentId}`, clientSecret: 's' };
    const session = createPaymentSession({ payment, orderId: 'o', currency: 'HKD', amount: 1 });
    void presentFakeCardForm(session).then(({ status }) => ended(paymentId, status));
  });

async function payWith(card: string) {
  await fireEvent.changeText(screen.getByTestId('test-card-input'), card);
  await fireEvent.press(screen.getByRole('button', { name: 'Pay' }));
}

beforeEach(async () => {
  await renderScreen(<FakePaymentSheet />);
  await open('first');
  ended.mockClear();
});
afterEach(() => act(() => settleFakePayment({ status: 'cancel', source: 'fake_form' })));

test('sends only the digits of a card, and only if their number is plausible', async () => {
  const sent = answerWith(apiClient, () => ACCEPTED);
  await payWith('4111-1');
  expect(screen.getByText('Enter the card number.')).toBeTruthy();
  await payWith('4111-11');
  await waitFor(() => expect(ended).toHaveBeenCalledWith('first', 'success'));
  expect(sent.map(({ body }) => body)).toEqual([{ paymentId: 'first', cardNumber: '411111' }]);
});

test('a second card replaces the first; the wallet cannot, and no code is shown', async () => {
  answerWith(apiClient, () => ALREADY);
  await fireEvent.press(screen.getByRole('button', { name: 'Apple Pay' }));
  await screen.findByText(/^We couldn't use that card/);
  await payWith('41111111');
  await waitFor(() => expect(ended).toHaveBeenCalledWith('first', 'replace'));
  expect(takeReplacementCard()).toBe('41111111');
});

test.each([undefined, { body: {} }])(
  'a card answered with %j is not shown as accepted until the back end confirms it',
  async (noAnswer) => {
    const answers = [noAnswer, ALREADY];
    answerWith(apiClient, () => answers.shift());
    await payWith('41111111');
    await screen.findByText(/connect/i);
    expect(ended).not.toHaveBeenCalled();
    await payWith('41111111');
    await waitFor(() => expect(ended).toHaveBeenCalledWith('first', 'success'));
  },
);

test.each([ACCEPTED, ALREADY])(
  'the late answer %j doesn’t affect a newer payment',
  async (late) => {
    const answer = Promise.withResolvers<FakeAnswer>();
    const sent = answerWith(apiClient, () => answer.promise);
    await payWith('41111111');
    await waitFor(() => expect(sent).toHaveLength(1));
    await open('second');
    await act(async () => {
      answer.resolve(late);
      await new Promise((resolve) => setTimeout(resolve, 20));
    });
    expect(getPendingFakePayment()?.paymentId).toBe('second');
    expect(screen.getByTestId('test-card-input').props.value).toBe('');
    expect(takeReplacementCard()).toBeNull();
  },
);
