import { StyleSheet, Text, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { CloudIcon } from '@/components/icons/Icons';
import { useGuestText } from '@/hooks/useGuestText';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { labels, resolve, system } from '@/theme/tokens';
import { AuthCTA } from './AuthCTA';
import { DeviceDataLink } from './DeviceDataLink';

interface ProfileGuestViewProps {
  onAuthPress: (form: 'login' | 'register') => void;
  onDeviceData: () => void;
}

/** Tells a guest where their data lies, and offers an account. */
export function ProfileGuestView({ onAuthPress, onDeviceData }: ProfileGuestViewProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const guestText = useGuestText();
  return (
    <>
      <LiquidGlassCard>
        <View style={styles.content}>
          <CloudIcon size={36} color={resolve(system.systemBlue, colorScheme)} />
          <Text role="heading" style={[styles.title, { color: resolve(labels.label, colorScheme) }]}>
            {t('profileScreen.dataOnDevice')}
          </Text>
          <Text style={[styles.description, { color: resolve(labels.labelSecondary, colorScheme) }]}>
            {guestText ?? t('profileScreen.dataOnDeviceDesc')}
          </Text>
          <AuthCTA variant="inline" onEmailPress={() => onAuthPress('register')} onLoginPress={() => onAuthPress('login')} />
        </View>
      </LiquidGlassCard>
      <DeviceDataLink onPress={onDeviceData} />
    </>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 8 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center', marginTop: 12 },
  description: { fontSize: 14, lineHeight: 20, textAlign: 'center', marginTop: 6, marginBottom: 18 },
});
