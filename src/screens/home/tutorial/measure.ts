import type { ViewHandle } from '../../../stores/TutorialStore';
import { answerWithin } from '../../../utils/answerWithin';

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

type Measurable = ViewHandle['current'] | undefined;

/** A timeout, because views of a hidden tab may never report their size. */
const MEASURE_TIMEOUT_MS = 500;

export const nextFrame = () => new Promise<void>((done) => requestAnimationFrame(() => done()));

const measureOrNull = async <T>(ask: (answer: (value: T | null) => void) => void) =>
  (await answerWithin(new Promise<T | null>(ask), MEASURE_TIMEOUT_MS)) ?? null;

/** Null if the view isn't mounted or has no size. */
export async function measureInWindow(view: Measurable): Promise<Rectangle | null> {
  if (!view) return null;
  return measureOrNull<Rectangle>((answer) =>
    view.measureInWindow((x, y, width, height) =>
      answer(width > 0 && height > 0 ? { x, y, width, height } : null),
    ),
  );
}

/** The distance from the top of an ancestor to the top of a view. */
export async function measureOffsetIn(
  ancestor: Measurable,
  view: Measurable,
): Promise<number | null> {
  if (!ancestor || !view) return null;
  return measureOrNull<number>((answer) =>
    view.measureLayout(
      ancestor,
      (_x, y) => answer(y),
      () => answer(null),
    ),
  );
}

/** Both views are in the same window, so the offset that system bars add cancels out. */
export async function measureRelativeToOverlay(
  overlay: Measurable,
  target: Measurable,
): Promise<Rectangle | null> {
  const [origin, place] = await Promise.all([measureInWindow(overlay), measureInWindow(target)]);
  return origin && place && { ...place, x: place.x - origin.x, y: place.y - origin.y };
}
