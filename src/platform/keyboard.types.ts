import type { ComponentRef } from 'react';
import type { TextInput } from 'react-native';

/** Reports the height that the on-screen keyboard covers, 0 once it is gone. Returns the way out. */
export type WatchKeyboardHeight = (report: (height: number) => void) => () => void;

/** For a tap beside the text: gives a field the focus, and shows the on-screen keyboard. */
export type FocusField = (
  field: Pick<ComponentRef<typeof TextInput>, 'focus' | 'blur' | 'isFocused'> | null | undefined,
) => void;
