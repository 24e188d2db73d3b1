import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { useFadeIn } from '@/hooks/useFadeIn';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { CardTouch } from './CardTouch';

interface GlassHomeCardProps {
  /** What a screen reader says of the card. */
  label: string;
  hint?: string;
  onPress?: () => void;
  onLongPress?: () => void;
  padding?: number;
  children: ReactNode;
}

/** The glass card that tells of a fast or a feast on the home screen. It fades in. */
export function GlassHomeCard({ label, hint, onPress, onLongPress, padding = 16, children }: GlassHomeCardProps) {
  const opacity = useFadeIn(400);
  const { scaleAnim, ...press } = usePressAnimation();
  return (
    // Two views: a browser stops blurring behind glass inside one that both faded and moved.
    <Animated.View style={[styles.card, { opacity }]}>
      <Animated.View style={{ transform: [{ scale: scaleAnim }] }}>
        <LiquidGlassCard borderRadius={16} noPadding>
          {onPress && <CardTouch label={label} hint={hint} onPress={onPress} onLongPress={onLongPress} {...press} />}
          <View aria-label={onPress ? undefined : label} style={[styles.content, { padding }]}>
            {children}
          </View>
        </LiquidGlassCard>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, marginBottom: 12 },
  content: { pointerEvents: 'box-none' },
});
