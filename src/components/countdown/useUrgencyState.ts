import { useEffect, useRef } from 'react';
import type { Animated } from 'react-native';
import { useBreath } from '@/hooks/useBreath';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { clamp } from '@/utils/clamp';
import { hapticLight, hapticMedium, hapticSuccess } from '@/utils/haptics';

export type UrgencyLevel = 'normal' | 'warning' | 'critical' | 'completed';

/** A level begins when `ratio` of the interval is left, but no later than at `minSeconds` and no earlier than at `maxSeconds`. */
export const URGENCY_THRESHOLDS = {
  warning: { ratio: 0.08, minSeconds: 120, maxSeconds: 3600 },
  critical: { ratio: 0.03, minSeconds: 60, maxSeconds: 600 },
};

/** A whole breath in milliseconds, and how faint it gets. */
export const URGENCY_PULSE = {
  warning: { duration: 1500, minOpacity: 0.8 },
  critical: { duration: 1000, minOpacity: 0.7 },
};

const CUES: Record<UrgencyLevel, (() => void) | undefined> = {
  normal: undefined,
  warning: hapticLight,
  critical: hapticMedium,
  completed: hapticSuccess,
};

export interface UrgencyColors {
  normal: string;
  normalGradientEnd?: string;
  warning: string;
  critical: string;
  completed?: string;
}

interface UrgencyOptions {
  totalSeconds: number;
  remainingSeconds: number;
  colors: UrgencyColors;
  haptics?: boolean;
  pulse?: boolean;
}

export interface UrgencyState {
  level: UrgencyLevel;
  fillColor: string;
  fillColorEnd: string;
  isPulsing: boolean;
  /** For the opacity of what breathes while time runs short. */
  pulseOpacity: Animated.Value;
  /** The share of the interval that has passed, from 0 to 1. */
  progress: number;
}

export function computeUrgencyLevel(remainingSeconds: number, totalSeconds: number): UrgencyLevel {
  if (totalSeconds <= 0 || remainingSeconds <= 0) return 'completed';
  if (remainingSeconds <= thresholdOf('critical', totalSeconds)) return 'critical';
  if (remainingSeconds <= thresholdOf('warning', totalSeconds)) return 'warning';
  return 'normal';
}

function thresholdOf(level: keyof typeof URGENCY_THRESHOLDS, totalSeconds: number): number {
  const { ratio, minSeconds, maxSeconds } = URGENCY_THRESHOLDS[level];
  return clamp(totalSeconds * ratio, minSeconds, maxSeconds);
}

/** What a countdown shows and lets feel of its shrinking time. */
export function useUrgencyState({
  totalSeconds,
  remainingSeconds,
  colors,
  haptics = true,
  pulse = true,
}: UrgencyOptions): UrgencyState {
  const reducedMotion = useReducedMotion();
  const level = computeUrgencyLevel(remainingSeconds, totalSeconds);
  const pulseLevel = pulse && !reducedMotion && (level === 'warning' || level === 'critical') ? level : undefined;
  const breath = pulseLevel && URGENCY_PULSE[pulseLevel];
  const pulseOpacity = useBreath(1, breath?.minOpacity ?? 1, breath && breath.duration / 2);

  const lastLevel = useRef<UrgencyLevel>('normal');
  useEffect(() => {
    if (level === lastLevel.current) return;
    lastLevel.current = level;
    if (haptics) CUES[level]?.();
  }, [level, haptics]);

  const passed = totalSeconds > 0 ? 1 - remainingSeconds / totalSeconds : 1;
  return {
    level,
    ...fillOf(level, colors),
    isPulsing: pulseLevel !== undefined,
    pulseOpacity,
    progress: clamp(passed, 0, 1),
  };
}

function fillOf(level: UrgencyLevel, colors: UrgencyColors): Pick<UrgencyState, 'fillColor' | 'fillColorEnd'> {
  if (level === 'normal') return { fillColor: colors.normal, fillColorEnd: colors.normalGradientEnd ?? colors.normal };
  const fillColor = colors[level] ?? colors.normal;
  return { fillColor, fillColorEnd: fillColor };
}
