import { useEffect } from 'react';
import { isLayoutRTL } from './direction';

const CHOICE = '[role=tab], [role=radio]';
const GROUP = '[role=tablist], [role=radiogroup]';

/** Which way a key leads through a group. */
function stepOf(key: string): number {
  if (key === 'ArrowDown' || key === (isLayoutRTL() ? 'ArrowLeft' : 'ArrowRight')) return 1;
  return key === 'ArrowUp' || key === (isLayoutRTL() ? 'ArrowRight' : 'ArrowLeft') ? -1 : 0;
}

function onKeyDown(event: KeyboardEvent) {
  const choice = event.target as HTMLElement;
  // With Alt, Ctrl or Cmd the arrows are the browser's own, as for the page before.
  if (!choice.matches?.(CHOICE) || event.altKey || event.ctrlKey || event.metaKey) return;
  const step = stepOf(event.key);
  if (event.key !== ' ' && !step) return;
  // Else the page would scroll.
  event.preventDefault();
  // Only the space bar chooses. Arrows just move the focus: many a sheet closes with the choice.
  if (!step) return choice.click();
  const group = choice.closest(GROUP) ?? choice.parentElement!;
  const choices = [...group.querySelectorAll<HTMLElement>(CHOICE)].filter((other) => other.tabIndex === 0 && other.checkVisibility());
  choices.at((choices.indexOf(choice) + step) % choices.length)?.focus();
}

/** Lets keys go through tabs and radio buttons, and choose them: for a browser these are mere boxes. */
export function useChoiceKeys(): void {
  useEffect(() => {
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, []);
}
