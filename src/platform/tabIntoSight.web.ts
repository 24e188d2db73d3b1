import type { KeyboardEvent } from 'react';

/**
 * For what steers a long list and stands before it in the page: from the last control the Tab key leads to what is in
 * sight below the screen's head, not to the list's beginning.
 */
export const tabIntoSight = (head: number) => ({
  onKeyDown(event: KeyboardEvent<HTMLElement>) {
    if (event.key !== 'Tab' || event.shiftKey) return;
    const page = document.getElementById('root')!;
    const stops = [...page.querySelectorAll<HTMLElement>('[tabindex="0"]')].filter((stop) => stop.checkVisibility());
    const following = stops.slice(stops.indexOf(event.target as HTMLElement) + 1);
    if (event.currentTarget.contains(following[0] ?? null)) return;
    const edge = page.getBoundingClientRect().top + head;
    const next = following.find((stop) => stop.getBoundingClientRect().bottom > edge);
    if (!next) return;
    event.preventDefault();
    next.focus();
  },
});
