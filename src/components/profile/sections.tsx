import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Divider } from '@/components/common/Divider';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { useThemeMode } from '@/contexts/ThemeContext';
import { inCapitals } from '@/platform/capitals';
import { spacing } from '@/theme/spacing';
import { labels, resolve, separatorsFills } from '@/theme/tokens';
import { typography } from '@/theme/typography';

export function SectionLabel({ text }: { text: string }) {
  const { colorScheme } = useThemeMode();
  return (
    <Text role="heading" style={[styles.section, { color: resolve(labels.labelSecondary, colorScheme) }]}>
      {inCapitals(text)}
    </Text>
  );
}

/** A card of rows with a line between each two. */
export function RowsCard({ children }: { children: ReactNode[] }) {
  const { colorScheme } = useThemeMode();
  const color = resolve(separatorsFills.separator, colorScheme);
  return (
    <LiquidGlassCard noPadding>
      {children.map((row, index) => (
        <View key={index}>
          {index > 0 && <Divider marginHorizontal={16} color={color} style={styles.line} />}
          {row}
        </View>
      ))}
    </LiquidGlassCard>
  );
}

const styles = StyleSheet.create({
  section: { ...typography.sectionHeader, marginHorizontal: 4, marginTop: spacing.sm, marginBottom: -spacing.xs },
  line: { height: StyleSheet.hairlineWidth },
});
