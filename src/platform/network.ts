import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';

import type { WatchNetwork } from './network.types';

export const watchNetwork: WatchNetwork = (report) => {
  const reportState = ({ isConnected, isInternetReachable }: NetworkState) =>
    report(isConnected !== false && isInternetReachable !== false);
  // Reports the first state too: after a start without a network, only then does its return count
  // as a change.
  getNetworkStateAsync().then(reportState, () => undefined);
  const subscription = addNetworkStateListener(reportState);
  return () => subscription.remove();
};
