/*
 * Shows a remote picture at a given width and works out its height once the picture has loaded.
 * The load and error events both store a height-to-width ratio, which sets the height, ends the
 * spinner and lets the hint appear. A tap sets isOpen, which shows the full viewer with the same
 * address, and closing the viewer clears it.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { Icon } from '../../components/icons';
import { ImageViewer } from '../../components/photos/ImageViewer';
import { RemoteImage } from '../../components/RemoteImage';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { zoomPicture } from '../../utils/smallPicture';

interface ZoomablePhotoProps {
  uri: string;
  width: number;
  label: string;
  /** Shows a hint under the picture that it can be enlarged. */
  withHint?: boolean;
  /**
   * Fills the picture's box, so it is visible while loading and wherever the picture leaves the
   * box uncovered.
   */
  background?: string;
}

/** A picture in its own proportions, square until it has loaded. A tap opens the viewer. */
export function ZoomablePhoto({
  uri,
  width,
  label,
  withHint = false,
  background,
}: ZoomablePhotoProps) {
  const { t } = useTranslation();
  const [isOpen, setOpen] = useState(false);
  // The ratio is kept together with the address it belongs to, so no effect is needed to reset it
  // when uri changes.
  const [measured, setMeasured] = useState<{ uri: string; ratio: number }>();
  // A ratio measured for another address is ignored, which brings back the square and the spinner.
  // A source of 1200 by 900 gives 900 / 1200 = 0.75, so at a width of 300 the height is 225. A
  // reported width of 0 gives 1 instead of a division by zero, and so does a failed load, which
  // would otherwise leave the spinner turning.
  const ratio = measured?.uri === uri ? measured.ratio : undefined;

  return (
    <>
      <Touchable pressedOpacity={0.9} onPress={() => setOpen(true)} aria-label={label}>
        <RemoteImage
          uri={zoomPicture(uri)}
          style={[look.photo, { width, height: width * (ratio ?? 1), backgroundColor: background }]}
          contentFit="contain"
          onLoad={({ source }) =>
            setMeasured({ uri, ratio: source.width > 0 ? source.height / source.width : 1 })
          }
          onError={() => setMeasured({ uri, ratio: 1 })}
        />
        {ratio === undefined && (
          <ActivityIndicator style={StyleSheet.absoluteFill} color={colors.gray[500]} aria-hidden />
        )}
        {withHint && ratio !== undefined && (
          <View style={look.hint}>
            <Icon name="search" size={16} color={colors.text.primary} />
            <Text style={look.hintText}>{t('homeScreen.tapToZoom')}</Text>
          </View>
        )}
      </Touchable>
      <ImageViewer
        imageUrl={uri}
        visible={isOpen}
        onClose={() => setOpen(false)}
        accessibilityLabel={label}
      />
    </>
  );
}

const look = StyleSheet.create({
  photo: { borderRadius: 8, overflow: 'hidden' },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  hintText: { ...font('regular', 13, 18), color: colors.text.primary },
});
