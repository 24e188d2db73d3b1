import { useThemeMode } from '@/contexts/ThemeContext';
import type { Scheme } from './types';

export function useReaderTheme(): { scheme: Scheme; isLight: boolean } {
  const { colorScheme } = useThemeMode();
  return { scheme: colorScheme, isLight: colorScheme === 'light' };
}
