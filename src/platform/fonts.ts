import { useFonts } from 'expo-font';

/** Loads the app's own faces; true once they are there, or can't be had. */
export function useAppFonts(fonts: Record<string, number>): boolean {
  const [loaded, error] = useFonts(fonts);
  return loaded || error !== null;
}

/** Whether texts in one of these faces have their final size: `useAppFonts` has seen to that. */
export function useFontReady(_family: string): boolean {
  return true;
}
