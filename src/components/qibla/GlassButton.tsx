import { type ReactNode, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { Frost } from '@/platform/Frost';
import { nativeDriver } from '@/platform/nativeDriver';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { hapticLight } from '@/utils/haptics';

interface GlassButtonProps {
  onPress: () => void;
  children: ReactNode;
  scheme: ColorScheme;
  accessibilityLabel: string;
}

const SIZE = 44;

/** A round button of glass that floats on the map. */
export function GlassButton({ onPress, children, scheme, accessibilityLabel }: GlassButtonProps) {
  const colors = resolveAll(scheme);
  const [scale] = useState(() => new Animated.Value(1));
  const spring = (toValue: number, damping: number, stiffness: number) => () =>
    Animated.spring(scale, { toValue, damping, stiffness, useNativeDriver: nativeDriver }).start();
  const press = () => {
    hapticLight();
    onPress();
  };
  return (
    <Animated.View style={{ transform: [{ scale }] }}>
      <Pressable
        role="button"
        aria-label={accessibilityLabel}
        hitSlop={6}
        onPressIn={spring(0.85, 15, 400)}
        onPressOut={spring(1, 12, 350)}
        onPress={press}
        style={styles.button}
      >
        <Frost
          scheme={scheme}
          intensity={scheme === 'light' ? 50 : 40}
          color={colors.glassBackground}
          borderColor={colors.glassBorder}
          borderRadius={SIZE / 2}
        />
        {/* A bare drawing would lie below the glass. */}
        <View>{children}</View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  button: { width: SIZE, height: SIZE, borderRadius: SIZE / 2, alignItems: 'center', justifyContent: 'center' },
});
