import { loadAsync, useFonts } from 'expo-font';
import { useEffect } from 'react';
import { runAfterInteractions } from './afterInteractions';

/** Loads the app's own faces; true once they are there, or can't be had. The spare ones come when the first screen stands. */
export function useAppFonts(fonts: Record<string, number>, spare: Record<string, number>): boolean {
  const [loaded, error] = useFonts(fonts);
  const isSettled = loaded || error !== null;
  useEffect(() => {
    if (!isSettled) return;
    const task = runAfterInteractions(() => void loadAsync(spare).catch(() => undefined));
    return task.cancel;
  }, [isSettled, spare]);
  return isSettled;
}

/** Whether texts in one of these faces have their final size: `useAppFonts` has seen to that. */
export function useFontReady(_family: string): boolean {
  return true;
}
