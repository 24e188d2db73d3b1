import { Animated, type StyleProp, type ViewStyle } from 'react-native';

export interface FadingViewProps {
  opacity: Animated.Value;
  style?: StyleProp<ViewStyle>;
}

/** Follows an opacity that may change for hours without costing the script anything. */
export function FadingView({ opacity, style }: FadingViewProps) {
  return <Animated.View style={[style, { opacity }]} />;
}
