import { StyleSheet, View } from 'react-native';
import { PulseDot } from '@/components/common/PulseDot';
import type { ResolvedColors } from '@/theme/tokens';
import type { PrayerStatus } from '@/utils/prayerTracking';
import { dotColor } from './looks';

const SIZE = 8;

/** The five prayers at a glance. */
export function PrayerStatusDots({ statuses, colors }: { statuses: PrayerStatus[]; colors: ResolvedColors }) {
  return (
    <View style={styles.dots}>
      {statuses.map((status, index) =>
        status === 'current' ? (
          <PulseDot key={index} color={dotColor(status, colors)} size={SIZE} />
        ) : (
          <View key={index} style={[styles.dot, { backgroundColor: dotColor(status, colors) }]} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
});
