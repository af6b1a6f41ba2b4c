import { type ComponentRef, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

import { useFieldAboveKeyboard } from './useFieldAboveKeyboard';

/**
 * Keeps the field with the focus clear of the keyboard. Spread `scrollProps` on the form's
 * `ScrollView`, and end its content with `keyboardSpace`.
 */
export function useScrollAboveKeyboard() {
  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const position = useRef(0);
  const keyboardSpace = useFieldAboveKeyboard(true, (hidden) =>
    ref.current?.scrollTo({ y: position.current + hidden }),
  );
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    position.current = nativeEvent.contentOffset.y;
  };
  return { keyboardSpace, scrollProps: { ref, onScroll, scrollEventThrottle: 16 } };
}
