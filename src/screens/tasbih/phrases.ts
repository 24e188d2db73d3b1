import type { ZikirKey } from '@/contexts/TasbihContext';

interface ZikirPhrase {
  key: ZikirKey;
  arabic: string;
  name: 'worshipTracking.subhanallah' | 'worshipTracking.alhamdulillah' | 'worshipTracking.allahuakbar';
  meaning: 'tasbih.meaningSubhanallah' | 'tasbih.meaningAlhamdulillah' | 'tasbih.meaningAllahuakbar';
}

export const PHRASES: readonly ZikirPhrase[] = [
  { key: 'subhanallah', arabic: 'سُبْحَانَ اللَّهِ', name: 'worshipTracking.subhanallah', meaning: 'tasbih.meaningSubhanallah' },
  { key: 'elhamdulillah', arabic: 'الْحَمْدُ لِلَّهِ', name: 'worshipTracking.alhamdulillah', meaning: 'tasbih.meaningAlhamdulillah' },
  { key: 'allahuekber', arabic: 'اللَّهُ أَكْبَرُ', name: 'worshipTracking.allahuakbar', meaning: 'tasbih.meaningAllahuakbar' },
];

export const TARGETS = [33, 99, 100, 500];
