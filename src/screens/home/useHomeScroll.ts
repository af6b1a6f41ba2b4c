/*
 * Scrolls the home page to the top on request, and to the target of the current tutorial step.
 * Scrolling goes through the `page` ref and offsets are measured within `sections`, so the caller
 * must attach both. For a home step, readiness is reset, the page scrolls, and then readiness is
 * marked; `useSpotlight` returns no target until then.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, type ComponentRef } from 'react';
import type { ScrollView } from 'react-native';

import { installHomeScrollToTop } from '../../routing/homeScrollToTop';
import { isHomeStep, type TutorialStepId } from '../../services/home/tutorial';
import { useTutorial, type ViewHandle } from '../../stores/TutorialStore';
import { measureOffsetIn, nextFrame } from './tutorial/measure';

/** The space above the target, for the spotlight's frame. */
const ABOVE_TARGET = 16;

/** Programmatic scrolling of the home screen, by presses on a logo and by the tutorial. */
export function useHomeScroll() {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const sections: ViewHandle = useRef(null);
  const {
    isActive,
    currentStepId,
    currentStepIndex,
    remeasureVersion,
    getTargetRef,
    markHomeScrollReady,
    resetHomeScrollReady,
    registerHomeScrollToTop,
    unregisterHomeScrollToTop,
    flushHomeScrollToTop,
  } = useTutorial();

  useEffect(() => {
    const toTop = (animated: boolean) => page.current?.scrollTo({ y: 0, animated });
    registerHomeScrollToTop(() => toTop(false));
    const uninstall = installHomeScrollToTop(toTop);
    return () => {
      uninstall();
      unregisterHomeScrollToTop();
    };
  }, [registerHomeScrollToTop, unregisterHomeScrollToTop]);

  // Passed without a wrapper, so its identity must be stable: the effect runs again whenever the
  // function changes while the screen is focused.
  useFocusEffect(flushHomeScrollToTop);
  useLayoutEffect(() => {
    if (!isActive) flushHomeScrollToTop();
  }, [isActive, flushHomeScrollToTop]);

  /** Scrolls to a step's target, if there is one. Resolves once the new position is rendered. */
  const scrollToStep = useCallback(
    async (stepId: TutorialStepId) => {
      const measure = () => measureOffsetIn(sections.current, getTargetRef(stepId)?.current);
      // A target that can't be measured yet gets a second try one frame later.
      const top = (await measure()) ?? (await nextFrame().then(measure));
      if (top !== null) {
        // A target at 10 would give -6, so the position is held at 0.
        page.current?.scrollTo({ y: Math.max(0, top - ABOVE_TARGET), animated: false });
      }
      await nextFrame();
      await nextFrame();
    },
    [getTargetRef],
  );

  // Undefined outside the home steps, which leaves the readiness flag untouched for them.
  const homeStepId = isActive && isHomeStep(currentStepIndex) ? currentStepId : undefined;
  useEffect(() => {
    if (homeStepId === undefined) return;
    let isCurrent = true;
    resetHomeScrollReady();
    // Readiness is marked even if no target was found, so that `useSpotlight` can start looking
    // and report the miss. A scroll that belongs to an earlier step or `remeasureVersion` must not
    // mark it, hence `isCurrent`.
    void scrollToStep(homeStepId).then(() => isCurrent && markHomeScrollReady());
    return () => {
      isCurrent = false;
    };
  }, [homeStepId, remeasureVersion, scrollToStep, resetHomeScrollReady, markHomeScrollReady]);

  return { page, sections, scrollToStep };
}
