// No screen leads here: see "On no screen" in docs/lookup.md.
import type { TranslationKey } from '@/i18n';
import { clamp } from './clamp';

interface MoonPhaseInfo {
  icon: string;
  /** The key of its name. */
  name: TranslationKey;
  nameEn: string;
  /** From 1 to 30. */
  day: number;
  /** How much of the moon is lit. */
  percentage: number;
}

/** Each phase with its last day of the month, and how many percent of the moon are lit on a day of it. */
const PHASES: { until: number; icon: string; name: TranslationKey; nameEn: string; lit: (day: number) => number }[] = [
  { until: 1, icon: '🌑', name: 'moonPhase.newMoon', nameEn: 'New Moon', lit: () => 0 },
  { until: 6, icon: '🌒', name: 'moonPhase.waxingCrescent', nameEn: 'Waxing Crescent', lit: (day) => (day / 15) * 100 },
  { until: 8, icon: '🌓', name: 'moonPhase.firstQuarter', nameEn: 'First Quarter', lit: () => 50 },
  { until: 13, icon: '🌔', name: 'moonPhase.waxingGibbous', nameEn: 'Waxing Gibbous', lit: (day) => 50 + ((day - 8) / 7) * 50 },
  { until: 15, icon: '🌕', name: 'moonPhase.fullMoon', nameEn: 'Full Moon', lit: () => 100 },
  { until: 20, icon: '🌖', name: 'moonPhase.waningGibbous', nameEn: 'Waning Gibbous', lit: (day) => 100 - ((day - 15) / 7) * 50 },
  { until: 22, icon: '🌗', name: 'moonPhase.lastQuarter', nameEn: 'Last Quarter', lit: () => 50 },
  { until: 30, icon: '🌘', name: 'moonPhase.waningCrescent', nameEn: 'Waning Crescent', lit: (day) => 50 - ((day - 22) / 8) * 50 },
];

/** An estimate from the day of the Hijri month alone. */
export function getMoonPhase(hijriDay: number): MoonPhaseInfo {
  const day = clamp(hijriDay, 1, 30);
  const { icon, name, nameEn, lit } = PHASES.find(({ until }) => day <= until)!;
  return { icon, name, nameEn, day, percentage: Math.round(lit(day)) };
}

export const isSpecialNight = (hijriDay: number): boolean => hijriDay >= 14 && hijriDay <= 15;
