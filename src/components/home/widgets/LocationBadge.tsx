import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useBreath } from '@/hooks/useBreath';
import { useTranslation } from '@/i18n';
import { type ColorScheme, labels, resolve, separatorsFills, system } from '@/theme/tokens';

interface LocationBadgeProps {
  city: string;
  country?: string;
  /** Whether a bright sky lies behind it; by default the theme decides. */
  isDaytime?: boolean;
  isLoading?: boolean;
  onPress?: () => void;
}

/** The place that the times are for. */
export function LocationBadge({ city, country = 'Türkiye', isDaytime, isLoading = false, onPress }: LocationBadgeProps) {
  const { t } = useTranslation();
  const { isLight } = useThemeMode();
  const scheme = (isDaytime ?? isLight) ? 'light' : 'dark';
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.pill, { backgroundColor: resolve(separatorsFills.fillTertiary, scheme) }, pressed && styles.pressed]}
    >
      <StatusDot scheme={scheme} isLoading={isLoading} />
      <View style={styles.texts}>
        <Text style={[styles.city, { color: resolve(labels.label, scheme) }]}>{isLoading ? t('location.selectHint') : city}</Text>
        {!isLoading && country !== '' && <Text style={[styles.country, { color: resolve(labels.labelSecondary, scheme) }]}>{country}</Text>}
      </View>
      <Text aria-hidden style={[styles.chevron, { color: resolve(labels.labelTertiary, scheme) }]}>
        ›
      </Text>
    </Pressable>
  );
}

function StatusDot({ scheme, isLoading }: { scheme: ColorScheme; isLoading: boolean }) {
  const color = resolve(isLoading ? system.systemOrange : system.systemGreen, scheme);
  const legMs = isLoading ? undefined : 1000;
  const scale = useBreath(1, 1.3, legMs);
  const glow = useBreath(0.3, 0.6, legMs);
  const dot = useBreath(1, 0.6, legMs);
  return (
    <View style={styles.field}>
      <Animated.View style={[styles.glow, { backgroundColor: color, opacity: glow, transform: [{ scale }] }]} />
      <Animated.View style={[styles.dot, { backgroundColor: color, opacity: dot }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 10,
    minHeight: 44,
    paddingVertical: 8,
    paddingStart: 10,
    paddingEnd: 14,
    borderRadius: 22,
  },
  pressed: { opacity: 0.7 },
  texts: { flexShrink: 1 },
  city: { fontSize: 15, fontWeight: '600' },
  country: { fontSize: 11 },
  chevron: { fontSize: 16 },
  field: { width: 16, height: 16, alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', width: 16, height: 16, borderRadius: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
