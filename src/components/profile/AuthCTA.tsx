import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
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

const styles = StyleSheet.create({
  content: { alignSelf: 'stretch', gap: 12 },
  link: { alignSelf: 'center' },
});
