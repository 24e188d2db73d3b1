import type { ZikirKey } from '@/contexts/TasbihContext';

interface ZikirPhrase {
  key: ZikirKey;
  arabic: string;
  /** The same in every language. */
  latin: string;
  meaning: 'tasbih.meaningSubhanallah' | 'tasbih.meaningAlhamdulillah' | 'tasbih.meaningAllahuakbar';
}

export const PHRASES: readonly ZikirPhrase[] = [
  { key: 'subhanallah', arabic: 'سُبْحَانَ اللَّهِ', latin: 'Sübhanallah', meaning: 'tasbih.meaningSubhanallah' },
  { key: 'elhamdulillah', arabic: 'الْحَمْدُ لِلَّهِ', latin: 'Elhamdülillah', meaning: 'tasbih.meaningAlhamdulillah' },
  { key: 'allahuekber', arabic: 'اللَّهُ أَكْبَرُ', latin: 'Allahu Ekber', meaning: 'tasbih.meaningAllahuakbar' },
];

export const TARGETS = [33, 99, 100, 500];
