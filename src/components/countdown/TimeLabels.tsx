// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';

interface TimeLabelsProps {
  startLabel: string;
  endLabel: string;
  startColor: string;
  endColor: string;
}

/** What stands at the two ends of a bar. */
export function TimeLabels({ startLabel, endLabel, startColor, endColor }: TimeLabelsProps) {
  return (
    <View style={styles.row}>
      <Text style={[styles.label, { color: startColor }]}>{startLabel}</Text>
      <Text style={[styles.label, styles.end, { color: endColor }]}>{endLabel}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignSelf: 'center',
    width: '100%',
    maxWidth: 280,
    marginTop: 8,
  },
  label: { fontSize: 11, fontWeight: '400', fontVariant: ['tabular-nums'] },
  end: { fontWeight: '500' },
});
