/*
 * Draws a switch whose state belongs to the parent. A press only reports the opposite of `value`.
 * An animated position from 0 to 1 follows `value` and is mapped to the knob's offset, while the
 * track's colour changes at once.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useNativeDriver } from '../../platform/animation';

const SLIDE_MS = 200;

interface CustomSwitchProps {
  value: boolean;
  /** Called with the requested value. The knob moves only when `value` changes. */
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  /** The accessibility label. */
  label: string;
}

export function CustomSwitch({ value, onValueChange, disabled = false, label }: CustomSwitchProps) {
  const toValue = value ? 1 : 0;
  // Created once and kept across renders. It starts at the current value, so the knob doesn't
  // slide on mounting.
  const [position] = useState(() => new Animated.Value(toValue));
  useEffect(() => {
    const slide = Animated.timing(position, { toValue, duration: SLIDE_MS, useNativeDriver });
    slide.start();
    // Stops a running slide if `value` flips midway or the switch is unmounted.
    return () => slide.stop();
  }, [position, toValue]);
  // With a knob of 27 in a track of 52, the offset 2 leaves a gap of 2 on the left, and 22 leaves
  // 3 on the right.
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [2, 22] });

  return (
    <Touchable
      style={[look.track, value && look.on, disabled && look.disabled]}
      hitSlop={8}
      onPress={() => onValueChange(!value)}
      disabled={disabled}
      role="switch"
      aria-checked={value}
      aria-label={label}
    >
      <Animated.View style={[look.knob, { transform: [{ translateX }] }]} />
    </Touchable>
  );
}

const look = StyleSheet.create({
  track: {
    width: 52,
    height: 32,
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#3E3E3E',
  },
  on: { backgroundColor: '#05A312' },
  disabled: { opacity: 0.5 },
  knob: {
    width: 27,
    height: 27,
    borderRadius: 13.5,
    backgroundColor: colors.background.card,
    boxShadow: '0 2px 3px rgba(0, 0, 0, 0.2)',
  },
});
