import { useEffect, useState } from 'react';
import { runAfterInteractions } from '@/platform/afterInteractions';

/** False while a screen first comes up; true once there is time for what it doesn't show yet. */
export function useAfterInteractions(): boolean {
  const [isSettled, setSettled] = useState(false);
  useEffect(() => {
    const task = runAfterInteractions(() => setSettled(true));
    return () => task.cancel();
  }, []);
  return isSettled;
}
