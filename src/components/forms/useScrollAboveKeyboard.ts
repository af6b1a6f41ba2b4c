import { type ComponentRef, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

import { useFieldAboveKeyboard } from './useFieldAboveKeyboard';

/**
 * Scrolls a form so that the keyboard doesn't hide the focused field. Spread `scrollProps` on its
 * `ScrollView`, and add `keyboardSpace` as padding below its content.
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
