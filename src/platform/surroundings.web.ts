import { useLayoutEffect } from 'react';
import type { ColorScheme } from '@/theme/tokens';

/** Has what lies around the app follow its look: the ground on which it stands in a wide window, and scrollbars. */
export function useSurroundings(scheme: ColorScheme): void {
  useLayoutEffect(() => {
    document.documentElement.style.colorScheme = scheme;
  }, [scheme]);
}

/** Stands once around the whole app; assets/page.html holds it in the middle of a wide window. */
export { View as Surroundings } from 'react-native';
