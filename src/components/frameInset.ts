import { responsive, spacing } from '../config/theme';

/** The padding around a screen's content. It scales with the window, within limits. */
export function frameInset(width: number, height: number) {
  const { baseline, scale } = responsive;
  const ratio = Math.min(width / baseline.width, height / baseline.height);
  const factor = Math.min(Math.max(ratio, scale.min), scale.max);
  return {
    paddingHorizontal: Math.round(spacing.lg * factor),
    paddingVertical: Math.round(spacing.xxxl * factor),
  };
}
