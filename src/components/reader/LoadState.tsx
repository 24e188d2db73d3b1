import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { labels, resolve, tint } from '@/theme/tokens';
import type { Scheme } from './types';

interface LoadStateProps {
  hasFailed: boolean;
  onRetry: () => void;
  scheme: Scheme;
}

/** What comes sooner needs no word. */
const PATIENCE_MS = 400;

/** Stands where the verses would be. */
export function LoadState({ hasFailed, onRetry, scheme }: LoadStateProps) {
  const { t } = useTranslation();
  if (!hasFailed) return <Loading scheme={scheme} />;
  return (
    <View role="alert" style={styles.middle}>
      <Text role="heading" style={[styles.title, { color: resolve(labels.label, scheme) }]}>
        {t('quran.errorTitle')}
      </Text>
      <Text style={[styles.text, { color: resolve(labels.labelSecondary, scheme) }]}>{t('quran.errorDesc')}</Text>
      <Pressable
        role="button"
        onPress={onRetry}
        style={({ pressed }) => [styles.button, { backgroundColor: resolve(tint.tintPrimary, scheme) }, pressed && styles.pressed]}
      >
        <Text style={[styles.buttonText, { color: resolve(tint.tintPrimaryForeground, scheme) }]}>{t('quran.retry')}</Text>
      </Pressable>
    </View>
  );
}

function Loading({ scheme }: { scheme: Scheme }) {
  const { t } = useTranslation();
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.middle}>
      {isLong && <ActivityIndicator aria-label={t('reader.loading')} size="large" color={resolve(tint.tintPrimary, scheme)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 32 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  button: { minHeight: 44, justifyContent: 'center', marginTop: 12, paddingHorizontal: 24, paddingVertical: 8, borderRadius: 12 },
  buttonText: { fontSize: 16, lineHeight: 21, fontWeight: '600' },
  pressed: { opacity: 0.7 },
});
