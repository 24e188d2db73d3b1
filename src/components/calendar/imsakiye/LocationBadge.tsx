// No screen leads here: see "On no screen" in docs/lookup.md.
import { memo } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { LocationIcon } from '@/components/icons/Icons';
import { useTranslation } from '@/i18n';
import type { ResolvedColors } from '@/theme/tokens';

interface LocationBadgeProps {
  city: string;
  onPress: () => void;
  c: ResolvedColors;
}

export const LocationBadge = memo(function LocationBadge({ city, onPress, c }: LocationBadgeProps) {
  const { t } = useTranslation();
  return (
    <Pressable
      role="button"
      aria-label={t('imsakiye.locationLabel', { city })}
      accessibilityHint={t('imsakiye.locationHint')}
      hitSlop={6}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: c.fillTertiary }]}
    >
      <LocationIcon size={14} color={c.tintPrimary} />
      <Text numberOfLines={1} style={[styles.city, { color: c.label }]}>
        {city}
      </Text>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: 180, minHeight: 32, paddingHorizontal: 12, borderRadius: 16 },
  city: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
});
