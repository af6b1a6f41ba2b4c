import type { ComponentRef } from 'react';
import type { TextInput } from 'react-native';

/**
 * Reports the height that the on-screen keyboard covers, and 0 once it is closed. Returns the
 * unsubscribe function.
 */
export type WatchKeyboardHeight = (report: (height: number) => void) => () => void;

/** Focuses a field and opens the on-screen keyboard, for a tap beside the field's own text. */
export type FocusField = (
  field: Pick<ComponentRef<typeof TextInput>, 'focus' | 'blur' | 'isFocused'> | null | undefined,
) => void;
