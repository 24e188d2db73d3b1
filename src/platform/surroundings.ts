import type { ColorScheme } from '@/theme/tokens';

/** Has what lies around the app in a browser follow its look. */
export function useSurroundings(_scheme: ColorScheme): void {}
