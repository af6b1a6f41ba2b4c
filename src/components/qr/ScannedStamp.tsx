import { useEffect, useState } from 'react';
import { Animated, StyleSheet, type ViewProps } from 'react-native';

import { useNativeDriver } from '../../platform/animation';

interface ScannedStampProps extends Pick<ViewProps, 'style' | 'children'> {
  fadeMs: number;
  friction: number;
  tension?: number;
}

/** Covers a scanned code, which is no longer valid, with an animated mark. */
export function ScannedStamp({ fadeMs, friction, tension, style, ...props }: ScannedStampProps) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(0.5));

  useEffect(() => {
    const appearance = Animated.parallel([
      Animated.timing(opacity, { toValue: 1, duration: fadeMs, useNativeDriver }),
      Animated.spring(scale, { toValue: 1, friction, tension, useNativeDriver }),
    ]);
    appearance.start();
    return () => appearance.stop();
  }, [opacity, scale, fadeMs, friction, tension]);

  return (
    <Animated.View {...props} style={[look.stamp, style, { opacity, transform: [{ scale }] }]} />
  );
}

const look = StyleSheet.create({
  stamp: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
