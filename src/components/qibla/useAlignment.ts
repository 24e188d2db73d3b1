import { useState } from 'react';

/**
 * Whether the phone, `degreesOff` the Qibla, points there, or nearly: it begins below `from`, and ends only at `until`.
 * With one limit for both, a hand that trembles there would make it come and go many times a second.
 */
export function useAlignment(degreesOff: number, { from, until }: { from: number; until: number }): boolean {
  const [wasAligned, setWasAligned] = useState(false);
  const isAligned = degreesOff < (wasAligned ? until : from);
  if (isAligned !== wasAligned) setWasAligned(isAligned);
  return isAligned;
}
