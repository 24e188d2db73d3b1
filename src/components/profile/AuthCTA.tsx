import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { labels, resolve, separatorsFills } from '@/theme/tokens';
import { PrimaryButton } from './PrimaryButton';
import { TextLink } from './TextLink';

interface AuthCTAProps {
  /** "inline" also offers to sign in. */
  variant?: 'locked' | 'inline';
  onEmailPress?: () => void;
  onLoginPress?: () => void;
}

/** Invites a guest to have an account. */
export const AuthCTA = memo(function AuthCTA({ variant = 'locked', onEmailPress, onLoginPress }: AuthCTAProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.content}>
      <OrDivider />
      <PrimaryButton title={t('profileScreen.emailSignUp')} onPress={onEmailPress} />
      {variant === 'inline' && onLoginPress && (
        <TextLink
          before={t('profileScreen.hasAccountShort')}
          text={t('profileScreen.login')}
          onPress={onLoginPress}
          style={styles.link}
        />
      )}
    </View>
  );
});

/** A line with an "or" in its middle. */
export function OrDivider() {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const line = <View style={[styles.line, { backgroundColor: resolve(separatorsFills.separator, colorScheme) }]} />;
  return (
    <View style={styles.divider}>
      {line}
      <Text style={[styles.or, { color: resolve(labels.labelSecondary, colorScheme) }]}>{t('profileScreen.or')}</Text>
      {line}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { alignSelf: 'stretch', gap: 12 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  or: { fontSize: 13, lineHeight: 18 },
  link: { alignSelf: 'center' },
});
