/*
 * Draws the payment section of one invitation: a quantity stepper if more than one ticket is
 * allowed, a price breakdown and the pay button. The quantity is local state, and the prices are
 * worked out from it again on each render. Pressing the button hands the invitation and the
 * quantity to the payment hook, whose running state then locks the stepper and dims the button.
 * The hook's modal is rendered here too, because the card check needs a place to appear.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../../components/Button';
import { QuantityStepper } from '../../../components/commerce/QuantityStepper';
import { SummaryRow } from '../../../components/payments/SummaryRow';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ReservationDetailParams } from '../../../routing/routes/bookings';
import { priceForQuantity } from '../../../services/commerce/commerce';
import { formatMoneyDisplay } from '../../../utils/money';
import { firstText } from '../../../utils/text';
import { pageLook } from '../bookingParts';
import { atLeastOne, startingQuantity } from './inviteQuantity';
import { useInvitePayment } from './useInvitePayment';

interface ReservationPayProps {
  invite: ReservationDetailParams;
  /**
   * Called after an outcome that counts as paid, which includes tickets that are delayed or could
   * not be issued yet.
   */
  onPaid: () => void;
}

/** The quantity, price and pay button of an unpaid invitation. */
export function ReservationPay({ invite, onPaid }: ReservationPayProps) {
  const { t } = useTranslation();
  const { pay, payingInviteId, modal } = useInvitePayment();
  // A missing, zero or negative maximum counts as 1, which hides the stepper and selects the
  // singular text.
  const limit = atLeastOne(invite.maxTicketsPerGuest);
  // Read on mount only, so later changes to the invitation do not move the quantity. A
  // preselection of 5 with a limit of 3 starts at 3.
  const [quantity, setQuantity] = useState(
    startingQuantity(invite.preselectedTicketQuantity, limit),
  );

  // True for a running payment of any invitation, as the id is not compared with this one: the
  // hook pays one at a time.
  const isPaying = payingInviteId !== null;
  const currency = firstText(invite.ticketCurrency);
  // Without a currency there is no price: the breakdown is left out, and the button shows its text
  // without an amount.
  const price = currency === '' ? null : priceForQuantity(invite.priceOptions, quantity);
  // Used only where `price` is set, so `currency` is not empty here.
  const money = (amount: number) => formatMoneyDisplay(currency, amount, 'summary');

  return (
    <View style={look.section}>
      <Text style={pageLook.text}>{t(limit > 1 ? 'rsvp.payForTickets' : 'rsvp.payForTicket')}</Text>
      {limit > 1 && (
        <View style={look.rows}>
          <View style={look.quantity}>
            <Text style={pageLook.heading}>{t('rsvp.tickets')}</Text>
            <QuantityStepper
              quantity={quantity}
              label={t('rsvp.tickets')}
              decrementLabel={t('rsvp.fewerTickets')}
              incrementLabel={t('rsvp.moreTickets')}
              canDecrement={!isPaying && quantity > 1}
              canIncrement={!isPaying && quantity < limit}
              onDecrement={() => setQuantity(quantity - 1)}
              onIncrement={() => setQuantity(quantity + 1)}
            />
          </View>
          <Text style={[pageLook.hint, look.limit]}>
            {t('rsvp.ticketsLimit', { count: limit })}
          </Text>
        </View>
      )}
      {price && (
        <View style={look.rows}>
          <SummaryRow
            label={t('rsvp.ticketsSubtotal', {
              count: quantity,
              price: money(price.subtotal / quantity),
            })}
            currency={currency}
            amount={price.subtotal}
          />
          {price.serviceFee > 0 && (
            <SummaryRow
              label={t('rsvp.serviceFee')}
              currency={currency}
              amount={price.serviceFee}
            />
          )}
          <SummaryRow label={t('rsvp.total')} currency={currency} amount={price.total} isTotal />
        </View>
      )}
      <Button
        variant="light"
        title={price ? t('rsvp.payAmount', { amount: money(price.total) }) : t('rsvp.pay')}
        loading={isPaying}
        style={isPaying && look.dimmed}
        onPress={() => pay(invite, onPaid, quantity)}
        testID="invite-pay"
      />
      {modal}
    </View>
  );
}

const look = StyleSheet.create({
  section: { gap: 16, padding: 16, borderRadius: 16, backgroundColor: colors.background.secondary },
  rows: { gap: 6 },
  quantity: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  limit: { textAlign: 'left' },
  dimmed: { opacity: 0.6 },
});
