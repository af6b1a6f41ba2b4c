import { useRef, useState, type MouseEvent, type ReactNode, type TouchEvent } from 'react';
import {
  ActivityIndicator,
  Pressable,
  StyleSheet,
  Text,
  View,
  type RefreshControlProps,
  type ViewStyle,
} from 'react-native';

import { colors } from '../config/theme';

/** How far one must pull to refresh, in pixels. */
const PULL_DISTANCE = 80;

/** True when nothing from the touched element up to the scrolling area is scrolled down. */
function isAtTop(touched: EventTarget, area: EventTarget): boolean {
  let element = touched instanceof Element ? touched : null;
  while (element && element !== area) {
    if (element.scrollTop > 0) return false;
    element = element.parentElement;
  }
  return true;
}

/**
 * React Native's `RefreshControl` does nothing in a browser. Here one can pull by finger or mouse,
 * or use a button that shows only when it has the keyboard focus.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  tintColor,
  style,
  children,
  'aria-label': label,
}: RefreshControlProps & { children?: ReactNode }) {
  const start = useRef<number | null>(null);
  const [pulled, setPulled] = useState(0);
  const [focused, setFocused] = useState(false);

  const refresh = () => {
    if (enabled && !refreshing) void onRefresh?.();
  };
  const begin = (event: TouchEvent | MouseEvent, y = 0) => {
    start.current = isAtTop(event.target, event.currentTarget) ? y : null;
  };
  const move = (y = 0) => {
    if (start.current !== null) setPulled(Math.max(0, Math.min(y - start.current, PULL_DISTANCE)));
  };
  const end = () => {
    start.current = null;
    setPulled(0);
    if (pulled === PULL_DISTANCE) refresh();
  };
  const pulling = {
    onTouchStart: (event: TouchEvent) => begin(event, event.touches[0]?.clientY),
    onTouchMove: (event: TouchEvent) => move(event.touches[0]?.clientY),
    onTouchEnd: end,
    onTouchCancel: end,
    onMouseDown: (event: MouseEvent) => begin(event, event.clientY),
    onMouseMove: (event: MouseEvent) => move(event.clientY),
    onMouseUp: end,
    onMouseLeave: end,
  };

  return (
    <View style={[style, look.area, pulled > 0 && look.pulled]} {...(pulling as object)}>
      {children}
      <Pressable
        style={[
          look.button,
          pulled > 0 && { top: pulled / 2 - 24 },
          !refreshing && !focused && pulled === 0 && look.unseen,
        ]}
        onPress={refresh}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        role="button"
        aria-label={label}
        aria-busy={refreshing}
      >
        {refreshing ? (
          <ActivityIndicator color={tintColor} />
        ) : (
          <Text style={[look.arrow, { color: tintColor }]}>↻</Text>
        )}
      </Pressable>
    </View>
  );
}

const look = StyleSheet.create({
  area: { position: 'relative' },
  // Without this, pulling by mouse would select text.
  pulled: { userSelect: 'none' } as ViewStyle,
  button: {
    position: 'absolute',
    top: 16,
    alignSelf: 'center',
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: colors.background.secondary,
  },
  unseen: { opacity: 0, pointerEvents: 'none' },
  arrow: { fontSize: 24 },
});
