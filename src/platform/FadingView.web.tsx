import { useEffect, useRef, type ComponentRef } from 'react';
import { View } from 'react-native';
import type { FadingViewProps } from './FadingView';

/** An animated view would be drawn anew by React at each step, sixty times a second. */
export function FadingView({ opacity, style }: FadingViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    const element = view.current as unknown as HTMLElement;
    const listener = opacity.addListener(({ value }) => {
      element.style.opacity = String(value);
    });
    return () => opacity.removeListener(listener);
  }, [opacity]);
  return <View ref={view} style={style} />;
}
