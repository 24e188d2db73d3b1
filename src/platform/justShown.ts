import { useLayoutEffect, useRef } from 'react';

/** The second tap of a double tap may come that late. */
const JUST_MS = 400;

/** Tells whether the component has only just come up: a tap was meant for what lay there before. */
export function useJustShown(): () => boolean {
  const shownAt = useRef(0);
  useLayoutEffect(() => {
    shownAt.current = Date.now();
  }, []);
  return () => Math.abs(Date.now() - shownAt.current) < JUST_MS;
}

let doneAt = 0;

/** For a press that takes a row out of its list: the next one moves up under the finger, and a double tap would take that, too. */
export function oncePerDoubleTap(act: () => void): void {
  const now = Date.now();
  if (Math.abs(now - doneAt) < JUST_MS) return;
  doneAt = now;
  act();
}
