import { useEffect, useEffectEvent } from 'react';

import {
  shouldOfferTutorialAutomatically,
  type TutorialStepId,
} from '../../../services/home/tutorial';
import { useAuthStore } from '../../../stores/AuthStore';
import { useTutorial } from '../../../stores/TutorialStore';
import { measureInWindow } from './measure';
import { useTutorialHoldoff } from './useTutorialHoldoff';

const MAX_ATTEMPTS = 40;
const ATTEMPT_INTERVAL_MS = 100;
/** A points card lower than this hasn't been laid out yet. */
const MIN_TARGET_HEIGHT = 40;
/** The delay before scrolling again, because sections that load late move the first target. */
const SECOND_SCROLL_MS = 320;

interface TutorialStarterProps {
  /** The user requested the tutorial, so it runs even if they have seen it. */
  isForced: boolean;
  scrollToStep: (stepId: TutorialStepId) => Promise<void>;
  /** Called when the tutorial starts, or turns out not to be due. */
  onDone: () => void;
}

const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/**
 * Renders nothing. Starts the tutorial once the points card is laid out and no dialog is in the
 * way. Mount it when the home screen's layout has settled.
 */
export function TutorialStarter({ isForced, scrollToStep, onDone }: TutorialStarterProps) {
  const { isAuthenticated } = useAuthStore();
  const { getTargetRef, startTutorial } = useTutorial();
  const mustWait = useTutorialHoldoff();
  const finish = useEffectEvent(onDone);

  useEffect(() => {
    if (mustWait) return;
    let isCurrent = true;

    async function awaitPointsCard() {
      for (let attempt = 1; attempt < MAX_ATTEMPTS && isCurrent; attempt += 1) {
        const card = await measureInWindow(getTargetRef('pay-by-points')?.current);
        if (card && card.height > MIN_TARGET_HEIGHT) return;
        await pause(ATTEMPT_INTERVAL_MS);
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
