import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AlertTriangleIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useBatteryOptimizationCheck } from '@/hooks/useBatteryOptimizationCheck';
import { useTranslation } from '@/i18n';
import { backgrounds, labels, resolve, separatorsFills, system, tint } from '@/theme/tokens';

/** Shown once a notification has come late. */
export function BatteryWarning() {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const { showBatteryWarning, dismissWarning, openBatterySettings } = useBatteryOptimizationCheck();
  if (!showBatteryWarning) return null;

  const secondary = resolve(labels.labelSecondary, colorScheme);
  const surface = {
    backgroundColor: resolve(backgrounds.backgroundGroupedSecondary, colorScheme),
    borderColor: resolve(separatorsFills.separator, colorScheme),
  };
  return (
    <View style={[styles.card, surface]}>
      <AlertTriangleIcon size={20} color={resolve(system.systemOrange, colorScheme)} />
      <View style={styles.content}>
        <Text style={[styles.title, { color: resolve(labels.label, colorScheme) }]}>{t('settings.batteryOptTitle')}</Text>
        <Text style={[styles.text, { color: secondary }]}>{t('settings.batteryOptDesc')}</Text>
        <View style={styles.actions}>
          <Pressable role="button" onPress={openBatterySettings} style={styles.action}>
            <Text style={[styles.title, { color: resolve(tint.tintPrimary, colorScheme) }]}>
              {t('settings.batteryOptAction')}
            </Text>
          </Pressable>
          <Pressable role="button" onPress={dismissWarning} style={styles.action}>
            <Text style={[styles.dismiss, { color: secondary }]}>{t('settings.batteryOptDismiss')}</Text>
          </Pressable>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 12,
    marginHorizontal: 16,
    marginBottom: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderRadius: 16,
    borderWidth: 0.5,
  },
  content: { flex: 1 },
  title: { fontSize: 15, fontWeight: '600' },
  text: { fontSize: 13, lineHeight: 18, marginTop: 2 },
  actions: { flexDirection: 'row', gap: 16 },
  action: { minHeight: 44, justifyContent: 'center' },
  dismiss: { fontSize: 15 },
});
