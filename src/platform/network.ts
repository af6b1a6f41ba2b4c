import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';

import type { WatchNetwork } from './network.types';

export const watchNetwork: WatchNetwork = (report) => {
  const reportState = ({ isConnected, isInternetReachable }: NetworkState) =>
    report(isConnected !== false && isInternetReachable !== false);
  // After a start without a network, its arrival must count as a change.
  getNetworkStateAsync().then(reportState, () => undefined);
  const subscription = addNetworkStateListener(reportState);
  return () => subscription.remove();
};
