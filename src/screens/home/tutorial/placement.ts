import type { Rectangle } from './measure';
import type { TutorialStepContent } from './stepContent';

export const ARROW_SIZE = 10;
const WINDOW_MARGIN = 24;
const MIN_CARD_HEIGHT = 160;

interface Size {
  width: number;
  height: number;
}

export interface Hole extends Rectangle {
  radius: number;
}

export function holeAround(target: Rectangle, step: TutorialStepContent): Hole {
  const width = target.width + 2 * step.holePad;
  return {
    x: target.x - step.holePad,
    y: target.y - step.holePad + step.spotlightOffsetY,
    width,
    height: target.height + 2 * step.holePad,
    radius: step.tab === 'centre' ? width / 2 : step.holeRadius,
  };
}

export interface CardPlace {
  top?: number;
  bottom?: number;
  maxHeight: number;
  /** Undefined without a spotlight, when the card has no arrow. */
  arrowLeft?: number;
}

/**
 * The position of the step's card. The card must stay inside the window, because its button is the
 * only way to continue. If space is short, it gets lower and scrolls, and as a last resort it
 * covers a part of the spotlight.
 */
export function placeCard(hole: Hole | null, step: TutorialStepContent, window: Size): CardPlace {
  const within = (distance: number) => {
    const offset = Math.min(
      Math.max(distance, WINDOW_MARGIN),
      window.height - WINDOW_MARGIN - MIN_CARD_HEIGHT,
    );
    return { offset, maxHeight: window.height - WINDOW_MARGIN - offset };
  };
  if (!hole) {
    const { offset, maxHeight } = within(0.32 * window.height);
    return { top: offset, maxHeight };
  }

  const pad = step.tooltipHorizontalPad;
  const centred = hole.x + hole.width / 2 - pad - ARROW_SIZE;
  const arrowLeft = Math.min(window.width - 2 * pad - 2 * ARROW_SIZE, Math.max(0, centred));
  if (step.position === 'bottom') {
    const { offset, maxHeight } = within(hole.y + hole.height + step.tooltipGap);
    return { top: offset, maxHeight, arrowLeft };
  }
  const { offset, maxHeight } = within(window.height - hole.y + step.tooltipGap + step.tooltipLift);
  return { bottom: offset, maxHeight, arrowLeft };
}
