import type { FocusField, WatchKeyboardHeight } from './keyboard.types';

/** A browser makes room for its keyboard itself, and scrolls to the field. */
export const watchKeyboardHeight: WatchKeyboardHeight = () => () => {};

export const focusField: FocusField = (field) => field?.focus();
