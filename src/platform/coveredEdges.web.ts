import type { ViewStyle } from 'react-native';

/** For a list whose edges something covers: what takes the focus comes into sight beside it. */
export const coveredEdges = (top: number, bottom: number) => ({ scrollPaddingTop: top, scrollPaddingBottom: bottom }) as ViewStyle;
