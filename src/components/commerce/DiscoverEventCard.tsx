/*
 * Draws one item of the discover feed as a pressable card: picture with badge on top, then title,
 * dates, venue and a closing line. That last line depends on whether the item can be sold, showing
 * either a starting price or a call to action. Pressing anywhere on the card hands the whole item
 * back to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { sanityService } from '../../services/content/sanityService';
import { isSellable, type DiscoverFeedItem } from '../../services/discover/discoverFeed';
import { formatEventDateRange } from '../../utils/eventDateRange';
import { firstText, isFilled } from '../../utils/text';
import { Icon } from '../icons';
import { RemoteImage } from '../RemoteImage';
import { Touchable } from '../Touchable';
import { COMMERCE_CARD_COLORS } from './commerceCardColors';
import { FormattedPrice } from './FormattedPrice';
import { IconLine } from './IconLine';

/**
 * A badge that is not listed here still gets its pill and the trending icon, but no words.
 */
const BADGE_LABELS: Record<string, string> = { trending: 'Trending', new: 'New' };

interface DiscoverEventCardProps {
  item: DiscoverFeedItem;
  /**
   * Optional; without it, a press does nothing.
   */
  onPress?: (item: DiscoverFeedItem) => void;
  /** By default, the card fills its parent's width. */
  width?: number;
}

/** The card of an event in the list of tickets on sale. */
export function DiscoverEventCard({ item, onPress, width }: DiscoverEventCardProps) {
  const { t } = useTranslation();
  const { badge } = item;
  // Null means there is no picture. The box is then kept with a different background, so the badge
  // still has its place and the text starts at the same height.
  const imageUrl = sanityService.getImageUrl(item.heroImage, { width: 1000, fit: 'max' });

  // An undefined width leaves the style unset, so the card stretches with its parent. IconLine
  // renders nothing for an empty text, so a missing venue leaves no gap. For a sellable item only
  // a null price becomes a dash; a price of 0 is still formatted as an amount.
  return (
    <Touchable
      style={[look.card, { width }]}
      pressedOpacity={0.9}
      onPress={() => onPress?.(item)}
      testID="discover-event-card"
    >
      <View style={[look.picture, imageUrl === null && look.noPicture]}>
        {imageUrl !== null && (
          <RemoteImage uri={imageUrl} style={StyleSheet.absoluteFill} contentFit="contain" />
        )}
        {isFilled(badge) && badge !== 'none' && (
          <View style={look.badge}>
            <Icon
              name={badge === 'new' ? 'sparkles' : 'trending-up'}
              size={14}
              color={colors.text.inverse}
            />
            {badge in BADGE_LABELS && <Text style={look.badgeLabel}>{BADGE_LABELS[badge]}</Text>}
          </View>
        )}
      </View>
      <View style={look.words}>
        <Text style={look.title} numberOfLines={2}>
          {item.title}
        </Text>
        <IconLine
          icon="calendar-outline"
          text={formatEventDateRange(item.eventDate, item.eventEndDate)}
        />
        <IconLine icon="location-outline" text={item.venue} numberOfLines={1} />
        {isSellable(item) ? (
          <View style={look.priceRow}>
            <Text style={look.from}>{t('discover.from')}</Text>
            {item.fromPrice === null ? (
              <Text style={look.price}>—</Text>
            ) : (
              <FormattedPrice
                currency={item.currency}
                amount={item.fromPrice}
                labelStyle={look.price}
                amountStyle={look.price}
              />
            )}
          </View>
        ) : (
          <Text style={[look.priceRow, look.price]}>{firstText(item.ctaLabel, 'Learn more')}</Text>
        )}
      </View>
    </Touchable>
  );
}

/**
 * The card hides its overflow so that the picture follows the rounded corners. The picture's
 * height comes from its width, for example 161 at a width of 335, and is therefore known before
 * the image loads. The badge is positioned against the picture, not the card.
 */
const look = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: COMMERCE_CARD_COLORS.border,
    borderRadius: 16,
    backgroundColor: COMMERCE_CARD_COLORS.background,
  },
  picture: { width: '100%', aspectRatio: 335 / 161, backgroundColor: colors.background.picture },
  noPicture: { backgroundColor: colors.background.control },
  badge: {
    position: 'absolute',
    top: 12,
    left: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingVertical: 5,
    paddingHorizontal: 10,
    borderRadius: 99,
    backgroundColor: COMMERCE_CARD_COLORS.discountBadge,
  },
  badgeLabel: { ...font('semibold', 12, 16), color: colors.text.inverse },
  words: { gap: 6, padding: 16 },
  title: { ...font('semibold', 18, 24), color: colors.text.inverse },
  priceRow: { flexDirection: 'row', alignItems: 'baseline', gap: 6, marginTop: 4 },
  from: { ...font('regular', 14, 20), color: colors.text.tertiary },
  price: { ...font('semibold', 18, 24), color: colors.text.inverse },
});
