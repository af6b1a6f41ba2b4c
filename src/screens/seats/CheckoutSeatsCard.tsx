import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../components/Button';
import { purchaseLook } from '../../components/commerce/purchaseLook';
import { useTranslation } from '../../i18n/i18n';
import type { DiscoverPurchase } from '../../services/discover/discoverPurchase';
import { readCheckoutSeats, seatLines } from '../../services/seats/checkoutSeats';
import { seatLook } from './seatLook';

interface CheckoutSeatsCardProps {
  purchase: DiscoverPurchase;
  /** Names by ticket type id. */
  lineNames?: Record<string, string>;
  /** A seat choice got no answer, so it is unknown which seats are held: all show as pending. */
  isInDoubt?: boolean;
  showChooseOtherSeats: boolean;
  chooseDisabled?: boolean;
  onChooseOtherSeats: () => void;
}

/** The seats held for the tickets in the cart. */
export function CheckoutSeatsCard({
  purchase,
  lineNames,
  isInDoubt = false,
  showChooseOtherSeats,
  chooseDisabled = false,
  onChooseOtherSeats,
}: CheckoutSeatsCardProps) {
  const { t } = useTranslation();
  const seats = readCheckoutSeats(purchase);
  if (!seats) return null;

  const lines = isInDoubt ? [] : seatLines(seats, lineNames);
  const count = isInDoubt ? seats.entries.length : seats.pendingCount;
  return (
    <>
      <View style={[purchaseLook.card, look.card]} testID="checkout-seats">
        <Text style={seatLook.muted} role="heading">
          {t('seating.yourSeats')}
        </Text>
        {lines.map((line, index) => (
          <Text key={index} style={seatLook.seat}>
            {line}
          </Text>
        ))}
        {count > 0 && (
          <Text style={seatLook.muted}>{t('seating.seatPendingCount', { count })}</Text>
        )}
        {lines.length > 0 && (
          <Text style={seatLook.muted}>
            {t(seats.together ? 'seating.seatedTogether' : 'seating.heldWithTickets')}
          </Text>
        )}
      </View>
      {showChooseOtherSeats && (
        <Button
          variant="secondary"
          title={t('seating.chooseOtherSeats')}
          disabled={chooseDisabled}
          style={chooseDisabled && seatLook.faded}
          onPress={onChooseOtherSeats}
        />
      )}
    </>
  );
}

const look = StyleSheet.create({ card: { gap: 6 } });
