// No screen leads here: see "On no screen" in docs/lookup.md.
import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '@/theme/colors';

interface PrayerRow {
  name: string;
  time: string;
  color?: string;
}

/** Names and times one below the other, with lines between them. */
export function PrayerRows({ rows, activeIndex }: { rows: readonly PrayerRow[]; activeIndex?: number }) {
  return rows.map(({ name, time, color }, index) => {
    const isActive = index === activeIndex;
    return (
      <Fragment key={name}>
        {index > 0 && <View style={styles.divider} />}
        <View style={styles.row}>
          <View style={styles.name}>
            {isActive && <View style={styles.dot} />}
            <Text style={[styles.nameText, isActive && styles.activeName]}>{name}</Text>
          </View>
          <Text style={[styles.time, color !== undefined && { color }, isActive && styles.activeTime]}>{time}</Text>
        </View>
      </Fragment>
    );
  });
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingVertical: 16, paddingHorizontal: 22 },
  divider: { height: 1, marginHorizontal: 22, backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  name: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, marginEnd: 12, backgroundColor: colors.accent },
  nameText: { fontSize: 16, color: 'rgba(255, 255, 255, 0.9)' },
  activeName: { fontWeight: '600', color: colors.primary },
  time: { fontSize: 32, fontWeight: '300', fontVariant: ['tabular-nums'], color: 'rgba(255, 255, 255, 0.9)' },
  activeTime: { fontWeight: '500', color: colors.primary },
});
