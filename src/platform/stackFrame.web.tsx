import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef } from 'react';

/** Around each screen that others can cover: who comes back goes on where they were, not at the top of the page. */
export function StackFrame({ children }: { children: ReactNode }) {
  const isInFront = useIsFocused();
  const last = useRef<HTMLElement>(null);
  useEffect(() => {
    if (!isInFront) return;
    const { current } = last;
    current?.focus({ preventScroll: true });
    // Only for keys: fingers and the mouse find the page as they left it.
    if (current?.matches(':focus-visible')) current.scrollIntoView({ block: 'nearest' });
    const remember = ({ target }: FocusEvent) => {
      // A control outside the root stood in a sheet, and is gone with it.
      if (document.getElementById('root')!.contains(target as Node)) last.current = target as HTMLElement;
    };
    document.addEventListener('focusin', remember);
    return () => document.removeEventListener('focusin', remember);
  }, [isInFront]);
  return children;
}
