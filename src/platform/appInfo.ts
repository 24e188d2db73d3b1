import Constants from 'expo-constants';

/** What the build says of itself; empty where it says nothing. */
export const appInfo = {
  version: Constants.expoConfig?.version ?? '',
  /** Its name in the store. */
  packageId: Constants.expoConfig?.android?.package ?? '',
};
