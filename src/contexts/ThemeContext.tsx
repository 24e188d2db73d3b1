import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { readDeviceAppearance, useDeviceAppearance } from '@/platform/appearance';
import { onForeground } from '@/platform/lifecycle';
import { storage } from '@/platform/storage';
import { onDataCleared } from '@/storage/dataCleared';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { useStoredText } from '@/storage/useStoredText';
import type { ColorScheme } from '@/theme/tokens';

export type { ColorScheme };
export type ThemePreference = ColorScheme | 'system';

export interface ThemeContextValue {
  themePreference: ThemePreference;
  /** Takes effect once it is stored; when it can't be stored, everything stays as it was. */
  setThemePreference: (preference: ThemePreference) => Promise<boolean>;
  /** The scheme to draw in. */
  colorScheme: ColorScheme;
  setColorScheme: (preference: ThemePreference) => Promise<boolean>;
  isLight: boolean;
  isDark: boolean;
  /** Until the stored preference has been read. */
  isLoading: boolean;
}

/** Some devices tell the right appearance only a moment after the start. */
const SECOND_LOOK_MS = 50;

const ThemeContext = createContext<ThemeContextValue | null>(null);

export const readThemePreference = (stored: unknown): ThemePreference => (stored === 'light' || stored === 'dark' ? stored : 'system');

export function ThemeProvider({ children }: { children: ReactNode }) {
  const stored = useStoredText(FIRST_RECORDS.theme);
  const [chosen, setChosen] = useState<ThemePreference>();
  const themePreference = chosen ?? readThemePreference(stored);
  const deviceScheme = useDeviceScheme();

  useEffect(() => onDataCleared(FIRST_RECORDS.theme, () => setChosen('system')), []);

  const setThemePreference = async (preference: ThemePreference) => {
    try {
      await storage.setItem(FIRST_RECORDS.theme, preference);
    } catch {
      return false;
    }
    setChosen(preference);
    return true;
  };

  const colorScheme = themePreference === 'system' ? deviceScheme : themePreference;
  const value: ThemeContextValue = {
    themePreference,
    setThemePreference,
    colorScheme,
    setColorScheme: setThemePreference,
    isLight: colorScheme === 'light',
    isDark: colorScheme === 'dark',
    isLoading: stored === undefined,
  };
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useThemeMode(): ThemeContextValue {
  const value = use(ThemeContext);
  if (!value) throw new Error('useThemeMode must be used within ThemeProvider');
  return value;
}

/** The device's scheme: as reported, or as read directly where the report was missed. */
function useDeviceScheme(): ColorScheme {
  const reported = useDeviceAppearance();
  const [lastReported, setLastReported] = useState(reported);
  const [read, setRead] = useState<ColorScheme>();
  if (reported !== lastReported) {
    setLastReported(reported);
    setRead(undefined);
  }

  const [reportedAtStart] = useState(reported);
  useEffect(() => {
    const timer = setTimeout(() => {
      const appearance = readDeviceAppearance();
      if (appearance && appearance !== reportedAtStart) setRead(appearance);
    }, SECOND_LOOK_MS);
    return () => clearTimeout(timer);
  }, [reportedAtStart]);

  useEffect(() => onForeground(() => setRead(readDeviceAppearance() === 'light' ? 'light' : 'dark')), []);

  return (read ?? reported) === 'light' ? 'light' : 'dark';
}
