import { useEffect, useRef } from 'react';

type Taker = () => void;
const takers: Taker[] = [];

function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.defaultPrevented) return;
  takers.at(-1)?.();
}

/** The browser's back action for what is open on top is the Escape key. */
export function useBackAction(handler: () => void, active = true): void {
  const latest = useRef(handler);
  useEffect(() => {
    latest.current = handler;
  });
  useEffect(() => {
    if (!active) return;
    const taker = () => latest.current();
    if (takers.length === 0) window.addEventListener('keydown', onKeyDown);
    takers.push(taker);
    return () => {
      takers.splice(takers.indexOf(taker), 1);
      if (takers.length === 0) window.removeEventListener('keydown', onKeyDown);
    };
  }, [active]);
}
