import { useEffect, useRef, type ComponentRef } from 'react';
import { View } from 'react-native';
import type { ReplayProps } from './Replay';

/** Plays a short motion over its content without the script's help. */
export function Replay({ on, keyframes, duration, children }: ReplayProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const played = useRef(on);
  const motion = useRef<Animation>(undefined);

  useEffect(() => {
    if (on === played.current) return;
    played.current = on;
    if (motion.current) {
      // Played again: to make a new animation takes the browser longer than all else that changes with a second.
      motion.current.currentTime = 0;
      motion.current.play();
      return;
    }
    const element = view.current as unknown as HTMLElement;
    motion.current = element.animate(
      keyframes.map(({ at, opacity, translateY }) => ({
        offset: at,
        opacity,
        transform: `translateY(${translateY}px)`,
        easing: 'ease-in-out',
      })),
      duration,
    );
  }, [on, keyframes, duration]);

  return <View ref={view}>{children}</View>;
}
