import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';

export interface Keyframe {
  /** From 0 to 1 of the whole duration; two keyframes at one place make a leap. */
  at: number;
  opacity: number;
  translateY: number;
}

export interface ReplayProps {
  /** Each new value plays the motion from its beginning; the first one doesn't. */
  on: unknown;
  keyframes: readonly Keyframe[];
  duration: number;
  children: ReactNode;
}

/** Plays a short motion over its content without the script's help. */
export function Replay({ on, keyframes, duration, children }: ReplayProps) {
  const [time] = useState(() => new Animated.Value(1));
  const played = useRef(on);

  useEffect(() => {
    if (on === played.current) return;
    played.current = on;
    time.setValue(0);
    Animated.timing(time, { toValue: 1, duration, easing: easeBetween(keyframes), useNativeDriver: true }).start();
  }, [on, keyframes, duration, time]);
  useEffect(() => () => time.stopAnimation(), [time]);

  const inputRange = keyframes.map(({ at }) => at);
  const follow = (property: 'opacity' | 'translateY') =>
    time.interpolate({ inputRange, outputRange: keyframes.map((keyframe) => keyframe[property]) });
  return (
    <Animated.View style={{ opacity: follow('opacity'), transform: [{ translateY: follow('translateY') }] }}>
      {children}
    </Animated.View>
  );
}

/** Speeds up and slows down once between each two keyframes, as the browser does. */
function easeBetween(keyframes: readonly Keyframe[]): (time: number) => number {
  const ease = Easing.inOut(Easing.ease);
  return (time) => {
    const next = keyframes.findIndex(({ at }) => at > time);
    const from = keyframes[next - 1]?.at ?? 0;
    const to = keyframes[next]?.at ?? 1;
    return next < 0 ? 1 : from + (to - from) * ease((time - from) / (to - from));
  };
}
