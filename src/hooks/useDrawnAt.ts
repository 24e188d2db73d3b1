import { useEffect, useState } from 'react';
import { onForeground } from '@/platform/lifecycle';

/** Draws a component that stands outside the screens again at an instant, and on each return to the app. */
export function useDrawnAt(instant: number | undefined): void {
  const [, draw] = useState(0);
  useEffect(() => onForeground(() => draw((times) => times + 1)), []);
  useEffect(() => {
    if (instant === undefined || Number.isNaN(instant)) return;
    const timer = setTimeout(() => draw((times) => times + 1), Math.max(0, instant - Date.now()));
    return () => clearTimeout(timer);
  }, [instant]);
}
