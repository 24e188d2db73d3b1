import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { FitText } from '@/platform/FitText';
import { resolveAll } from '@/theme/tokens';
import type { HeadingAccuracy } from '@/utils/qiblaCalculations';

interface CompactStatusBarProps {
  locationName: string;
  accuracy: HeadingAccuracy;
  onCalibrate: () => void;
}

/** The place, and an offer to calibrate a compass that could do better. */
export function CompactStatusBar({ locationName, accuracy: { degrees }, onCalibrate }: CompactStatusBarProps) {
  const { t } = useTranslation();
  const colors = resolveAll(useThemeMode().colorScheme);
  const isPoor = degrees > 25;
  const label = t(isPoor ? 'qiblaScreen.calibrate' : 'qiblaScreen.canImprove');
  return (
    <View style={styles.bar}>
      <FitText minimumFontScale={0.8} style={[styles.place, { color: colors.labelSecondary }]}>
        {locationName}
      </FitText>
      {degrees > 10 && (
        <>
          <View style={[styles.dot, { backgroundColor: colors.labelQuaternary }]} />
          <Pressable
            role="button"
            aria-label={t('qiblaScreen.compassAccuracyA11y', { label })}
            accessibilityHint={t('qiblaScreen.compassCalibrationHint')}
            hitSlop={8}
            onPress={onCalibrate}
          >
            <Text style={[styles.offer, { color: isPoor ? colors.systemRed : colors.tintSecondary }]}>{label}</Text>
          </Pressable>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 20 },
  place: { fontSize: 14, flexShrink: 1 },
  dot: { width: 4, height: 4, borderRadius: 2 },
  offer: { fontSize: 14, fontWeight: '600' },
});
