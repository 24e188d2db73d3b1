import type { ReactNode } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import { GlassCard } from '@/components/common/GlassCard';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { useTranslation } from '@/i18n';
import { FitText } from '@/platform/FitText';
import { takeFocus } from '@/platform/takeFocus';
import type { ResolvedColors } from '@/theme/tokens';

interface MiniCardProps {
  title: string;
  label: string;
  colors: ResolvedColors;
  onPress: () => void;
  /** The large card that this one opens has just been closed. */
  takesFocus: boolean;
  children: ReactNode;
}

/** One of the two small cards that stand side by side. */
export function MiniCard({ title, label, colors, onPress, takesFocus, children }: MiniCardProps) {
  const { t } = useTranslation();
  const { scaleAnim, ...press } = usePressAnimation(0.96);
  return (
    <Pressable
      ref={takesFocus ? takeFocus : undefined}
      role="button"
      aria-label={label}
      accessibilityHint={t('worshipTracking.expandHint')}
      onPress={onPress}
      {...press}
      style={styles.half}
    >
      {/* Both cards are as high as the higher one. */}
      <Animated.View style={[styles.whole, { transform: [{ scale: scaleAnim }] }]}>
        <GlassCard style={[styles.card, styles.whole]}>
          <View style={styles.titleRow}>
            <FitText maxFontSizeMultiplier={1.3} style={[styles.title, { color: colors.label }]}>{title}</FitText>
            <DirectionalChevron direction="forward" size={14} color={colors.labelSecondary} />
          </View>
          {children}
        </GlassCard>
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  half: { flex: 1 },
  whole: { flexGrow: 1 },
  card: { minHeight: 104, padding: 14, gap: 10, justifyContent: 'space-between' },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  title: { flex: 1, fontSize: 15, lineHeight: 20, fontWeight: '600' },
});
