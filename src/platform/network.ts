import NetInfo from '@react-native-community/netinfo';

/** Calls back with whether the device is offline: at once, then at every change. */
export function watchOffline(callback: (offline: boolean) => void): () => void {
  // Reachability is null until it has been tried: that counts as online.
  return NetInfo.addEventListener(({ isConnected, isInternetReachable }) => {
    callback(isConnected === false || isInternetReachable === false);
  });
}

/** Whether what is sent now may cost the user money. */
export async function isOnMobileData(): Promise<boolean> {
  return (await NetInfo.fetch()).type === 'cellular';
}
