import { useEffect, useState } from 'react';
import { watchScreenReader } from '@/platform/accessibilitySettings';

/** True while a screen reader is on; false until the phone has answered, and in a browser. */
export function useScreenReader(): boolean {
  const [isOn, setOn] = useState(false);
  useEffect(() => watchScreenReader(setOn), []);
  return isOn;
}
