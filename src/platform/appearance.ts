import { Appearance, useColorScheme } from 'react-native';

/** Undefined where the device doesn't tell. */
export type DeviceAppearance = 'light' | 'dark' | undefined;

const known = (scheme: unknown): DeviceAppearance => (scheme === 'light' || scheme === 'dark' ? scheme : undefined);

/** What the device reports, followed live; a change while the app was away may be missed. */
export function useDeviceAppearance(): DeviceAppearance {
  return known(useColorScheme());
}

/** What the device says at this moment. */
export function readDeviceAppearance(): DeviceAppearance {
  return known(Appearance.getColorScheme());
}
