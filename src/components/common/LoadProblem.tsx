import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { CloudIcon } from '@/components/icons/device';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { isInForeground, onForeground } from '@/platform/lifecycle';
import { liveRegion } from '@/platform/liveRegion';
import { watchOffline } from '@/platform/network';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { MINUTE_MS } from '@/utils/wallClock';

interface LoadProblemProps {
  /** What is missing, as in "Hadisler yüklenemedi"; by default just data. */
  title?: string;
  /** Loads once more. As long as the promise it may return is on its way, the card shows so. */
  onRetry: () => unknown;
  /** The reader has a look of its own. */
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
  const { isOffline, isTrying, retry } = useRetries(onRetry);
  const c = resolveAll(scheme ?? colorScheme);
  return (
    <View role="alert" {...liveRegion} style={styles.card}>
      <CloudIcon size={36} color={c.labelTertiary} />
      <Text role="heading" style={[styles.title, { color: c.label }]}>
        {title ?? t('quran.errorTitle')}
      </Text>
      <Text style={[styles.reason, { color: c.labelSecondary }]}>{t(isOffline ? 'quran.errorDesc' : 'common.errorMessage')}</Text>
      <Pressable
        role="button"
        aria-label={t('common.retry')}
        aria-busy={isTrying}
        onPress={retry}
        style={({ pressed }) => [styles.button, { backgroundColor: c.tintPrimary }, pressed && styles.pressed]}
      >
        <Text style={[styles.buttonText, { color: c.tintPrimaryForeground }, isTrying && styles.hidden]}>{t('common.retry')}</Text>
        {isTrying && <ActivityIndicator size="small" color={c.tintPrimaryForeground} style={StyleSheet.absoluteFill} />}
      </Pressable>
    </View>
  );
}

const FIRST_PAUSE_MS = 15_000;
const LONGEST_PAUSE_MS = 4 * MINUTE_MS;

function useRetries(load: () => unknown) {
  const [isOffline, setOffline] = useState(false);
  const [isTrying, setTrying] = useState(false);
  const [tries, setTries] = useState(0);

  const retry = () => {
    if (isTrying) return;
    setTrying(true);
    const end = () => {
      setTrying(false);
      setTries(tries + 1);
    };
    Promise.resolve(load()).then(end, end);
  };
  const retryAlone = useEffectEvent(retry);
  useEffect(() => onForeground(retryAlone), []);
  useEffect(() => {
    let wasOffline = false;
    return watchOffline((offline) => {
      setOffline(offline);
      if (wasOffline && !offline) retryAlone();
      wasOffline = offline;
    });
  }, []);
  useEffect(() => {
    if (isOffline || isTrying) return;
    const pause = Math.min(FIRST_PAUSE_MS * 2 ** tries, LONGEST_PAUSE_MS);
    const timer = setTimeout(() => isInForeground() && retryAlone(), pause);
    return () => clearTimeout(timer);
  }, [isOffline, isTrying, tries]);
  return { isOffline, isTrying, retry };
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, paddingHorizontal: 24, paddingVertical: 32 },
  title: { fontSize: 17, lineHeight: 23, fontWeight: '600', textAlign: 'center' },
  reason: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  button: { minHeight: 44, justifyContent: 'center', marginTop: 8, paddingHorizontal: 24, paddingVertical: 10, borderRadius: 22 },
  buttonText: { fontSize: 15, lineHeight: 20, fontWeight: '600', textAlign: 'center' },
  hidden: { opacity: 0 },
  pressed: { opacity: 0.7 },
});
