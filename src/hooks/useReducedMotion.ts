import { useEffect, useState } from 'react';
import { watchReduceMotion } from '@/platform/accessibilitySettings';

/** True while the user asks for less motion; false until the platform has answered. */
export function useReducedMotion(): boolean {
  const [reduced, setReduced] = useState(false);
  useEffect(() => watchReduceMotion(setReduced), []);
  return reduced;
}
