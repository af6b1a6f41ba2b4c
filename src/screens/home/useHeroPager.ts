import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import type { ScrollView } from 'react-native';

import { usePagerEvents } from '../../platform/pagerEvents';
import { positionOf, realIndexFromLoop } from './heroCarouselRules';

const AUTOPLAY_MS = 6000;
/** How long a page change takes. A timer, because programmatic scrolling may not report its end. */
const PAGE_CHANGE_MS = 500;

/**
 * Advances the carousel automatically, unless `isPaused`, during a drag or while its screen is
 * hidden. When a copied slide comes to rest, jumps to the original without animation.
 */
export function useHeroPager(count: number, pageWidth: number, isPaused: boolean) {
  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const isFocused = useIsFocused();
  // An object, so that every rest is a state change and restarts the full autoplay delay.
  const [rest, setRest] = useState({ index: 0 });
  const [isDragging, setDragging] = useState(false);

  const scrollTo = (position: number, animated: boolean) =>
    ref.current?.scrollTo({ x: position * pageWidth, animated });
  const alignWithDots = () => scrollTo(positionOf(rest.index, count), false);

  // The jump may trigger this function again, which then finds the position already right.
  const settle = (position: number) => {
    const index = realIndexFromLoop(position, count);
    if (position !== positionOf(index, count)) scrollTo(positionOf(index, count), false);
    setRest({ index });
    setDragging(false);
  };

  const advance = useEffectEvent(() => {
    const next = positionOf(rest.index, count) + 1;
    scrollTo(next, true);
    return setTimeout(() => settle(next), PAGE_CHANGE_MS);
  });
  const isPlaying = count > 1 && isFocused && !isDragging && !isPaused;
  useEffect(() => {
    if (!isPlaying) return;
    let timer = setTimeout(() => (timer = advance()), AUTOPLAY_MS);
    return () => clearTimeout(timer);
  }, [isPlaying, rest]);

  // Corrects the position if the screen was left during a page change.
  const realign = useEffectEvent(alignWithDots);
  useEffect(() => {
    if (isFocused) realign();
  }, [isFocused]);

  const events = usePagerEvents({
    onDragStart: () => setDragging(true),
    // Ignored while hidden, because a browser then reports position 0.
    onRest: (x) => (isFocused ? settle(Math.round(x / pageWidth)) : setDragging(false)),
  });
  return { activeIndex: rest.index, strip: { ref, onContentSizeChange: alignWithDots, ...events } };
}
