import type { ReactNode, Ref } from 'react';
import { type HostInstance, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface CardTouchProps {
  ref?: Ref<HostInstance>;
  label: string;
  hint?: string;
  onPress: () => void;
  onLongPress?: () => void;
  onPressIn?: () => void;
  onPressOut?: () => void;
}

/**
 * Makes a button of a whole card that holds other buttons: it comes first in the card and lies below its content.
 * A browser allows no button inside another. What isn't pressed by itself stands in a `CardFace`, and a row that holds
 * one beside a button is itself `box-none`.
 */
export function CardTouch({ ref, label, hint, ...presses }: CardTouchProps) {
  return <Pressable ref={ref} role="button" aria-label={label} accessibilityHint={hint} style={StyleSheet.absoluteFill} {...presses} />;
}

/** Content that belongs to the card's own button: presses go through it, and the button's label speaks for it. */
export function CardFace({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <View aria-hidden style={[styles.face, style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  face: { pointerEvents: 'none' },
});
