import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import type { StarIcon } from '@/components/icons/Icons';
import { usePressAnimation } from '@/hooks/usePressAnimation';
import { FitText } from '@/platform/FitText';
import type { ResolvedColors } from '@/theme/tokens';

/** A tenth of the icon's own colour. */
const tileOf = (color: string) => `${color}1A`;

export function IconTile({ Icon, color }: { Icon: typeof StarIcon; color: string }) {
  return (
    <View style={[styles.tile, { backgroundColor: tileOf(color) }]}>
      <Icon size={22} strokeWidth={1.5} color={color} />
    </View>
  );
}

interface MoreRowProps {
  title: string;
  subtitle: string;
  Icon: typeof StarIcon;
  iconColor: string;
  onPress: () => void;
  colors: ResolvedColors;
}

export function MoreRow({ title, subtitle, Icon, iconColor, onPress, colors: c }: MoreRowProps) {
  const { scaleAnim, ...press } = usePressAnimation(0.96);
  return (
    <Pressable role="button" aria-label={title} accessibilityHint={subtitle} onPress={onPress} {...press}>
      <Animated.View style={[styles.row, { transform: [{ scale: scaleAnim }] }]}>
        <IconTile Icon={Icon} color={iconColor} />
        <View style={styles.texts}>
          <FitText style={[styles.title, { color: c.label }]}>{title}</FitText>
          <Text numberOfLines={2} style={[styles.subtitle, { color: c.labelSecondary }]}>
            {subtitle}
          </Text>
        </View>
        <DirectionalChevron direction="forward" size={16} color={c.labelTertiary} />
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingVertical: 10, paddingHorizontal: 14 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, fontWeight: '500' },
  subtitle: { fontSize: 13 },
});
