import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { useTutorial, type ViewHandle } from '../../../stores/TutorialStore';
import { measureRelativeToOverlay, type Rectangle } from './measure';

/** Measures repeatedly, because the target may still be moving. */
const MEASURE_AFTER_MS = [0, 150, 400, 800];
const LAST_ATTEMPT_MS = 900;

const isSame = (a: Rectangle, b: Rectangle) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

/**
 * The current step's target, relative to the overlay, or null until it is found. If it isn't found
 * soon, one last attempt is made and `onLastLook` gets its result.
 */
export function useSpotlight(onLastLook: (isFound: boolean) => void) {
  const { currentStepId, isHomeScrollReady, remeasureVersion, getTargetRef } = useTutorial();
  const overlay: ViewHandle = useRef(null);
  const [held, setHeld] = useState<Rectangle | null>(null);
  const target = isHomeScrollReady ? held : null;

  /** Measures after each delay. Returns a function that cancels this. */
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
      isMissing ? measureAfter([LAST_ATTEMPT_MS], (isFound) => reportLastLook(isFound)) : undefined,
    [isMissing, measureAfter],
  );

  return { overlay, target };
}
