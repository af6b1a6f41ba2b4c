import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useTranslation } from '../../../i18n/i18n';
import { useBackKey } from '../../../platform/useBackKey';
import { useTutorial } from '../../../stores/TutorialStore';
import { holeAround, placeCard } from './placement';
import { Spotlight } from './Spotlight';
import { StepCard } from './StepCard';
import { STEP_CONTENT } from './stepContent';
import { useSpotlight } from './useSpotlight';
import { useTutorialHoldoff } from './useTutorialHoldoff';

/** A step without a target is skipped. After this many in a row, the tutorial ends. */
const MAX_MISSING_TARGETS = 2;
/** The card shows without a spotlight if the target isn't found by then. */
const FALLBACK_MS = 500;

/** The running tutorial, above everything in the main navigator. */
export function TutorialOverlay() {
  const { isActive, currentStepId, nextStep, stopTutorial } = useTutorial();
  const misses = useRef(0);
  if (!isActive) return null;

  const countMiss = (isFound: boolean) => {
    misses.current = isFound ? 0 : (misses.current + 1) % MAX_MISSING_TARGETS;
    if (isFound) return;
    if (misses.current === 0) void stopTutorial();
    else nextStep();
  };
  return (
    <UnlessHeldOff>
      <CoachMark key={currentStepId} onLastLook={countMiss} />
    </UnlessHeldOff>
  );
}

const UnlessHeldOff = ({ children }: { children: ReactNode }) =>
  useTutorialHoldoff() ? null : children;

/**
 * One tutorial step. It isn't a `Modal`, because Android measures positions in a modal's own window
 * differently, depending on the system bars.
 */
function CoachMark({ onLastLook }: { onLastLook: (isFound: boolean) => void }) {
  const { t } = useTranslation();
  const step = STEP_CONTENT[useTutorial().currentStepId];
  const { overlay, target } = useSpotlight(onLastLook);
  const window = useWindowDimensions();
  const [size, setSize] = useState<{ width: number; height: number }>(window);
  useBackKey(() => undefined);

  const hole = target && holeAround(target, step);
  const card = <StepCard step={step} place={placeCard(hole, step, size)} />;
  return (
    <View
      ref={overlay}
      style={look.overlay}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      onStartShouldSetResponder={() => true}
      role="dialog"
      aria-label={t(`tutorial.${step.texts}.title`)}
      aria-modal
      testID="tutorial"
    >
      <Spotlight hole={hole} tab={step.tab} />
      {hole ? card : <Delayed>{card}</Delayed>}
    </View>
  );
}

function Delayed({ children }: { children: ReactNode }) {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), FALLBACK_MS);
    return () => clearTimeout(timer);
  }, []);
  return isDue ? children : null;
}

const look = StyleSheet.create({
  overlay: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 10_000 },
});
