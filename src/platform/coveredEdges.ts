import type { ViewStyle } from 'react-native';

/** For a list whose edges something covers: what takes the focus comes into sight beside it. On the phone it does so by itself. */
export const coveredEdges = (_top: number, _bottom: number): ViewStyle | undefined => undefined;
