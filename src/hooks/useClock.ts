import { useSyncExternalStore } from 'react';

const never = () => () => {};

/**
 * What a clock tells, read at every render: of a plain call the compiler keeps the result until its arguments change.
 * Whoever has to follow the clock uses `useEverySecond`, or outside the screens `useDrawnAt`, too.
 */
export function useClock<T extends string | number | boolean | undefined>(read: () => T): T {
  return useSyncExternalStore(never, read);
}
