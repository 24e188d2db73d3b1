import type { ReactNode } from 'react';
import { Animated, Pressable, StyleSheet } from 'react-native';
import { usePressAnimation } from '@/hooks/usePressAnimation';

interface ControlButtonProps {
  onPress: () => void;
  onLongPress?: () => void;
  disabled?: boolean;
  backgroundColor: string;
  borderColor: string;
  accessibilityLabel: string;
  children: ReactNode;
}

export function ControlButton({ onPress, onLongPress, disabled, backgroundColor, borderColor, accessibilityLabel, children }: ControlButtonProps) {
  const { scaleAnim, ...press } = usePressAnimation(0.88);
  return (
    <Pressable role="button" aria-label={accessibilityLabel} aria-disabled={disabled} disabled={disabled} onPress={onPress} onLongPress={onLongPress} {...press}>
      <Animated.View style={[styles.button, { backgroundColor, borderColor, transform: [{ scale: scaleAnim }] }, disabled && styles.disabled]}>
        {children}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 50, height: 50, borderRadius: 25, borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.3 },
});
