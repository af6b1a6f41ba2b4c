/*
 * Lays out up to three optional parts in a row: logo, caption and offer. Missing values are first
 * reduced to empty strings, so a single comparison decides whether each part, or the row itself,
 * appears.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, typography } from '../../config/theme';
import { BRAND_MARK_HEIGHT, brandMarkSize } from '../../utils/brandMark';
import { RemoteImage } from '../RemoteImage';
import { COMMERCE_CARD_COLORS } from './commerceCardColors';

interface BrandOfferRowProps {
  logoUrl?: string | null;
  caption?: string | null;
  /** For cards on which the default colour would be hard to read. */
  captionColor?: string;
  offerLabel?: string | null;
}

/** A partner's logo, a caption, and the offer in a red pill at the right end. */
export function BrandOfferRow(props: BrandOfferRowProps) {
  const logoUrl = props.logoUrl ?? '';
  const caption = props.caption ?? '';
  const offerLabel = props.offerLabel ?? '';
  // Without this, a row with nothing to show would still take up its minimum height.
  if (logoUrl === '' && caption === '' && offerLabel === '') return null;

  // The caption is rendered even when empty, because its flex fills the space between the logo and
  // the pill and so keeps the pill at the right end.
  return (
    <View style={look.row}>
      {logoUrl !== '' && (
        <RemoteImage
          uri={logoUrl}
          style={brandMarkSize(logoUrl)}
          contentFit="contain"
          accessibilityIgnoresInvertColors
        />
      )}
      <Text
        style={[look.caption, { color: props.captionColor ?? colors.text.inverse }]}
        numberOfLines={1}
      >
        {caption}
      </Text>
      {offerLabel !== '' && (
        <View style={look.pill}>
          <Text style={look.offer}>{offerLabel}</Text>
        </View>
      )}
    </View>
  );
}

const { fontFamily, fontSize, fontWeight, lineHeight } = typography;

/**
 * The minimum height equals that of a brand mark, so rows with and without a logo line up. A long
 * offer may shrink, and the caption is cut to one line.
 */
const look = StyleSheet.create({
  row: {
    width: '100%',
    minHeight: BRAND_MARK_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
  },
  caption: {
    flex: 1,
    fontFamily: fontFamily.primary,
    fontSize: fontSize.md,
    fontWeight: fontWeight.regular,
    lineHeight: lineHeight.md,
  },
  pill: {
    flexShrink: 1,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 95,
    backgroundColor: COMMERCE_CARD_COLORS.discountBadge,
  },
  offer: {
    fontFamily: fontFamily.primary,
    fontSize: fontSize.md,
    fontWeight: fontWeight.semibold,
    lineHeight: 14,
    color: colors.text.inverse,
  },
});
