import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { CloudIcon } from '@/components/icons/device';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useRetries } from '@/hooks/useRetries';
import { useTranslation } from '@/i18n';
import { liveRegion } from '@/platform/liveRegion';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { Button } from './Button';

interface LoadProblemProps {
  /** What is missing, as in "Hadisler yüklenemedi"; by default just data. */
  title?: string;
  /** Loads once more. As long as the promise it may return is on its way, the card shows so. */
  onRetry: () => unknown;
  /** For the reader, which may be light in a dark app; by default the app's. */
  scheme?: ColorScheme;
}

/**
 * Stands in place of what couldn't be loaded, on any background. It also tries again by itself: when the network or the
 * user is back, and from time to time. Keep it on show meanwhile, and show it only where there is nothing older to show.
 *
 *     {!verses && error && <LoadProblem title={t('…')} onRetry={reload} />}
 */
export function LoadProblem({ title, onRetry, scheme }: LoadProblemProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const { isOffline, isTrying, retry } = useRetries(true, onRetry);
  const c = resolveAll(scheme ?? colorScheme);
  return (
    <View role="alert" {...liveRegion} style={styles.card}>
      <CloudIcon size={36} color={c.labelTertiary} />
      <Text role="heading" style={[styles.title, { color: c.label }]}>
        {title ?? t('quran.errorTitle')}
      </Text>
      <Text style={[styles.reason, { color: c.labelSecondary }]}>{t(isOffline ? 'quran.errorDesc' : 'common.errorMessage')}</Text>
      <Button
        aria-label={t('common.retry')}
        aria-busy={isTrying}
        onPress={retry}
        style={[styles.button, { backgroundColor: c.tintPrimary }]}
      >
        <Text style={[styles.buttonText, { color: c.tintPrimaryForeground }, isTrying && styles.hidden]}>{t('common.retry')}</Text>
        {isTrying && <ActivityIndicator size="small" color={c.tintPrimaryForeground} style={StyleSheet.absoluteFill} />}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, paddingHorizontal: 24, paddingVertical: 32 },
  title: { fontSize: 17, lineHeight: 23, fontWeight: '600', textAlign: 'center' },
  reason: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  button: { minHeight: 44, justifyContent: 'center', marginTop: 8, paddingHorizontal: 24, paddingVertical: 10, borderRadius: 22 },
  buttonText: { fontSize: 15, lineHeight: 20, fontWeight: '600', textAlign: 'center' },
  hidden: { opacity: 0 },
});
