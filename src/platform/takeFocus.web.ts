/** As the `ref` of a control that replaces the one just pressed: keys and the screen reader go on from there, not from the top. */
export function takeFocus(control: unknown): void {
  (control as HTMLElement | null)?.focus({ preventScroll: true });
}
