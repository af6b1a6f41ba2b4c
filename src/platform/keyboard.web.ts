import type { FocusField, WatchKeyboardHeight } from './keyboard.types';

/** A browser scrolls the focused field into view by itself. */
export const watchKeyboardHeight: WatchKeyboardHeight = () => () => {};

export const focusField: FocusField = (field) => field?.focus();
