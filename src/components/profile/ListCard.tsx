import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { labels, resolve } from '@/theme/tokens';
import { RowsCard } from './sections';

interface ListCardProps {
  state: 'loading' | 'known' | 'failed';
  loadingText: string;
  emptyText: string;
  children: ReactElement[];
}

/** A card for a list that the backend sends. */
export function ListCard({ state, loadingText, emptyText, children }: ListCardProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  if (children.length > 0) return <RowsCard>{children}</RowsCard>;
  const color = resolve(labels.labelSecondary, colorScheme);
  const text = { loading: loadingText, known: emptyText, failed: t('common.errorMessage') }[state];
  return (
    <LiquidGlassCard noPadding>
      <View style={styles.note}>
        {state === 'loading' && <ActivityIndicator size="small" color={color} />}
        <Text style={[styles.text, { color }]}>{text}</Text>
      </View>
    </LiquidGlassCard>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, minHeight: 52, padding: 14 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
