import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { GlassCard } from '@/components/common/GlassCard';
import { ChevronRightIcon } from '@/components/icons/Icons';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { useTranslation } from '@/i18n';
import { isLayoutRTL } from '@/platform/direction';
import { FitText } from '@/platform/FitText';
import { useJustShown } from '@/platform/justShown';
import { nativeDriver } from '@/platform/nativeDriver';
import { takeFocus } from '@/platform/takeFocus';
import type { ResolvedColors } from '@/theme/tokens';

interface ExpandableCardProps {
  title: string;
  label: string;
  colors: ResolvedColors;
  isExpanded: boolean;
  onToggle: () => void;
  /** Beside the title while the card is closed. */
  summary: ReactNode;
  /** Before the chevron. */
  badge?: ReactNode;
  /** Below the header while the card is open. */
  children: ReactNode;
}

/** A card of full width whose header opens and closes it. */
export function ExpandableCard({ title, label, colors, isExpanded, onToggle, summary, badge, children }: ExpandableCardProps) {
  const { t } = useTranslation();
  const { scaleAnim, ...press } = usePressAnimation(0.97);
  const isJustShown = useJustShown();
  const [turn] = useState(() => new Animated.Value(Number(isExpanded)));
  useEffect(() => {
    Animated.timing(turn, { toValue: Number(isExpanded), duration: 300, useNativeDriver: nativeDriver }).start();
  }, [turn, isExpanded]);
  const [closed, open] = isLayoutRTL() ? ['180deg', '90deg'] : ['0deg', '90deg'];

  return (
    <Animated.View style={{ transform: [{ scale: scaleAnim }] }}>
      <GlassCard style={styles.card}>
        <Pressable
          ref={isExpanded ? takeFocus : undefined}
          role="button"
          aria-label={label}
          aria-expanded={isExpanded}
          accessibilityHint={t(isExpanded ? 'worshipTracking.collapseHint' : 'worshipTracking.expandHint')}
          // The second tap of a double tap on the small card would close this one at once.
          onPress={() => {
            if (!isJustShown()) onToggle();
          }}
          {...press}
          style={styles.header}
        >
          <View style={styles.titles}>
            <FitText style={[styles.title, { color: colors.label }]}>{title}</FitText>
            {!isExpanded && summary}
          </View>
          {badge}
          <Animated.View style={{ transform: [{ rotate: turn.interpolate({ inputRange: [0, 1], outputRange: [closed, open] }) }] }}>
            <ChevronRightIcon size={18} color={colors.labelSecondary} />
          </Animated.View>
        </Pressable>
        {isExpanded && children}
      </GlassCard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, gap: 14 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 28 },
  titles: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  title: { flexShrink: 1, fontSize: 17, fontWeight: '600' },
});
