import { useEffect, useEffectEvent } from 'react';

import {
  shouldOfferTutorialAutomatically,
  type TutorialStepId,
} from '../../../services/home/tutorial';
import { useAuthStore } from '../../../stores/AuthStore';
import { useTutorial } from '../../../stores/TutorialStore';
import { measureInWindow } from './measure';
import { useTutorialHoldoff } from './useTutorialHoldoff';

const PROBES = 40;
const PROBE_PAUSE_MS = 100;
/** Lower than this, the points card isn't drawn yet. */
const LEAST_TARGET_HEIGHT = 40;
/** Sections that come late move the first target once more. */
const SECOND_SCROLL_MS = 320;

interface TutorialStarterProps {
  /** The visitor asked for it: it runs although it was seen before. */
  isForced: boolean;
  scrollToStep: (stepId: TutorialStepId) => Promise<void>;
  /** The tutorial has begun, or is no longer due. */
  onDone: () => void;
}

const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/** Draws nothing. Mounted over a settled home page, it starts the tutorial once nothing is in its way. */
export function TutorialStarter({ isForced, scrollToStep, onDone }: TutorialStarterProps) {
  const { isAuthenticated } = useAuthStore();
  const { getTargetRef, startTutorial } = useTutorial();
  const mustWait = useTutorialHoldoff();
  const finish = useEffectEvent(onDone);

  useEffect(() => {
    if (mustWait) return;
    let isCurrent = true;

    async function awaitPointsCard() {
      for (let probe = 1; probe < PROBES && isCurrent; probe += 1) {
        const card = await measureInWindow(getTargetRef('pay-by-points')?.current);
        if (card && card.height > LEAST_TARGET_HEIGHT) return;
        await pause(PROBE_PAUSE_MS);
      }
    }

    async function start() {
      if (isAuthenticated) await awaitPointsCard();
      const isDue = isForced || (await shouldOfferTutorialAutomatically());
      if (isDue) {
        if (isCurrent) await scrollToStep('pay-by-points');
        await pause(SECOND_SCROLL_MS);
        if (isCurrent) await scrollToStep('pay-by-points');
      }
      if (!isCurrent) return;
      finish();
      if (isDue) startTutorial();
    }

    void start();
    return () => {
      isCurrent = false;
    };
  }, [mustWait, isAuthenticated, isForced, getTargetRef, scrollToStep, startTutorial]);

  return null;
}
