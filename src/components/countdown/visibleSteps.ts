/** In steps of a quarter of a point on the screen, so that a bar isn't drawn anew for a change that no eye sees. */
export function inVisibleSteps(progress: number): number {
  return Math.round(progress * 1000) / 1000;
}
