import type { ReactNode } from 'react';

/** A browser does it by itself, and would take a tap on a field for one beside it. */
export const DismissKeyboard = ({ children }: { children: ReactNode }) => children;
