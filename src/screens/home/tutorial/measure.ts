import type { ViewHandle } from '../../../stores/TutorialStore';
import { answerWithin } from '../../../utils/answerWithin';

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

type Measurable = ViewHandle['current'] | undefined;

/** A view of a tab that is out of sight may never answer. */
const MEASURE_WAIT_MS = 500;

export const nextFrame = () => new Promise<void>((done) => requestAnimationFrame(() => done()));

const askOrGiveUp = async <T>(ask: (answer: (value: T | null) => void) => void) =>
  (await answerWithin(new Promise<T | null>(ask), MEASURE_WAIT_MS)) ?? null;

/** Null for a view that isn't there or has no size. */
export async function measureInWindow(view: Measurable): Promise<Rectangle | null> {
  if (!view) return null;
  return askOrGiveUp<Rectangle>((answer) =>
    view.measureInWindow((x, y, width, height) =>
      answer(width > 0 && height > 0 ? { x, y, width, height } : null),
    ),
  );
}

/** How far below the top of its ancestor a view begins. */
export async function measureOffsetIn(
  ancestor: Measurable,
  view: Measurable,
): Promise<number | null> {
  if (!ancestor || !view) return null;
  return askOrGiveUp<number>((answer) =>
    view.measureLayout(
      ancestor,
      (_x, y) => answer(y),
      () => answer(null),
    ),
  );
}

/** Both lie in one window, so whatever the system's bars add to either cancels out. */
export async function measureRelativeToOverlay(
  overlay: Measurable,
  target: Measurable,
): Promise<Rectangle | null> {
  const [origin, place] = await Promise.all([measureInWindow(overlay), measureInWindow(target)]);
  return origin && place && { ...place, x: place.x - origin.x, y: place.y - origin.y };
}
