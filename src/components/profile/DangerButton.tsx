import { Pressable, StyleSheet, Text } from 'react-native';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { useThemeMode } from '@/contexts/ThemeContext';
import { resolve, system } from '@/theme/tokens';

/** A card that ends something, such as the session or the account. */
export function DangerButton({ text, onPress }: { text: string; onPress: () => void }) {
  const { colorScheme } = useThemeMode();
  return (
    <LiquidGlassCard noPadding>
      <Pressable role="button" aria-label={text} onPress={onPress} style={({ pressed }) => [styles.danger, pressed && styles.pressed]}>
        <Text style={[styles.dangerText, { color: resolve(system.systemRed, colorScheme) }]}>{text}</Text>
      </Pressable>
    </LiquidGlassCard>
  );
}

const styles = StyleSheet.create({
  danger: { minHeight: 52, alignItems: 'center', justifyContent: 'center', padding: 12 },
  pressed: { opacity: 0.7 },
  dangerText: { fontSize: 16, lineHeight: 22 },
});
