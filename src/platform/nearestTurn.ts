import { normalizeAngleForAnimation } from '@/utils/qiblaCalculations';

/** Beyond so many degrees an animation would lose its fine steps. */
const MOST_DEGREES = 50_000;

/** From where to where to turn so that the content comes to `degrees` by the shortest way. */
export function nearestTurn(turned: number, degrees: number): { start: number; end: number } {
  const start = Math.abs(turned) > MOST_DEGREES ? turned % 360 : turned;
  return { start, end: normalizeAngleForAnimation(start, start + ((degrees - start) % 360)) };
}
