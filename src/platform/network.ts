import NetInfo from '@react-native-community/netinfo';

/** Calls back with whether the device is offline: at once, then at every change. */
export function watchOffline(callback: (offline: boolean) => void): () => void {
  // Not whether the internet can be reached: behind some VPNs, or where Google is out of reach, the phone says no for ever.
  return NetInfo.addEventListener(({ isConnected }) => callback(isConnected === false));
}

/** Whether what is sent now may cost the user money. */
export async function isOnMobileData(): Promise<boolean> {
  return (await NetInfo.fetch()).type === 'cellular';
}
