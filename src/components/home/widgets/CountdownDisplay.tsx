// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { useEverySecond } from '@/hooks/useEverySecond';
import { FitText } from '@/platform/FitText';
import { colors } from '@/theme/colors';
import { spacing } from '@/theme/spacing';
import { typography } from '@/theme/typography';
import { formatCountdown } from '@/utils/countdown';

interface CountdownDisplayProps {
  targetTime: Date;
  nextPrayerName: string;
  nextPrayerNameTr: string;
}

/** The time left until a moment, large; its label is Turkish. */
export function CountdownDisplay({ targetTime, nextPrayerName, nextPrayerNameTr }: CountdownDisplayProps) {
  const left = useEverySecond(() => formatCountdown(targetTime.getTime() - Date.now()));
  return (
    <View style={styles.column}>
      <FitText style={styles.time}>{left.replaceAll(':', ' : ')}</FitText>
      <Text style={styles.label}>
        {nextPrayerNameTr}
        <Text style={styles.suffix}>{"'ye kalan"}</Text>
      </Text>
      <Text style={styles.name}>{nextPrayerName}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center', marginVertical: spacing.xxl },
  time: { ...typography.h1, marginBottom: spacing.lg, color: colors.text.primary, fontVariant: ['tabular-nums'], textAlign: 'center' },
  label: { ...typography.body, marginBottom: spacing.md, color: colors.primary, fontWeight: '500' },
  suffix: { color: colors.text.secondary, fontWeight: '400' },
  name: { ...typography.h4, color: colors.primary },
});
