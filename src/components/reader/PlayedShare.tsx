import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useAudioPosition } from '@/contexts/AudioPlayerContext';
import { resolve, separatorsFills, tint } from '@/theme/tokens';
import type { Scheme } from './types';

interface PlayedShareProps {
  scheme: Scheme;
  /** Shown instead of the position while a finger seeks. */
  sought?: number | null;
  style: StyleProp<ViewStyle>;
}

/** The bar grows in so many steps; nobody sees smaller ones. */
const STEPS = 300;

/** How much of the verse has been heard; a sliver shows from the beginning. */
export function PlayedShare({ scheme, sought, style }: PlayedShareProps) {
  const progress = useAudioPosition((position) => Math.round(position.progress * STEPS) / STEPS);
  return (
    <View style={[styles.track, { backgroundColor: resolve(separatorsFills.fillTertiary, scheme) }, style]}>
      <View
        style={[styles.fill, { width: `${Math.max(2, 100 * (sought ?? progress))}%`, backgroundColor: resolve(tint.tintPrimary, scheme) }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { overflow: 'hidden', pointerEvents: 'none' },
  fill: { height: '100%' },
});
