import { type StyleProp, type TextStyle } from 'react-native';
import { useUrgencyState } from '@/components/countdown/useUrgencyState';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useEverySecond } from '@/hooks/useEverySecond';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';
import { MovedView } from '@/platform/MovedView';
import { resolve, system } from '@/theme/tokens';
import { formatCountdown } from '@/utils/countdown';

interface LiveSecondsProps {
  secondsLeft: () => number;
  /** How many there were at the start: by it the countdown grows urgent. */
  totalSeconds: number;
  color: string;
  /** Stands in place of the digits once no time is left. */
  over?: { text: string; color: string };
  style: StyleProp<TextStyle>;
}

/** The system's orange and red are too pale for thin digits on a light card, the more so while they breathe. */
const WARNING = { light: '#9A5B00', dark: system.systemOrange.dark };
const CRITICAL = { light: '#C4001A', dark: system.systemRed.dark };

/** A countdown on its own: a second draws nothing else of the card around it. */
export function LiveSeconds({ secondsLeft, totalSeconds, color, over, style }: LiveSecondsProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const remainingSeconds = useEverySecond(secondsLeft);
  const { level, fillColor, pulseOpacity } = useUrgencyState({
    totalSeconds,
    remainingSeconds,
    colors: {
      normal: color,
      warning: resolve(WARNING, colorScheme),
      critical: resolve(CRITICAL, colorScheme),
      completed: over?.color,
    },
  });
  return (
    <MovedView opacity={pulseOpacity}>
      <LimitedText maxFontSizeMultiplier={1.15} style={[style, { color: fillColor }]}>
        {over && level === 'completed' ? over.text : t.digits(formatCountdown(remainingSeconds * 1000))}
      </LimitedText>
    </MovedView>
  );
}
