import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Picker } from '../../../components/forms/Picker';
import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { STATUS } from '../../../platform/liveRegions';
import type { ScreenProps } from '../../../routing/appRoutes';
import { phaseOf } from '../../../services/pricing/purchaseRightPhase';
import { preferFilledText, textOf } from '../../../utils/text';
import { PricingErrorModal } from '../PricingErrorModal';
import { PricingLoading, PricingMessage, PricingPage, SessionError } from '../PricingFrame';
import { CaptionedPrice, Card, Paragraph, PricingButton } from '../pricingParts';
import { goBack } from '../pricingRouting';
import { PricingSessionInfoSections } from '../PricingSessionInfoSections';
import { describeTerms, priceText } from '../pricingTexts';
import { type PricingContent, usePricingContent } from '../usePricingContent';
import {
  badgeOf,
  canDecline,
  highestQuantity,
  queueFigures,
  termsOfRight,
} from './purchaseOrderRules';
import { QueueCard } from './QueueCard';
import { usePurchaseOrder } from './usePurchaseOrder';

/** Shows the user's position in the queue, and on their turn, buttons to buy or decline. */
export function PricingPurchaseOrderScreen({ route }: ScreenProps<'PricingPurchaseOrder'>) {
  const sessionId = textOf(route.params.sessionId);
  const purchaseRightId = textOf(route.params.purchaseRightId);
  // The key resets the state when a link opens another order on the same screen.
  return <Order key={purchaseRightId} sessionId={sessionId} purchaseRightId={purchaseRightId} />;
}

function Order({ sessionId, purchaseRightId }: { sessionId: string; purchaseRightId: string }) {
  const { t } = useTranslation();
  const order = usePurchaseOrder(sessionId, purchaseRightId);
  const { session, right, available, isTurnOver, actions } = order;
  const content = usePricingContent(sessionId, session, 'pricing.fallbackTicketName');

  // Tickets held by the user's own order don't count as available, but can still be paid for.
  const initialQuantity = actions.orderedQuantity ?? 1;
  const highest = Math.max(initialQuantity, right ? highestQuantity(right, available) : 1);
  const [chosen, choose] = useState<number>();
  const quantity = chosen ?? initialQuantity;
  if (quantity > highest) choose(highest);

  if (order.isLoading) return <PricingLoading />;
  if (order.failure) return <SessionError error={order.failure} />;
  const dialog = actions.problem && (
    <PricingErrorModal visible {...actions.problem} onDismiss={actions.dismiss} />
  );
  if (!right) {
    return (
      <>
        <PricingMessage
          title={t('pricing.purchaseOrder.errorNoPurchaseRight')}
          body={t('pricing.purchaseOrder.errorNoPurchaseRightMsg')}
          button={t('pricing.purchaseOrder.goBack')}
          onPress={goBack}
        />
        {dialog}
      </>
    );
  }

  const isWaiting = phaseOf(right) === 'waiting';
  const price = right.final_market_price ?? session?.calculated_avg_price ?? 0;
  return (
    <>
      <PricingPage>
        <TicketCard content={content} price={priceText(session?.currency, price)} />
        {isWaiting ? (
          <QueueCard {...queueFigures(right, session, available)} />
        ) : (
          <View>
            {/* The only words that tell a waiting visitor of their turn. */}
            <View {...STATUS}>
              <Paragraph>{t('pricing.purchaseOrder.quantityLabel')}</Paragraph>
            </View>
            <Picker
              variant="dark"
              label={t('pricing.purchaseOrder.quantityPickerLabel')}
              options={optionsUpTo(highest)}
              value={String(quantity)}
              onValueChange={(value) => choose(Number(value))}
              disabled={actions.isPaying}
            />
          </View>
        )}
        <PricingSessionInfoSections
          sessionCms={content.cms}
          ticketName={content.ticketName}
          eventName={session?.event?.name ?? ''}
          {...describeTerms(termsOfRight(right, session), t)}
        />
        {!isWaiting && (
          <PricingButton
            title={t('pricing.purchaseOrder.submit')}
            disabled={isTurnOver || actions.isDeclining}
            busy={actions.isPaying}
            onPress={() => actions.pay(quantity)}
          />
        )}
        {canDecline(right) && !isTurnOver && (
          <PricingButton
            outlined
            title={t('pricing.purchaseOrder.decline')}
            disabled={actions.isPaying}
            busy={actions.isDeclining}
            onPress={actions.decline}
          />
        )}
      </PricingPage>
      {dialog}
    </>
  );
}

const optionsUpTo = (highest: number) =>
  Array.from({ length: highest }, (_, index) => ({ label: `${index + 1}`, value: `${index + 1}` }));

function TicketCard({ content, price }: { content: PricingContent; price: string }) {
  const { t } = useTranslation();
  const { cms, ticketName } = content;
  const badge = badgeOf(cms?.badge, ticketName);
  return (
    <Card>
      <View style={look.head}>
        <Text style={look.title} numberOfLines={1} role="heading">
          {preferFilledText(cms?.sessionName) ?? ticketName}
        </Text>
        {badge && (
          <Text
            style={[look.badge, { color: badge.color, backgroundColor: badge.backgroundColor }]}
            numberOfLines={1}
          >
            {badge.text}
          </Text>
        )}
      </View>
      <CaptionedPrice caption={t('pricing.voucher.clearingPriceLabel')} price={price} />
    </Card>
  );
}

const look = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.card,
  },
  title: { ...font('semibold', 17, 24), flex: 1, color: colors.text.inverse },
  badge: {
    ...font('semibold', 11, 22),
    maxWidth: '50%',
    paddingHorizontal: 10,
    borderRadius: 11,
    overflow: 'hidden',
  },
});
