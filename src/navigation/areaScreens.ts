import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';

export interface ScreenDefinition {
  /** Called when the screen first shows: until then none of its modules has run. */
  getComponent: () => (props: never) => ReactNode;
  options?: NativeStackNavigationOptions;
}

/** What an area registers: a screen for each of its routes. */
export type AreaScreens<Routes> = Record<keyof Routes, ScreenDefinition>;
