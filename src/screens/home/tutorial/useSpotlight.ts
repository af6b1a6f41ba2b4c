import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useTutorial, type ViewHandle } from '../../../stores/TutorialStore';
import { measureRelativeToOverlay, type Rectangle } from './measure';

/** The target may still be on its way to its place. */
const MEASURE_AFTER_MS = [0, 150, 400, 800];
const LAST_LOOK_MS = 900;

const isSame = (a: Rectangle, b: Rectangle) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

/**
 * Where the current step's target lies in the overlay; null until that is known. When it isn't
 * known soon, a last look is taken and `onLastLook` hears whether that found it.
 */
export function useSpotlight(onLastLook: (isFound: boolean) => void) {
  const { currentStepId, isHomeScrollReady, remeasureVersion, getTargetRef } = useTutorial();
  const overlay: ViewHandle = useRef(null);
  const [held, setHeld] = useState<Rectangle | null>(null);
  const target = isHomeScrollReady ? held : null;

  /** Measures after each delay, until the returned function is called. */
  const measureAfter = useCallback(
    (delays: number[], report?: (isFound: boolean) => void) => {
      let isCurrent = true;
      const measure = async () => {
        const view = getTargetRef(currentStepId)?.current;
        const found = await measureRelativeToOverlay(overlay.current, view);
        if (!isCurrent) return;
        if (found) setHeld((before) => (before && isSame(before, found) ? before : found));
        report?.(found !== null);
      };
      const timers = delays.map((delay) => setTimeout(() => void measure(), delay));
      return () => {
        isCurrent = false;
        timers.forEach(clearTimeout);
      };
    },
    [currentStepId, getTargetRef],
  );

  useEffect(
    () => (isHomeScrollReady ? measureAfter(MEASURE_AFTER_MS) : undefined),
    [isHomeScrollReady, remeasureVersion, measureAfter],
  );

  const reportLastLook = useEffectEvent(onLastLook);
  const isMissing = isHomeScrollReady && target === null;
  useEffect(
    () =>
      isMissing ? measureAfter([LAST_LOOK_MS], (isFound) => reportLastLook(isFound)) : undefined,
    [isMissing, measureAfter],
  );

  return { overlay, target };
}
