/** As the `ref` of what replaces the control just pressed: keys and the screen reader go on from there, not from the top. */
export function takeFocus(control: unknown): void {
  const element = control as HTMLElement | null;
  if (!element) return;
  // So that a heading takes the focus as well, though no key leads there.
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
  // Only for keys: fingers and the mouse find the page as they left it.
  if (element.matches(':focus-visible')) element.scrollIntoView({ block: 'nearest' });
}
