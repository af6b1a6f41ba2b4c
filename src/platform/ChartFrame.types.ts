import type { Ref } from 'react';

export interface ChartFrameHandle {
  /** Sends a string, which the page receives as a "message" event of its window. */
  post(text: string): void;
}

/**
 * Runs an HTML page in a sandbox of its own, filling its parent. The page can't navigate elsewhere.
 */
export interface ChartFrameProps {
  ref: Ref<ChartFrameHandle>;
  html: string;
  /** The frame's name for screen readers. */
  label: string;
  onMessage: (text: string) => void;
  /** The page has crashed or navigated away, so it no longer answers. */
  onGone: () => void;
}
