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
