import { Pressable, StyleSheet, Text, View } from 'react-native';
import { LocationIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { resolveAll } from '@/theme/tokens';
import { safeOpenSettings } from '@/utils/safeOpenSettings';

/** Without the permission there is no compass; it can be given in the settings. */
export function PermissionError() {
  const { t } = useTranslation();
  const colors = resolveAll(useThemeMode().colorScheme);
  return (
    <View style={styles.view}>
      <View style={[styles.badge, { backgroundColor: colors.orangeSubtle }]}>
        <LocationIcon size={36} color={colors.systemOrange} />
      </View>
      <Text style={[styles.title, { color: colors.label }]}>{t('qiblaScreen.locationRequired')}</Text>
      <Text style={[styles.text, { color: colors.labelSecondary }]}>{t('qiblaScreen.locationRequiredDesc')}</Text>
      <Pressable role="button" onPress={safeOpenSettings} style={[styles.button, { backgroundColor: colors.tintPrimary }]}>
        <Text style={[styles.label, { color: colors.tintPrimaryForeground }]}>{t('qiblaScreen.openSettings')}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingHorizontal: 32, paddingBottom: 108 },
  badge: { width: 80, height: 80, borderRadius: 40, alignItems: 'center', justifyContent: 'center', marginBottom: 8 },
  title: { fontSize: 20, fontWeight: '600', textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  button: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 28, borderRadius: 24, marginTop: 12 },
  label: { fontSize: 16, fontWeight: '600', textAlign: 'center' },
});
