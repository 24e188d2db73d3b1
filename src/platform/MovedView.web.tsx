import { useEffect, useRef, type ComponentRef } from 'react';
import { type Animated, View } from 'react-native';
import type { MovedViewProps } from './MovedView';

/** An animated view would be drawn anew by React at each step, sixty times a second. */
export function MovedView({ opacity, scale, style, children }: MovedViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    const element = view.current as unknown as HTMLElement;
    return follow(opacity, (value) => (element.style.opacity = String(value)));
  }, [opacity]);
  useEffect(() => {
    const element = view.current as unknown as HTMLElement;
    return follow(scale, (value) => (element.style.transform = `scale(${value})`));
  }, [scale]);
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}

function follow(animated: Animated.Value | undefined, show: (value: number) => void): (() => void) | undefined {
  if (!animated) return;
  const listener = animated.addListener(({ value }) => show(value));
  return () => animated.removeListener(listener);
}
