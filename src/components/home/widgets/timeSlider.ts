// No screen leads here: see "On no screen" in docs/lookup.md.
import { clamp } from '@/utils/clamp';

export interface SliderUrgencyConfig {
  level: 'normal' | 'warning' | 'urgent' | 'critical';
  /** The level holds while at least `minMinutes`, but less than `maxMinutes` are left. */
  minMinutes: number;
  maxMinutes: number;
  filledGradient: [string, string];
  emptyColor: string;
  glowColor: string;
  pulseEnabled: boolean;
  /** Of a whole beat, in milliseconds. */
  pulseSpeed: number;
}

export const URGENCY_LEVELS: readonly SliderUrgencyConfig[] = [
  {
    level: 'normal',
    minMinutes: 60,
    maxMinutes: Infinity,
    filledGradient: ['#009688', '#4DB6AC'],
    emptyColor: 'rgba(255, 255, 255, 0.12)',
    glowColor: '#009688',
    pulseEnabled: false,
    pulseSpeed: 0,
  },
  {
    level: 'warning',
    minMinutes: 30,
    maxMinutes: 60,
    filledGradient: ['#FBBF24', '#F59E0B'],
    emptyColor: 'rgba(251, 191, 36, 0.15)',
    glowColor: '#FBBF24',
    pulseEnabled: false,
    pulseSpeed: 0,
  },
  {
    level: 'urgent',
    minMinutes: 15,
    maxMinutes: 30,
    filledGradient: ['#F97316', '#EA580C'],
    emptyColor: 'rgba(249, 115, 22, 0.15)',
    glowColor: '#F97316',
    pulseEnabled: true,
    pulseSpeed: 2000,
  },
  {
    level: 'critical',
    minMinutes: 0,
    maxMinutes: 15,
    filledGradient: ['#EF4444', '#DC2626'],
    emptyColor: 'rgba(239, 68, 68, 0.15)',
    glowColor: '#EF4444',
    pulseEnabled: true,
    pulseSpeed: 800,
  },
];

/** A prayer that has passed is nothing to hurry for. */
export const getUrgencyLevel = (remainingMinutes: number): SliderUrgencyConfig =>
  URGENCY_LEVELS.find(({ minMinutes, maxMinutes }) => minMinutes <= remainingMinutes && remainingMinutes < maxMinutes) ?? URGENCY_LEVELS[0]!;

/** From top to bottom. */
export const ORIGINAL_BAR_COLORS = {
  night: ['#374151', '#1F2937'],
  fecr: ['#6B5B95', '#4A4063'],
  morning: ['#60A5FA', '#3B82F6'],
  day: ['#3B82F6', '#2563EB'],
  ikindi: ['#FBBF24', '#F59E0B'],
  sunset: ['#F97316', '#EA580C'],
  evening: ['#8B5CF6', '#7C3AED'],
} as const;

export type BarType = keyof typeof ORIGINAL_BAR_COLORS;

/** The course of a day. */
export const ORIGINAL_BAR_SEQUENCE: readonly BarType[] = [
  'night', 'night', 'night', 'fecr', 'fecr', 'morning', 'morning', 'day', 'day', 'day',
  'ikindi', 'ikindi', 'sunset', 'sunset', 'evening', 'evening', 'night', 'night',
];

/** The bar that stands for so many per cent of the strip. */
export function activeBarAt(progress: number): number {
  const count = ORIGINAL_BAR_SEQUENCE.length;
  return clamp(Math.floor((progress / 100) * count), 0, count - 1);
}

export function barSize(index: number, active: number): { height: number; opacity: number } {
  if (index === active) return { height: 30, opacity: 1 };
  if (Math.abs(index - active) === 1) return { height: 26, opacity: 0.85 };
  return { height: 22, opacity: index < active ? 0.7 : 0.6 };
}
