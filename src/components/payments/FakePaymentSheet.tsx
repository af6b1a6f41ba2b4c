import { useRef, useState, useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import { describeFailure, getRefusalCode, isRefusal } from '../../services/api/errors';
import type { PaymentSession } from '../../services/payments/paymentSession';
import {
  getPendingFakePayment,
  presentTestCard,
  settleFakePayment,
  stageReplacementCard,
  subscribeFakePayment,
  type TestCardChoice,
} from '../../services/payments/testPayments';
import { isFilled } from '../../utils/text';
import { Dialog, DialogButton } from '../dialogs/Dialog';
import { styles } from '../styles/styles';
import { useOneAtATime } from '../useOneAtATime';
import { DigitsField } from './DigitsField';

const WALLETS = ['applepay', 'googlepay'];

const settle = (status: 'success' | 'replace' | 'cancel') =>
  settleFakePayment({ status, source: 'fake_form' });

/** Replaces the payment provider's sheet when the back end runs in test mode. */
export function FakePaymentSheet() {
  const session = useSyncExternalStore(subscribeFakePayment, getPendingFakePayment);
  return session && <TestCardForm key={session.paymentIntentId} session={session} />;
}

function TestCardForm({ session }: { session: PaymentSession }) {
  const { t } = useTranslation();
  const [card, setCard] = useState('');
  const [error, setError] = useState<string>();
  const { isBusy, run } = useOneAtATime();
  /** The last card whose request got no answer. The back end may have accepted it. */
  const unanswered = useRef<string>(undefined);
  const failed = t(
    'payment.cardSubmitFailed',
    "We couldn't use that card. Start the purchase again.",
  );

  const post = async (choice: TestCardChoice) => {
    if (!isFilled(session.paymentId)) return setError(failed);
    // While the request runs, the form can be closed and opened again for another payment.
    const isPending = () => getPendingFakePayment() === session;
    setError(undefined);
    try {
      await presentTestCard(session.paymentId, choice);
      if (isPending()) settle('success');
    } catch (failure) {
      if (!isPending()) return;
      const sent = JSON.stringify(choice);
      if (!isRefusal(failure)) unanswered.current = sent;
      if (getRefusalCode(failure) === 'TEST_CARD_ALREADY_SUBMITTED') {
        // The earlier request did arrive, so the card has paid; a new order would charge it twice.
        if (sent === unanswered.current) return settle('success');
        if ('cardNumber' in choice) {
          stageReplacementCard(choice.cardNumber);
          return settle('replace');
        }
      }
      const message = describeFailure(failure, failed);
      setError(message.startsWith('TEST_CARD_') ? failed : message);
    }
  };
  const submit = (choice: TestCardChoice) => void run(() => post(choice));

  const payByCard = () => {
    const cardNumber = card.replace(/\D/g, '');
    if (cardNumber.length >= 6 && cardNumber.length <= 19) submit({ cardNumber });
    else setError(t('payment.cardNumberRequired', 'Enter the card number.'));
  };

  return (
    <Dialog
      visible
      title={t('payment.title', 'Payment')}
      onRequestClose={() => settle('cancel')}
      testID="test-card-form"
      buttons={
        !isBusy && (
          <>
            <DialogButton title={t('payment.pay', 'Pay')} onPress={payByCard} />
            {session.paymentMethods.some((method) => WALLETS.includes(method)) && (
              <DialogButton
                title={t('payment.wallet', 'Apple Pay')}
                onPress={() => submit({ wallet: true })}
                outlined
              />
            )}
            <DialogButton title={t('common.cancel')} onPress={() => settle('cancel')} outlined />
          </>
        )
      }
    >
      {isBusy ? (
        <View style={look.confirming} {...STATUS}>
          <ActivityIndicator size="large" color={colors.text.dark} aria-hidden />
          <Text style={styles['modal-message']}>
            {t('payment.confirming', 'Confirming your payment')}
          </Text>
        </View>
      ) : (
        <DigitsField
          label={t('payment.cardInfo', 'Card information')}
          placeholder="1234 1234 1234 1234"
          value={card}
          error={error}
          onChangeText={(text) => {
            setCard(text);
            setError(undefined);
          }}
          onSubmitEditing={payByCard}
          testID="test-card-input"
        />
      )}
    </Dialog>
  );
}

const look = StyleSheet.create({ confirming: { gap: 12, paddingTop: 20 } });
