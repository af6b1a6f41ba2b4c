/*
 * Shows one picture that can be zoomed, or dragged up or down to close the viewer. `ImageViewer`
 * supplies the overlay, and `Picture` holds the zoom flag and the drag distance. The flag decides
 * which gesture applies: the closing swipe works just while the picture isn't zoomed.
 */
import { useState } from 'react';
import { Animated, StatusBar, StyleSheet, useWindowDimensions } from 'react-native';
import {
  GestureDetector,
  GestureHandlerRootView,
  usePanGesture,
} from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useNativeDriver } from '../../platform/animation';
import { Overlay } from '../dialogs/Overlay';
import { RoundButton } from '../RoundButton';
import { ZoomableSlide } from './ZoomableSlide';

/** The distance from which a vertical swipe closes the viewer. */
const CLOSE_SWIPE_DISTANCE = 100;

interface ImageViewerProps {
  imageUrl: string;
  visible: boolean;
  /** Called by the close button, a vertical swipe and the back key. */
  onClose: () => void;
  /**
   * Names both the overlay and the picture in it.
   */
  accessibilityLabel: string;
}

/** A full-screen viewer for one picture, with pinch and double-tap zoom. */
export const ImageViewer = ({ visible, ...picture }: ImageViewerProps) => (
  <Overlay
    visible={visible}
    aria-label={picture.accessibilityLabel}
    onRequestClose={picture.onClose}
  >
    <Picture {...picture} />
  </Overlay>
);

function Picture({ imageUrl, onClose, accessibilityLabel }: Omit<ImageViewerProps, 'visible'>) {
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [zoomed, setZoomed] = useState(false);
  // The initialiser creates the value once, so a render in the middle of a drag doesn't reset the
  // position.
  const [swiped] = useState(() => new Animated.Value(0));

  // The swipe starts after 12 units of vertical movement, which leaves taps to the slide. Limiting
  // it to one finger leaves pinches to the slide too.
  const swipe = usePanGesture({
    enabled: !zoomed,
    activeOffsetY: [-12, 12],
    maxPointers: 1,
    onUpdate: ({ translationY }) => swiped.setValue(translationY),
    onDeactivate: ({ translationY }) => {
      // The distance counts in both directions and must exceed the limit: 101 or -101 closes the
      // viewer, while 100 lets the picture spring back.
      if (Math.abs(translationY) > CLOSE_SWIPE_DISTANCE) onClose();
      else Animated.spring(swiped, { toValue: 0, useNativeDriver }).start();
    },
  });

  return (
    <GestureHandlerRootView style={look.screen}>
      <StatusBar barStyle="light-content" />
      <GestureDetector gesture={swipe}>
        <Animated.View style={{ transform: [{ translateY: swiped }] }}>
          <ZoomableSlide
            uri={imageUrl}
            width={width}
            height={height}
            active
            zoomed={zoomed}
            onZoomedChange={setZoomed}
            accessibilityLabel={accessibilityLabel}
          />
        </Animated.View>
      </GestureDetector>
      <RoundButton
        icon="close"
        size={26}
        label={t('common.close')}
        onPress={onClose}
        style={[look.close, { top: insets.top + spacing.sm }]}
      />
    </GestureHandlerRootView>
  );
}

/**
 * Hiding the overflow clips the picture while it is dragged past the edge of the screen.
 */
const look = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: colors.background.picture },
  close: { position: 'absolute', right: spacing.md },
});
