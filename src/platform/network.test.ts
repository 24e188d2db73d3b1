import type * as Network from './network';

let mockTell: (state: object) => void;
jest.mock('@react-native-community/netinfo', () => ({ addEventListener: (listener: typeof mockTell) => (mockTell = listener) }));

test('behind a VPN that keeps the phone from trying the internet, it is not offline', () => {
  const { watchOffline } = jest.requireActual<typeof Network>('./network');
  const told = jest.fn();
  watchOffline(told);
  mockTell({ isConnected: true, isInternetReachable: false });
  expect(told).toHaveBeenLastCalledWith(false);
  mockTell({ isConnected: false, isInternetReachable: false });
  expect(told).toHaveBeenLastCalledWith(true);
});
