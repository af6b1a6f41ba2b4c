import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/Button';
import { CmsRichText } from '../../../components/cms/CmsRichText';
import { COMMERCE_CARD_COLORS } from '../../../components/commerce/commerceCardColors';
import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { QuantityStepper } from '../../../components/commerce/QuantityStepper';
import { BottomSheet } from '../../../components/dialogs/BottomSheet';
import { Icon } from '../../../components/icons';
import { SummaryRow } from '../../../components/payments/SummaryRow';
import { PhotoGallery } from '../../../components/photos/PhotoGallery';
import { RemoteImage } from '../../../components/RemoteImage';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { brandMarkSize } from '../../../utils/brandMark';
import { firstText } from '../../../utils/text';
import { OfferPrice } from '../OfferPrice';
import { FoldingCard } from './FoldingCard';
import {
  sectionLines,
  sectionsOf,
  usagePeriodOf,
  type TicketInfoSection,
} from './ticketInfoSections';
import type { TicketOffer } from './ticketOffer';

interface TicketDetailsSheetProps {
  eventName: string | null | undefined;
  offer: TicketOffer;
  onIncrement: () => void;
  onDecrement: () => void;
  onClose: () => void;
}

/** The CMS's details of a ticket type. The stepper changes the selection of the event page. */
export function TicketDetailsSheet({
  eventName,
  offer,
  onIncrement,
  onDecrement,
  onClose,
}: TicketDetailsSheetProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { name, record, brandMarkUrl, badge, price, quantity, soldOut } = offer;
  const photos = record?.photos ?? [];

  return (
    <BottomSheet
      visible
      inline
      closeButton
      label={name}
      onClose={onClose}
      style={look.sheet}
      testID="ticket-details"
    >
      <ScrollView style={look.scroller} contentContainerStyle={look.body}>
        <View style={look.head}>
          {brandMarkUrl !== null && (
            <RemoteImage
              uri={brandMarkUrl}
              style={brandMarkSize(brandMarkUrl)}
              contentFit="contain"
            />
          )}
          <Text style={purchaseLook.hint} numberOfLines={2}>
            {eventName}
          </Text>
          <Text style={look.name} role="heading">
            {name}
          </Text>
          {badge !== undefined && <Text style={look.badge}>{badge}</Text>}
          {price !== null && <OfferPrice {...offer} price={price} />}
        </View>
        <Fact
          label={t('discover.location')}
          value={firstText(record?.location?.area, record?.locationName)}
        />
        <Fact label={t('discover.usagePeriod')} value={usagePeriodOf(record)} />
        {sectionsOf(record, t).map((section, index) => (
          <Section key={`${index} ${section.title}`} section={section} />
        ))}
        {photos.length > 0 && (
          <View style={[purchaseLook.card, look.photos]}>
            <Text style={purchaseLook.heading} role="heading">
              {t('discover.photos')}
            </Text>
            <PhotoGallery photos={photos} label={t('discover.photos')} horizontalInset={72} />
          </View>
        )}
      </ScrollView>

      <View style={[purchaseLook.footer, { paddingBottom: Math.max(insets.bottom, 12) }]}>
        <SummaryRow
          label={t('discover.orderSummary')}
          currency={offer.currency}
          amount={price === null ? null : price * Math.max(quantity, 1)}
          isTotal
        />
        <View style={look.controls}>
          <QuantityStepper
            quantity={quantity}
            label={name}
            canDecrement={quantity > 0}
            canIncrement={offer.canAdd}
            onIncrement={onIncrement}
            onDecrement={onDecrement}
          />
          <Button
            variant="light"
            title={t(soldOut ? 'topUp.soldOut' : 'discover.addToCart')}
            disabled={quantity === 0 || soldOut}
            onPress={onClose}
            style={look.add}
          />
        </View>
      </View>
    </BottomSheet>
  );
}

const Fact = ({ label, value }: { label: string; value: string }) =>
  value !== '' && (
    <View accessible>
      <Text style={purchaseLook.hint}>{label}</Text>
      <Text style={purchaseLook.text}>{value}</Text>
    </View>
  );

const Section = ({ section }: { section: TicketInfoSection }) => (
  <FoldingCard title={section.title ?? ''} startsOpen={section.startsOpen === true}>
    {sectionLines(section)?.map((line, index) => (
      <View key={index} style={look.line}>
        {section.style === 'tick' ? (
          <Icon name="checkmark-circle" size={20} color={colors.status.active} />
        ) : (
          <Text style={purchaseLook.text} aria-hidden>
            •
          </Text>
        )}
        <View style={purchaseLook.grows}>
          {typeof line === 'string' ? (
            <Text style={purchaseLook.text}>{line.trim()}</Text>
          ) : (
            <CmsRichText value={[line]} />
          )}
        </View>
      </View>
    )) ?? <CmsRichText value={section.body} />}
  </FoldingCard>
);

const look = StyleSheet.create({
  sheet: { borderTopWidth: 1, borderColor: colors.border.dark },
  scroller: { flexGrow: 0, flexShrink: 1 },
  body: { gap: 14, padding: 20, paddingTop: 24 },
  /** The right padding keeps the close button clear. */
  head: { alignItems: 'flex-start', gap: 6, paddingRight: 44 },
  name: { ...font('semibold', 22, 28), color: colors.text.inverse },
  badge: {
    ...font('semibold', 12, 16),
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 12,
    overflow: 'hidden',
    color: colors.text.inverse,
    backgroundColor: COMMERCE_CARD_COLORS.discountBadge,
  },
  line: { flexDirection: 'row', gap: 8 },
  add: { flex: 1, paddingHorizontal: 8 },
  photos: { gap: 12 },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
