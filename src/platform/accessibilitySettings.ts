import { AccessibilityInfo } from 'react-native';

type Listener = (on: boolean) => void;

function watch(event: 'reduceMotionChanged' | 'reduceTransparencyChanged' | 'screenReaderChanged', ask: () => Promise<boolean>, listener: Listener) {
  // A change that arrives before the first answer is the newer news.
  let told = false;
  const subscription = AccessibilityInfo.addEventListener(event, (on) => {
    told = true;
    listener(on);
  });
  ask().then(
    (on) => {
      if (!told) listener(on);
    },
    () => {},
  );
  return () => {
    told = true;
    subscription.remove();
  };
}

/** Tells whether the user asked for less motion, once known and at every change; returns the way to stop. */
export const watchReduceMotion = (listener: Listener) =>
  watch('reduceMotionChanged', () => AccessibilityInfo.isReduceMotionEnabled(), listener);

/** Tells whether the user asked for fewer see-through surfaces, once known and at every change; returns the way to stop. */
export const watchReduceTransparency = (listener: Listener) =>
  watch('reduceTransparencyChanged', () => AccessibilityInfo.isReduceTransparencyEnabled(), listener);

/** Tells whether a screen reader is on, once known and at every change; returns the way to stop. A browser keeps this to itself. */
export const watchScreenReader = (listener: Listener) =>
  watch('screenReaderChanged', () => AccessibilityInfo.isScreenReaderEnabled(), listener);
