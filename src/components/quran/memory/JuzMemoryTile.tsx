// No screen leads here: see "On no screen" in docs/lookup.md.
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { type JuzMemoryEntry, shareOf } from './types';

interface JuzMemoryTileProps {
  juzNumber: number;
  entry?: JuzMemoryEntry;
  scheme: ColorScheme;
  cellSize: number;
  onPress?: (juz: number) => void;
  onLongPress?: (juz: number) => void;
  juzLabel: string;
}

const USUAL_PAGES = 20;

export function JuzMemoryTile({ juzNumber, entry, scheme, cellSize, onPress, onLongPress, juzLabel }: JuzMemoryTileProps) {
  const { t } = useTranslation();
  const c = resolveAll(scheme);
  const { scaleAnim, ...press } = usePressAnimation();
  const { readPages = [], totalPages = USUAL_PAGES, isCompleted = false } = entry ?? {};
  const percent = shareOf(readPages.length, totalPages);
  const isBegun = percent > 0 && !isCompleted;
  const look = isCompleted
    ? { backgroundColor: c.tintPrimarySubtle, borderColor: c.tintPrimary, borderWidth: 1.5 }
    : { backgroundColor: c.backgroundGroupedSecondary, borderColor: isBegun ? c.separator : c.fillQuaternary, borderWidth: 0.5 };
  const color = isCompleted ? c.tintPrimary : isBegun ? c.label : c.labelSecondary;
  return (
    <Animated.View style={{ transform: [{ scale: scaleAnim }] }}>
      <Pressable
        role="button"
        aria-label={`${juzLabel} ${juzNumber}, ${t('number.percent', { value: percent })}`}
        {...press}
        onPress={() => onPress?.(juzNumber)}
        onLongPress={() => onLongPress?.(juzNumber)}
        style={[styles.tile, { width: cellSize, height: cellSize }, look]}
      >
        <LimitedText maxFontSizeMultiplier={1.2} style={[styles.number, { color }]}>
          {juzNumber}
        </LimitedText>
        {percent > 0 && (
          <LimitedText maxFontSizeMultiplier={1.2} style={[styles.percent, { color: isCompleted ? c.systemGreenAccessible : c.labelSecondary }]}>
            {t('number.percent', { value: percent })}
          </LimitedText>
        )}
        {isCompleted && <View style={[styles.dot, { backgroundColor: c.systemGreen }]} />}
        {isBegun && (
          <View style={[styles.track, { backgroundColor: c.fill }]}>
            <View style={{ height: 2, width: `${Math.min(percent, 100)}%`, backgroundColor: c.tintPrimary }} />
          </View>
        )}
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  number: { fontSize: 20, lineHeight: 25, fontWeight: '600', fontVariant: ['tabular-nums'] },
  percent: { fontSize: 11, lineHeight: 14, fontWeight: '500', fontVariant: ['tabular-nums'] },
  dot: { position: 'absolute', top: 6, end: 6, width: 6, height: 6, borderRadius: 3 },
  track: { position: 'absolute', bottom: 4, start: 6, end: 6, height: 2 },
});
