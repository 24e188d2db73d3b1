import { useFonts } from 'expo-font';

/** Loads the app's own faces; true once they are there, or can't be had. */
export function useAppFonts(fonts: Record<string, number>): boolean {
  const [loaded, error] = useFonts(fonts);
  return loaded || error !== null;
}
