import { Pressable, StyleSheet, Text } from 'react-native';
import { resolve, tint } from '@/theme/tokens';
import type { Scheme } from './types';

interface SheetButtonProps {
  label: string;
  scheme: Scheme;
  onPress: () => void;
  /** The button for what the sheet is there for: it is filled. */
  isMain?: boolean;
  color?: string;
  disabled?: boolean;
}

export function SheetButton({ label, scheme, onPress, isMain = false, color, disabled = false }: SheetButtonProps) {
  const tinted = resolve(tint.tintPrimary, scheme);
  return (
    <Pressable
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, isMain && { backgroundColor: tinted }, (pressed || disabled) && styles.faint]}
    >
      <Text style={[styles.label, { color: isMain ? resolve(tint.tintPrimaryForeground, scheme) : (color ?? tinted) }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { flexGrow: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 8, borderRadius: 12 },
  label: { fontSize: 16, lineHeight: 22, fontWeight: '600', textAlign: 'center' },
  faint: { opacity: 0.4 },
});
