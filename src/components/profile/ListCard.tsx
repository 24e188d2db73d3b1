import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { ReactElement } from 'react';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve } from '@/theme/tokens';
import { RowsCard } from './sections';

interface ListCardProps {
  /** While there is nothing to show yet. */
  isLoading: boolean;
  loadingText: string;
  emptyText: string;
  children: ReactElement[];
}

/** A card for a list that the backend sends. */
export function ListCard({ isLoading, loadingText, emptyText, children }: ListCardProps) {
  const { colorScheme } = useThemeMode();
  if (children.length > 0) return <RowsCard>{children}</RowsCard>;
  const color = resolve(labels.labelSecondary, colorScheme);
  return (
    <LiquidGlassCard noPadding>
      <View style={styles.note}>
        {isLoading && <ActivityIndicator size="small" color={color} />}
        <Text style={[styles.text, { color }]}>{isLoading ? loadingText : emptyText}</Text>
      </View>
    </LiquidGlassCard>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10, minHeight: 52, padding: 14 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
