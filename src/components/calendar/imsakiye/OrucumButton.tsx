import { memo } from 'react';
import { Animated, Pressable, StyleSheet } from 'react-native';
import { CrescentIcon } from '@/components/icons/Icons';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';
import type { ResolvedColors } from '@/theme/tokens';
import { hapticMedium } from '@/utils/haptics';

interface OrucumButtonProps {
  isActive: boolean;
  onToggle?: () => void;
  c: ResolvedColors;
}

/** Switches the fasting tracker. */
export const OrucumButton = memo(function OrucumButton({ isActive, onToggle, c }: OrucumButtonProps) {
  const { t } = useTranslation();
  const { scaleAnim, ...press } = usePressAnimation(0.94);
  const color = isActive ? c.tintPrimary : c.labelSecondary;
  const surface = { backgroundColor: isActive ? c.tintPrimarySubtle : c.fillTertiary };
  return (
    <Pressable
      role="switch"
      aria-checked={isActive}
      aria-label={t('orucumButton.a11yLabel', { status: t(isActive ? 'orucumButton.fastingOn' : 'orucumButton.fastingOff') })}
      hitSlop={4}
      {...press}
      onPress={() => {
        hapticMedium();
        onToggle?.();
      }}
    >
      <Animated.View style={[styles.pill, surface, { transform: [{ scale: scaleAnim }] }]}>
        <CrescentIcon size={14} color={color} />
        <LimitedText numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.text, { color }, isActive && styles.active]}>
          {t('orucumButton.fasting')}
        </LimitedText>
      </Animated.View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 36, paddingHorizontal: 14, borderRadius: 18 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  active: { fontWeight: '600' },
});
