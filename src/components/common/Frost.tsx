import { StyleSheet, View, type ColorValue } from 'react-native';
import { Blur } from '@/platform/blur';
import type { ColorScheme } from '@/theme/tokens';

interface FrostProps {
  scheme: ColorScheme;
  intensity: number;
  color: ColorValue;
  borderRadius: number;
  /** For a hairline on the glass itself: around it, it would lie on the picture behind. */
  borderColor?: ColorValue;
}

/**
 * The glass of a card, laid below its content. The colour lies above the blur: as the card's own
 * background it would be blurred as well, and come out stained at the corners.
 */
export function Frost({ scheme, intensity, color, borderRadius, borderColor }: FrostProps) {
  return (
    <Blur scheme={scheme} intensity={intensity} style={[styles.blur, { borderRadius }]}>
      <View style={[styles.glass, { backgroundColor: color, borderRadius, borderColor, borderWidth: borderColor ? 0.5 : 0 }]} />
    </Blur>
  );
}

const styles = StyleSheet.create({
  glass: StyleSheet.absoluteFill,
  blur: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
