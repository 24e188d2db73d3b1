import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { LoadProblem } from '@/components/common/LoadProblem';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve } from '@/theme/tokens';
import { RowsCard } from './sections';

interface ListCardProps {
  state: 'loading' | 'known' | 'failed';
  loadingText: string;
  emptyText: string;
  onRetry: () => unknown;
  children: ReactElement[];
}

/** A card for a list that the backend sends. */
export function ListCard({ state, loadingText, emptyText, onRetry, children }: ListCardProps) {
  const { colorScheme } = useThemeMode();
  if (children.length > 0) return <RowsCard>{children}</RowsCard>;
  const color = resolve(labels.labelSecondary, colorScheme);
  return (
    <LiquidGlassCard noPadding>
      {state === 'failed' ? (
        <LoadProblem onRetry={onRetry} />
      ) : (
        <View style={styles.note}>
          {state === 'loading' && <ActivityIndicator size="small" color={color} />}
          <Text style={[styles.text, { color }]}>{state === 'loading' ? loadingText : emptyText}</Text>
        </View>
      )}
    </LiquidGlassCard>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, minHeight: 52, padding: 14 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
