import type { Ref } from 'react';

export interface ChartFrameHandle {
  /** Reaches the page as a "message" event of its window. */
  post(text: string): void;
}

/** Runs one page apart from the app, filling its parent. The page can open no other address. */
export interface ChartFrameProps {
  ref: Ref<ChartFrameHandle>;
  html: string;
  /** Its name for screen readers. */
  label: string;
  onMessage: (text: string) => void;
  /** The page has ended, and will never answer again. */
  onGone: () => void;
}
