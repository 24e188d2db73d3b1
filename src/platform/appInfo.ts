import Constants from 'expo-constants';
import { Platform } from 'react-native';

/** What the build says of itself; empty where it says nothing. */
export const appInfo = {
  version: Constants.expoConfig?.version ?? '',
  /** Its name in the store. */
  packageId: Constants.expoConfig?.android?.package ?? '',
  /** "Android 35", by its API level. */
  // eslint-disable-next-line texts/from-tables -- a name
  system: Platform.OS === 'android' ? `Android ${Platform.Version}` : 'Web',
};
