import type { ReactNode } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { useCardEntrance } from '@/hooks/useCardEntrance';
import type { ResolvedColors } from '@/theme/tokens';

interface SectionProps {
  /** Its place among the sections, which come in one after another. */
  index: number;
  title?: string;
  /** Opposite the title. */
  aside?: ReactNode;
  colors: ResolvedColors;
  children: ReactNode;
}

const STEP_MS = 80;

export function Section({ index, title, aside, colors, children }: SectionProps) {
  const entrance = useCardEntrance(index * STEP_MS);
  return (
    <Animated.View style={entrance}>
      <LiquidGlassCard borderRadius={16}>
        <View style={styles.content}>
          {title && (
            <View style={styles.header}>
              <Text role="heading" style={[styles.title, { color: colors.label }]}>
                {title}
              </Text>
              {aside}
            </View>
          )}
          {children}
        </View>
      </LiquidGlassCard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  content: { gap: 14 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { flexShrink: 1, fontSize: 17, fontWeight: '600' },
});
