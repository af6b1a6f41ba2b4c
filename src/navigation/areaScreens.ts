import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';

export interface ScreenDefinition {
  /** Called when the screen is first shown, so that its modules don't load before. */
  getComponent: () => (props: never) => ReactNode;
  options?: NativeStackNavigationOptions;
}

export type AreaScreens<Routes> = Record<keyof Routes, ScreenDefinition>;
