import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CompassIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { formatNumber, useTranslation } from '@/i18n';
import { inCapitals } from '@/platform/capitals';
import { FitText } from '@/platform/FitText';
import { Frost } from '@/platform/Frost';
import { resolveAll } from '@/theme/tokens';

interface QiblaInfoBarProps {
  qiblaDirection: number;
  directionLabel: string;
  distanceKm: number;
  headingType?: 'true' | 'magnetic';
}

const RADIUS = 16;

/** The bearing to the Kaaba, its distance, and which north the bearing counts from. */
export function QiblaInfoBar({ qiblaDirection, directionLabel, distanceKm, headingType = 'magnetic' }: QiblaInfoBarProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const colors = resolveAll(colorScheme);
  const isTrue = headingType === 'true';
  const northType = t(isTrue ? 'qiblaScreen.trueNorth' : 'qiblaScreen.magneticNorth');
  const direction = formatNumber(qiblaDirection, t.language, 1);
  const distance = formatNumber(distanceKm, t.language);
  const label = t('qiblaScreen.infoBarA11y', { direction, directionLabel, distance, northType });
  const value = [styles.value, { color: colors.label }];
  return (
    <View accessible role="img" aria-label={label} style={styles.bar}>
      <Frost
        scheme={colorScheme}
        intensity={colorScheme === 'light' ? 10 : 12}
        color={colors.glassBackground}
        borderColor={colors.glassBorder}
        borderRadius={RADIUS}
      />
      <Column caption={t('qiblaScreen.qiblaLabel')} color={colors.labelSecondary} isWide>
        <FitText minimumFontScale={0.7} style={value}>
          {`${direction}° ${directionLabel}`}
        </FitText>
      </Column>
      <View style={[styles.line, { backgroundColor: colors.separator }]} />
      <Column caption={t('qiblaScreen.distanceLabel')} color={colors.labelSecondary}>
        <FitText minimumFontScale={0.7} style={value}>
          {t('number.kilometres', { value: distance })}
        </FitText>
      </Column>
      <View style={[styles.line, { backgroundColor: colors.separator }]} />
      <Column caption={t('qiblaScreen.northLabel')} color={colors.labelSecondary}>
        <View style={styles.north}>
          {isTrue && <CompassIcon size={13} color={colors.systemGreenAccessible} />}
          <FitText minimumFontScale={0.7} style={[styles.value, { color: isTrue ? colors.systemGreenAccessible : colors.labelSecondary }]}>
            {northType}
          </FitText>
        </View>
      </Column>
    </View>
  );
}

function Column({ caption, color, isWide = false, children }: { caption: string; color: string; isWide?: boolean; children: ReactNode }) {
  return (
    <View style={[styles.column, isWide && styles.wide]}>
      <FitText minimumFontScale={0.7} style={[styles.caption, { color }]}>
        {inCapitals(caption)}
      </FitText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', marginHorizontal: 20, paddingVertical: 12, borderRadius: RADIUS },
  column: { flex: 1, alignItems: 'center', gap: 4, paddingHorizontal: 6 },
  // Bearing and direction together are the longest of the three.
  wide: { flex: 1.5 },
  caption: { fontSize: 10, lineHeight: 14, fontWeight: '600', letterSpacing: 0.5, textTransform: 'uppercase' },
  value: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  north: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%' },
  line: { width: StyleSheet.hairlineWidth, height: 28 },
});
