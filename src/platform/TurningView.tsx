import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { nearestTurn } from './nearestTurn';

export interface TurningViewProps {
  /** Clockwise; any number of full turns makes no difference. */
  degrees: number;
  /** Springs there in place of a leap. */
  isAnimated: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Turns its content the short way round, without the script's help. */
export function TurningView({ degrees, isAnimated, style, children }: TurningViewProps) {
  const [rotation] = useState(() => new Animated.Value(0));
  const turned = useRef(0);
  useEffect(() => {
    const { start, end } = nearestTurn(turned.current, degrees);
    if (start !== turned.current) rotation.setValue(start);
    turned.current = end;
    if (isAnimated) Animated.spring(rotation, { toValue: end, tension: 140, friction: 20, useNativeDriver: true }).start();
    else rotation.setValue(end);
  }, [degrees, isAnimated, rotation]);
  const rotate = rotation.interpolate({ inputRange: [-360, 360], outputRange: ['-360deg', '360deg'] });
  return <Animated.View style={[style, { transform: [{ rotate }] }]}>{children}</Animated.View>;
}
