/** For `useNativeDriver` of `Animated`: the phone moves things without the script's help, a browser can't. */
export const nativeDriver = false;
