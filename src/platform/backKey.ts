/*
 * `BackHandler` calls the newest listener first and stops at one that returns true.
 */
import { BackHandler } from 'react-native';

import type { WatchBackKey } from './backKey.types';

export const watchBackKey: WatchBackKey = (take) => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', take);
  return () => subscription.remove();
};
