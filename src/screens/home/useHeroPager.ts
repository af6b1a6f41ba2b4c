import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import type { ScrollView } from 'react-native';

import { usePagerEvents } from '../../platform/pagerEvents';
import { positionOf, realIndexFromLoop } from './heroCarouselRules';

const AUTOPLAY_MS = 6000;
/** A scroll that the app started may report no end. */
const ADVANCE_MS = 500;

/**
 * Turns the pages of a strip of `count` slides, unless `isPaused`, a finger holds it or its screen is
 * out of sight. At rest on a clone it jumps unseen to the slide itself.
 */
export function useHeroPager(count: number, pageWidth: number, isPaused: boolean) {
  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const isFocused = useIsFocused();
  // A new record at every rest, so that each starts the full wait anew.
  const [rest, setRest] = useState({ index: 0 });
  const [isDragging, setDragging] = useState(false);

  const scrollTo = (position: number, animated: boolean) =>
    ref.current?.scrollTo({ x: position * pageWidth, animated });
  const alignWithDots = () => scrollTo(positionOf(rest.index, count), false);

  // Should the jump report a rest of its own, that one finds nothing left to do.
  const settle = (position: number) => {
    const index = realIndexFromLoop(position, count);
    if (position !== positionOf(index, count)) scrollTo(positionOf(index, count), false);
    setRest({ index });
    setDragging(false);
  };

  const advance = useEffectEvent(() => {
    const next = positionOf(rest.index, count) + 1;
    scrollTo(next, true);
    return setTimeout(() => settle(next), ADVANCE_MS);
  });
  const isPlaying = count > 1 && isFocused && !isDragging && !isPaused;
  useEffect(() => {
    if (!isPlaying) return;
    let timer = setTimeout(() => (timer = advance()), AUTOPLAY_MS);
    return () => clearTimeout(timer);
  }, [isPlaying, rest]);

  // The screen may have been left in the middle of an advance.
  const realign = useEffectEvent(alignWithDots);
  useEffect(() => {
    if (isFocused) realign();
  }, [isFocused]);

  const events = usePagerEvents({
    onDragStart: () => setDragging(true),
    // A browser reports 0 for a strip that it has hidden.
    onRest: (x) => (isFocused ? settle(Math.round(x / pageWidth)) : setDragging(false)),
  });
  return { activeIndex: rest.index, strip: { ref, onContentSizeChange: alignWithDots, ...events } };
}
