/**
 * As the `ref` of a sheet's head, which the library puts after the content and then draws above it: keys and screen
 * readers, who go by the page, begin with it.
 */
export function firstInPage(head: unknown): void {
  let part = head as HTMLElement | null;
  while (part?.parentElement && part.parentElement.childElementCount === 1) {
    // The sheet stacks its parts from the bottom up, so the last one in `order` is on top.
    part.style.order = '1';
    part = part.parentElement;
  }
  if (part) part.parentElement?.prepend(part);
}
