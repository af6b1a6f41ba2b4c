import { useState } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type ImageStyle,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { colors, spacing, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { zoomPicture } from '../../utils/smallPicture';
import { Icon } from '../icons';
import { ImageViewer } from '../photos/ImageViewer';
import { RemoteImage } from '../RemoteImage';
import { Touchable } from '../Touchable';

interface EventLocationMapProps {
  imageUrl: string;
  /** Width divided by height. Without it the picture fills the box that `containerStyle` sizes. */
  aspectRatio?: number | null;
  containerStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  /** Positions the pin by `left` and `top`. Without it there is no pin. */
  pinStyle?: StyleProp<ViewStyle>;
  /** `left` and `top` position the tip of the icon, or the top left corner of the dot. */
  pinVariant?: 'dot' | 'icon';
  resizeMode?: 'contain' | 'cover';
  showTapHint?: boolean;
}

/** A floor map; a tap shows it in full screen. */
export function EventLocationMap({
  imageUrl,
  aspectRatio,
  containerStyle,
  imageStyle,
  pinStyle,
  pinVariant = 'dot',
  resizeMode = 'contain',
  showTapHint = false,
}: EventLocationMapProps) {
  const { t } = useTranslation();
  const [viewerOpen, setViewerOpen] = useState(false);
  const hasRatio = aspectRatio !== undefined && aspectRatio !== null;
  const open = () => setViewerOpen(true);

  return (
    <View>
      <Touchable pressedOpacity={0.9} onPress={open} aria-label={t('homeScreen.tapToZoom')}>
        <View style={[look.map, containerStyle]}>
          <RemoteImage
            uri={zoomPicture(imageUrl)}
            style={[hasRatio ? [look.wide, { aspectRatio }] : look.filling, imageStyle]}
            contentFit={resizeMode}
          />
          {Boolean(pinStyle) &&
            (pinVariant === 'icon' ? (
              <View style={[look.iconPin, pinStyle]} testID="map-pin">
                <Icon name="location" size={30} color="#FF0000" />
              </View>
            ) : (
              <View style={[look.dotPin, pinStyle]} testID="map-pin" />
            ))}
        </View>
      </Touchable>
      {showTapHint && (
        <Touchable style={look.hint} onPress={open}>
          <Icon name="search" size={16} color={colors.text.primary} />
          <Text style={look.hintText}>{t('homeScreen.tapToZoom')}</Text>
        </Touchable>
      )}
      <ImageViewer
        imageUrl={imageUrl}
        visible={viewerOpen}
        onClose={() => setViewerOpen(false)}
        accessibilityLabel={t('booking.sitemapOf')}
      />
    </View>
  );
}

const look = StyleSheet.create({
  map: { position: 'relative', width: '100%', overflow: 'hidden' },
  wide: { width: '100%' },
  filling: { position: 'absolute', width: '100%', height: '100%' },
  iconPin: {
    position: 'absolute',
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    transform: [{ translateX: -15 }, { translateY: -30 }],
  },
  dotPin: {
    position: 'absolute',
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: colors.background.card,
    backgroundColor: colors.error[500],
    boxShadow: '0px 2px 2px rgba(0, 0, 0, 0.3)',
    elevation: 3,
  },
  // 44 high for a finger; the negative part of the margin puts the text 8 below the map.
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 44,
    marginTop: spacing.sm - 13,
  },
  hintText: {
    flexShrink: 1,
    fontFamily: typography.fontFamily.primary,
    fontSize: typography.fontSize.md,
    fontWeight: typography.fontWeight.regular,
    lineHeight: 18,
    color: colors.text.primary,
  },
});
