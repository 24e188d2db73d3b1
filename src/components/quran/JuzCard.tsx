import { memo } from 'react';
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { shallow } from 'zustand/shallow';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { useTranslation } from '@/i18n';
import { isLayoutRTL } from '@/platform/direction';
import type { ResolvedColors } from '@/theme/tokens';
import type { JuzRowModel } from './libraryRows';

interface JuzCardProps {
  item: JuzRowModel;
  onPress: (juz: JuzRowModel) => void;
  colors: ResolvedColors;
}

/** A juz with what was read of it. */
export const JuzCard = memo(
  function JuzCard({ item, onPress, colors: c }: JuzCardProps) {
    const { t } = useTranslation();
    const { scaleAnim, ...press } = usePressAnimation(0.97);
    const percent = Math.min(item.prog, 100);
    const title = t('progress.juzLabel', { number: item.n });
    const range = `${item.start} ${isLayoutRTL() ? '←' : '→'} ${item.end}`;
    return (
      <Animated.View style={[styles.card, { backgroundColor: c.backgroundGroupedSecondary, transform: [{ scale: scaleAnim }] }]}>
        <Pressable
          role="button"
          aria-label={[title, range, percent > 0 && t('number.percent', { value: percent })].filter(Boolean).join(', ')}
          {...press}
          onPress={() => onPress(item)}
          style={styles.content}
        >
          <View style={styles.titleLine}>
            <Text style={[styles.title, { color: c.label }]}>{title}</Text>
            {percent > 0 && <Text style={[styles.percent, { color: c.tintPrimary }]}>{t('number.percent', { value: percent })}</Text>}
            <DirectionalChevron size={12} color={c.labelTertiary} />
          </View>
          <Text numberOfLines={1} style={[styles.range, { color: c.labelSecondary }]}>
            {range}
          </Text>
          {percent > 0 && (
            <View style={[styles.track, { backgroundColor: c.fillTertiary }]}>
              <View style={[styles.fill, { width: `${percent}%`, backgroundColor: c.tintPrimary }]} />
            </View>
          )}
          <Text style={[styles.pages, { color: c.labelSecondary }]}>{`${t('quran.pages')} ${item.pages}`}</Text>
        </Pressable>
      </Animated.View>
    );
  },
  ({ item, ...rest }, { item: nextItem, ...nextRest }) => shallow(item, nextItem) && shallow(rest, nextRest),
);

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, marginBottom: 8, borderRadius: 16 },
  content: { padding: 16, gap: 6 },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontSize: 17, lineHeight: 23, fontWeight: '700' },
  percent: { fontSize: 14, lineHeight: 19, fontWeight: '600', fontVariant: ['tabular-nums'] },
  range: { fontSize: 14, lineHeight: 19 },
  track: { height: 4, borderRadius: 2, overflow: 'hidden' },
  fill: { height: 4, borderRadius: 2 },
  pages: { fontSize: 12, lineHeight: 17 },
});
