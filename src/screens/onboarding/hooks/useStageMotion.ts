import { useEffect, useEffectEvent } from 'react';
import {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  type WithSpringConfig,
  withTiming,
} from 'react-native-reanimated';
import { hapticMedium } from '@/utils/haptics';

/** What the page is about: a question, the day's times, or samples of notifications. */
export type Stage = 'asking' | 'times' | 'samples';

const easeOut = Easing.out(Easing.quad);
const easeOutCubic = Easing.out(Easing.cubic);
const gentle = { damping: 16, stiffness: 120, mass: 1 };
const soft = { damping: 18, stiffness: 160, mass: 1 };
const firm = { damping: 18, stiffness: 200, mass: 1 };

/** When the last of the rows that follow one another has come, in milliseconds. */
const ROWS_DONE = 1000;

function usePart(startOffset: number) {
  const opacity = useSharedValue(0);
  const offset = useSharedValue(startOffset);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ translateY: offset.get() }] }));
  return { opacity, offset, style };
}

/** Moves a part out at the top within `ms`, then in again from below. */
const passUp = (to: number, ms: number, from: number, spring: WithSpringConfig) =>
  withSequence(withTiming(to, { duration: ms }), withTiming(from, { duration: 0 }), withSpring(0, spring));

/** Moves the parts of the page as its stage changes. Where less motion is asked for they are simply there. */
export function useStageMotion(stage: Stage) {
  const isStill = useReducedMotion();
  const title = usePart(12);
  const subtitle = usePart(0);
  const content = usePart(15);
  const button = usePart(20);
  /** Dims the picture, which would shine through what stands before it. */
  const veil = usePart(0);
  const rowClock = useSharedValue(0);

  const open = useEffectEvent(() => {
    button.opacity.set(withDelay(600, withTiming(1, { duration: 350, easing: easeOut })));
    button.offset.set(withDelay(600, withSpring(0, firm)));
  });
  useEffect(() => open(), []);

  const enter = useEffectEvent(() => {
    if (stage === 'asking') {
      title.opacity.set(withDelay(300, withTiming(1, { duration: 500, easing: easeOutCubic })));
      title.offset.set(withDelay(300, withSpring(0, soft)));
      return;
    }
    veil.opacity.set(withTiming(1, { duration: 400 }));
    title.offset.set(passUp(-8, 150, 8, soft));
    if (stage === 'times') {
      title.opacity.set(
        withSequence(withTiming(0, { duration: 150 }), withTiming(1, { duration: 300, easing: easeOutCubic })),
      );
      subtitle.opacity.set(withDelay(200, withTiming(1, { duration: 300, easing: easeOut })));
      content.opacity.set(withDelay(300, withTiming(1, { duration: 400, easing: easeOut })));
      content.offset.set(withDelay(300, withSpring(0, gentle)));
      rowClock.set(withTiming(ROWS_DONE, { duration: ROWS_DONE, easing: Easing.linear }));
    } else {
      title.opacity.set(withSequence(withTiming(0, { duration: 150 }), withTiming(1, { duration: 300 })));
      subtitle.opacity.set(withSequence(withTiming(0, { duration: 150 }), withDelay(100, withTiming(1, { duration: 300 }))));
      content.opacity.set(withSequence(withTiming(0, { duration: 200 }), withDelay(50, withTiming(1, { duration: 350 }))));
      content.offset.set(passUp(-10, 200, 15, gentle));
    }
    if (!isStill) hapticMedium();
  });
  useEffect(() => enter(), [stage]);

  return {
    title: title.style,
    subtitle: subtitle.style,
    content: content.style,
    button: button.style,
    veil: veil.style,
    rowClock,
  };
}
