import { useIsFocused } from '@react-navigation/native';
import { useSyncExternalStore } from 'react';
import { isInForeground, onBackground, onForeground } from '@/platform/lifecycle';

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;
let stopWatching: (() => void)[] = [];

/** On the full second, so that a countdown and the phone's own clock change together. */
function tick() {
  timer = setTimeout(tick, 1000 - (Date.now() % 1000));
  listeners.forEach((listener) => listener());
}

function rest() {
  clearTimeout(timer);
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  if (listeners.size === 1) {
    stopWatching = [onForeground(tick), onBackground(rest)];
    if (isInForeground()) tick();
  }
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    rest();
    stopWatching.forEach((stop) => stop());
  };
}

const never = () => () => {};

/**
 * What `read` tells, asked anew each second while the screen is in view: one timer for all who ask, none in the
 * background. Only a changed answer, told apart by `Object.is`, draws the component anew.
 */
export function useEverySecond<T>(read: () => T): T {
  return useSyncExternalStore(useIsFocused() ? subscribe : never, read);
}
