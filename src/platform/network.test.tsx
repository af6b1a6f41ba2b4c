import { watchNetwork } from './network';

let mockChange: (state: object) => void;
jest.unmock('./network');
jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => ({ isConnected: false }),
  addNetworkStateListener: (listener: typeof mockChange) => (mockChange = listener),
}));

test('going online after an offline start is reported as a change', async () => {
  const report = jest.fn();
  watchNetwork(report);
  await Promise.resolve();
  mockChange({ isConnected: true, isInternetReachable: false });
  mockChange({ isConnected: true, isInternetReachable: true });
  expect(report.mock.calls.flat()).toEqual([false, false, true]);
});
