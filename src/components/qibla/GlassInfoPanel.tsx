import { Animated, StyleSheet, Text, View } from 'react-native';
import { CheckIcon, LocationIcon } from '@/components/icons/Icons';
import { formatNumber, useTranslation } from '@/i18n';
import { Frost } from '@/platform/Frost';
import { type ColorScheme, resolveAll } from '@/theme/tokens';

interface GlassInfoPanelProps {
  locationName: string;
  distanceKm: number;
  qiblaDirection: number;
  scheme: ColorScheme;
  bottomOffset: number;
  /** From 0, below its place and unseen, to 1. */
  entryAnim: Animated.Value;
  isAligned: boolean;
}

const RADIUS = 20;

/** The way to the Kaaba in figures, over the lower edge of the map. */
export function GlassInfoPanel({ locationName, distanceKm, qiblaDirection, scheme, bottomOffset, entryAnim, isAligned }: GlassInfoPanelProps) {
  const { t } = useTranslation();
  const colors = resolveAll(scheme);
  const distance = t('number.kilometres', { value: formatNumber(distanceKm, t.language) });
  const bearing = `${formatNumber(qiblaDirection, t.language, 1)}°`;
  const [kaaba, qibla] = [t('qiblaScreen.mapKaaba'), t('qiblaScreen.qiblaLabel')];
  const green = colors.systemGreen;
  const dot = <View style={[styles.dot, { backgroundColor: colors.labelQuaternary }]} />;
  const rise = entryAnim.interpolate({ inputRange: [0, 1], outputRange: [40, 0] });
  return (
    <Animated.View
      accessible
      role="img"
      aria-label={`${locationName}, ${kaaba} ${distance}, ${qibla} ${bearing}`}
      style={[styles.panel, { bottom: bottomOffset, opacity: entryAnim, transform: [{ translateY: rise }] }]}
    >
      <Frost
        scheme={scheme}
        intensity={scheme === 'light' ? 60 : 50}
        color={colors.glassBackground}
        borderColor={colors.glassBorder}
        borderRadius={RADIUS}
      />
      <View style={styles.row}>
        <LocationIcon size={14} color={colors.tintPrimary} />
        <Text numberOfLines={1} style={[styles.place, { color: colors.label }]}>
          {locationName}
        </Text>
        {dot}
        <Text style={[styles.text, { color: colors.labelSecondary }]}>{distance}</Text>
      </View>
      <View style={[styles.line, { backgroundColor: colors.separator }]} />
      <View style={styles.row}>
        {isAligned && <CheckIcon size={14} color={green} />}
        <Text style={[styles.text, { color: isAligned ? green : colors.labelSecondary }]}>
          {isAligned ? t('qiblaScreen.mapFacingQibla') : qibla}
        </Text>
        <Text style={[styles.bearing, { color: isAligned ? green : colors.tintPrimary }]}>{bearing}</Text>
        {dot}
        <Text style={[styles.text, { color: colors.labelSecondary }]}>{kaaba}</Text>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', start: 16, end: 16, paddingHorizontal: 16, paddingVertical: 12, gap: 10, borderRadius: RADIUS },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  place: { fontSize: 15, fontWeight: '600', flexShrink: 1 },
  text: { fontSize: 13 },
  bearing: { fontSize: 15, fontWeight: '700', fontVariant: ['tabular-nums'] },
  dot: { width: 4, height: 4, borderRadius: 2 },
  line: { height: StyleSheet.hairlineWidth },
});
