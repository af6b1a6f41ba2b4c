import type { ReactNode } from 'react';

/** A browser removes the focus by itself, and would treat a tap on a field as one outside it. */
export const DismissKeyboard = ({ children }: { children: ReactNode }) => children;
