import { useState } from 'react';

import type { DiscoverCartParams } from '../../../routing/routes/discover';
import { canChooseOtherSeats } from '../../../services/seats/checkoutSeats';
import { getSeatsioConfig } from '../../../services/seats/seatMapConfig';
import { CheckoutSeatsCard } from '../../seats/CheckoutSeatsCard';
import { ChooseSeatsModal } from '../../seats/ChooseSeatsModal';
import type { HeldOrder } from './useHeldOrder';

interface CartSeatsProps {
  cart: DiscoverCartParams;
  held: Pick<HeldOrder, 'activity' | 'isExpired' | 'adopt' | 'goBack'>;
}

/** The held seats, with a button to choose others. */
export function CartSeats({ cart: { purchase, lineNames }, held }: CartSeatsProps) {
  const [config] = useState(getSeatsioConfig);
  const [isChoosing, setChoosing] = useState(false);
  /** The hold for which the back end no longer accepts a seat choice. */
  const [closedHoldId, setClosedHoldId] = useState<string>();
  /**
   * The purchase for which a seat choice got no answer, so that its seats are unknown. The back end
   * has no request that reads them.
   */
  const [doubted, setDoubted] = useState<typeof purchase>();
  const holdId = purchase.order.ticketPaymentIntentId;
  const isOffered = closedHoldId !== holdId && canChooseOtherSeats(purchase, config !== null);

  return (
    <>
      <CheckoutSeatsCard
        purchase={purchase}
        lineNames={lineNames}
        isInDoubt={doubted === purchase}
        showChooseOtherSeats={isOffered}
        chooseDisabled={held.activity !== null || held.isExpired}
        onChooseOtherSeats={() => setChoosing(true)}
      />
      {isOffered && config && (
        <ChooseSeatsModal
          visible={isChoosing}
          purchase={purchase}
          lineNames={lineNames}
          config={config}
          holdExpired={held.isExpired}
          onClose={() => setChoosing(false)}
          onSeatsChosen={(chosen) => {
            setChoosing(false);
            held.adopt(chosen);
          }}
          onUnanswered={() => setDoubted(purchase)}
          onSeatChoiceClosed={() => {
            setChoosing(false);
            setClosedHoldId(holdId);
          }}
          onHoldLost={() => {
            setChoosing(false);
            held.goBack();
          }}
        />
      )}
    </>
  );
}
