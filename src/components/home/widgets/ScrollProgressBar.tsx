// No screen leads here: see "On no screen" in docs/lookup.md.
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

/** A thin line across the top of its parent; `progress` goes from 0 to 1. */
export function ScrollProgressBar({ progress, isDaytime = false }: { progress: number; isDaytime?: boolean }) {
  return (
    <View style={[styles.track, isDaytime && styles.dayTrack]}>
      <LinearGradient
        colors={['#009688', isDaytime ? '#F59E0B' : '#E8E855']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={[styles.fill, { width: `${Math.min(progress * 100, 100)}%` }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  track: {
    position: 'absolute',
    top: 58,
    left: 16,
    right: 16,
    zIndex: 50,
    height: 2,
    borderRadius: 1,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  dayTrack: { backgroundColor: 'rgba(0, 0, 0, 0.08)' },
  fill: { height: '100%', borderRadius: 1 },
});
