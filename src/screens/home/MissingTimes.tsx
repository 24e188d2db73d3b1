import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { GlassCard } from '@/components/common/GlassCard';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { liveRegion } from '@/platform/liveRegion';
import { labels, resolve, tint } from '@/theme/tokens';

interface MissingTimesProps {
  isLoading: boolean;
  onRetry: () => void;
}

/** Times that are kept on the phone come sooner: for them nothing is drawn that would only flash. */
const PATIENCE_MS = 500;

/** Stands in the countdown's place while no true time is known to count down to. */
export function MissingTimes({ isLoading, onRetry }: MissingTimesProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isLate) return null;

  const color = resolve(tint.tintPrimary, colorScheme);
  return (
    <GlassCard borderRadius={22} style={styles.card}>
      {isLoading ? (
        <ActivityIndicator size="large" color={color} accessibilityLabel={t('common.loading')} />
      ) : (
        <View role="alert" {...liveRegion} style={styles.notice}>
          <Text style={[styles.text, { color: resolve(labels.label, colorScheme) }]}>{t('toasts.timesUpdateFailed')}</Text>
          <Pressable role="button" onPress={onRetry} style={({ pressed }) => [styles.retry, pressed && styles.pressed]}>
            <Text style={[styles.text, styles.action, { color }]}>{t('common.retry')}</Text>
          </Pressable>
        </View>
      )}
    </GlassCard>
  );
}

const styles = StyleSheet.create({
  card: { height: 260, marginHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
  notice: { alignItems: 'center', gap: 8, paddingHorizontal: 24 },
  text: { fontSize: 17, lineHeight: 22, textAlign: 'center' },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  action: { fontWeight: '600' },
  pressed: { opacity: 0.5 },
});
