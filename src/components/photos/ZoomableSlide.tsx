import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';

import { RemoteImage } from '../RemoteImage';
import { PhotoZoom } from './PhotoZoom';

interface ZoomableSlideProps {
  uri: string;
  width: number;
  height: number;
  /** Only the page in view follows the fingers; one that leaves it shows its photo whole again. */
  active: boolean;
  /** What `onZoomedChange` said last: while it holds, one finger moves the photo, not the pages. */
  zoomed: boolean;
  onZoomedChange: (zoomed: boolean) => void;
  accessibilityLabel: string;
}

/** A page with one photo, to enlarge by two fingers or a double tap. */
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
  // A browser leaves the gestures named here to itself. The detector's own property of this name is
  // forgotten whenever a gesture changes (seen in gesture-handler 3.3).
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
    // One finger turns the pages while the photo is whole.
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
            uri={uri}
            style={page}
            contentFit="contain"
            // Else the phone keeps only the pixels of the page, and enlarges those.
            allowDownscaling={false}
            accessibilityLabel={accessibilityLabel}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const look = StyleSheet.create({ page: { overflow: 'hidden' } });
