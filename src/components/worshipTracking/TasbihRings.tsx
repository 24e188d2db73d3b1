import { StyleSheet, View } from 'react-native';
import { ProgressRing } from '@/components/common/ProgressRing';

interface Rings {
  items: { key: string; fraction: number; ringColor: string }[];
  trackColor: string;
}

/** One ring a phrase, side by side. */
export function SmallRings({ items, trackColor }: Rings) {
  return (
    <View style={styles.row}>
      {items.map(({ key, fraction, ringColor }) => (
        <ProgressRing key={key} size={18} stroke={3} fraction={fraction} color={ringColor} trackColor={trackColor} />
      ))}
    </View>
  );
}

const OUTER = 84;
const THICKNESS = 8;
const STEP = 2 * (THICKNESS + 3);

/** One ring a phrase, the first outermost. */
export function TasbihRingStack({ items, trackColor }: Rings) {
  return items.reduceRight<React.ReactElement | undefined>(
    (inner, { key, fraction, ringColor }, index) => (
      <ProgressRing key={key} size={OUTER - index * STEP} stroke={THICKNESS} fraction={fraction} color={ringColor} trackColor={trackColor}>
        {inner}
      </ProgressRing>
    ),
    undefined,
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
});
