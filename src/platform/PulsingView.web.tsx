import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { PulsingViewProps } from './PulsingView';

/** Grows and shrinks for as long as it is told, without the script's help. */
export function PulsingView({ isPulsing, scale, duration, style, children }: PulsingViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    if (!isPulsing) return;
    const element = view.current as unknown as HTMLElement;
    const steps = [1, scale, 1].map((size) => ({ transform: `scale(${size})`, easing: 'ease-in-out' }));
    const pulse = element.animate(steps, { duration, iterations: Infinity });
    return () => pulse.cancel();
  }, [isPulsing, scale, duration]);
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
