import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { CheckIcon, LightbulbIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { formatNumber, useTranslation } from '@/i18n';
import { labels, resolve, separatorsFills, statusOverlays, system, tint } from '@/theme/tokens';

interface StorageBarProps {
  totalMB: number;
  limitMB?: number;
  isGuest: boolean;
  /** Tells a guest that nothing is backed up. */
  showWarning?: boolean;
  /** What a member's account lacks. */
  warning?: string;
  showBackedUp?: boolean;
}

const { systemOrange, systemRed, systemGreen } = system;

function looksOf(percent: number, isGuest: boolean) {
  if (isGuest) return { bar: systemOrange, value: systemOrange };
  if (percent < 80) return { bar: tint.tintPrimary, value: tint.tintPrimary };
  return { bar: percent < 95 ? systemOrange : systemRed, value: systemRed };
}

/** How much of the room for local data is taken. */
export const StorageBar = memo(function StorageBar({
  totalMB,
  limitMB = 5,
  isGuest,
  showWarning = true,
  warning,
  showBackedUp = false,
}: StorageBarProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const percent = Math.round((totalMB / limitMB) * 100);
  const { bar, value } = looksOf(percent, isGuest);
  const missing = isGuest && showWarning ? t('deviceData.notBackedUpWarning') : warning;
  const border = (missing && statusOverlays.orangeSubtle) || (showBackedUp && statusOverlays.greenSubtle);
  const quiet = { color: resolve(labels.labelSecondary, colorScheme) };
  const used = t('deviceData.usagePercent', { percent });
  const [start, end] = isGuest ? [t('deviceData.notBackedUpLabel'), used] : [used, t('deviceData.storageLimit')];

  return (
    <LiquidGlassCard style={border && { borderWidth: 1, borderColor: resolve(border, colorScheme) }}>
      {missing && <Note icon={<LightbulbIcon size={16} color={resolve(systemOrange, colorScheme)} />} text={missing} />}
      {showBackedUp && (
        <Note icon={<CheckIcon size={16} color={resolve(systemGreen, colorScheme)} />} text={t('deviceData.backedUpInfo')} />
      )}
      <View style={styles.line}>
        <Text style={[styles.name, { color: resolve(labels.label, colorScheme) }]}>{t('deviceData.localStorage')}</Text>
        <Text style={[styles.name, { color: resolve(value, colorScheme) }]}>{t('number.megabytes', { value: formatNumber(totalMB, t.language, totalMB && 2) })}</Text>
      </View>
      <View style={[styles.track, { backgroundColor: resolve(separatorsFills.fillQuaternary, colorScheme) }]}>
        <View style={[styles.fill, { width: `${Math.min(percent, 100)}%`, backgroundColor: resolve(bar, colorScheme) }]} />
      </View>
      <View style={styles.line}>
        <Text style={[styles.small, quiet]}>{start}</Text>
        <Text style={[styles.small, quiet]}>{end}</Text>
      </View>
    </LiquidGlassCard>
  );
});

function Note({ icon, text }: { icon: ReactNode; text: string }) {
  const { colorScheme } = useThemeMode();
  return (
    <View style={styles.note}>
      {icon}
      <Text style={[styles.noteText, { color: resolve(labels.labelSecondary, colorScheme) }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', gap: 8, marginBottom: 14 },
  noteText: { flex: 1, fontSize: 13, lineHeight: 18 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  track: { height: 8, borderRadius: 4, overflow: 'hidden', marginVertical: 10 },
  fill: { height: 8, borderRadius: 4 },
  small: { flexShrink: 1, fontSize: 12, lineHeight: 16 },
});
