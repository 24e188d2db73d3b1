import { useEffect, useEffectEvent } from 'react';

type Taker = () => void;
const takers: Taker[] = [];

/** Keys are heard on their way down to the focused element: text fields let none back up. */
const CAPTURE = true;

function onKeyDown(event: KeyboardEvent) {
  // While a word is being composed, Escape gives up that word.
  if (event.key !== 'Escape' || event.isComposing) return;
  takers.at(-1)?.();
}

/** The browser's back action for what is open on top is the Escape key. */
export function useBackAction(handler: () => void, active = true): void {
  const take = useEffectEvent(handler);
  useEffect(() => {
    if (!active) return;
    const taker = () => take();
    if (takers.length === 0) window.addEventListener('keydown', onKeyDown, CAPTURE);
    takers.push(taker);
    return () => {
      takers.splice(takers.indexOf(taker), 1);
      if (takers.length === 0) window.removeEventListener('keydown', onKeyDown, CAPTURE);
    };
  }, [active]);
}
