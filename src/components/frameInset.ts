import { responsive, spacing } from '../config/theme';

/** The space around a screen's content: it grows and shrinks with the window, within bounds. */
export function frameInset(width: number, height: number) {
  const { baseline, scale } = responsive;
  const ratio = Math.min(width / baseline.width, height / baseline.height);
  const factor = Math.min(Math.max(ratio, scale.min), scale.max);
  return {
    paddingHorizontal: Math.round(spacing.lg * factor),
    paddingVertical: Math.round(spacing.xxxl * factor),
  };
}
