import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';

import { zoomPicture } from '../../utils/smallPicture';
import { RemoteImage } from '../RemoteImage';
import { PhotoZoom } from './PhotoZoom';

interface ZoomableSlideProps {
  uri: string;
  width: number;
  height: number;
  /** Whether this page is in view. Other pages ignore gestures and reset their zoom. */
  active: boolean;
  /** While zoomed, a one-finger drag moves the photo instead of turning the page. */
  zoomed: boolean;
  onZoomedChange: (zoomed: boolean) => void;
  accessibilityLabel: string;
}

/** A page with one photo, with pinch and double-tap zoom. */
export function ZoomableSlide({
  uri,
  width,
  height,
  active,
  zoomed,
  onZoomedChange,
  accessibilityLabel,
}: ZoomableSlideProps) {
  const [zoom] = useState(() => new PhotoZoom());
  useEffect(() => zoom.reset(), [zoom, uri, active]);

  const page = { width, height };
  // The CSS `touch-action`: the gestures that the browser handles itself. It is set on each
  // gesture, because the `GestureDetector` loses its own `touchAction` whenever a gesture changes
  // (seen in gesture-handler 3.3).
  const common: object = { touchAction: zoomed ? 'none' : 'pan-x' };
  const pinch = usePinchGesture({
    ...common,
    enabled: active,
    onActivate: () => {
      zoom.startPinch();
      onZoomedChange(true);
    },
    onUpdate: ({ scale }) => zoom.pinch(scale, page),
    onDeactivate: () => onZoomedChange(zoom.endPinch()),
  });
  const doubleTap = useTapGesture({
    ...common,
    enabled: active,
    numberOfTaps: 2,
    maxDuration: 250,
    maxDelay: 250,
    maxDistance: 14,
    onActivate: () => onZoomedChange(zoom.doubleTap()),
  });
  const drag = usePanGesture({
    ...common,
    enabled: active,
    // While the photo isn't zoomed, one finger turns the pages.
    minPointers: zoomed ? 1 : 2,
    onActivate: () => zoom.startDrag(),
    onUpdate: ({ translationX, translationY }) => zoom.drag(translationX, translationY, page),
  });

  const { x, y, scale } = zoom;
  return (
    <GestureDetector gesture={useSimultaneousGestures(pinch, doubleTap, drag)}>
      <View style={[look.page, page]} collapsable={false}>
        <Animated.View
          style={[page, { transform: [{ translateX: x }, { translateY: y }, { scale }] }]}
        >
          <RemoteImage
            uri={zoomPicture(uri)}
            style={page}
            contentFit="contain"
            // Downscaling would fit the picture to the page's size, and zooming would show it
            // blurred.
            allowDownscaling={false}
            accessibilityLabel={accessibilityLabel}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const look = StyleSheet.create({ page: { overflow: 'hidden' } });
