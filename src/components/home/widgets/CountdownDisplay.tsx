import { StyleSheet, Text, View } from 'react-native';
import { useEverySecond } from '@/hooks/useEverySecond';
import { FitText } from '@/platform/FitText';
import { colors } from '@/theme/colors';
import { spacing } from '@/theme/spacing';
import { typography } from '@/theme/typography';
import { pad } from '@/utils/countdown';

interface CountdownDisplayProps {
  targetTime: Date;
  nextPrayerName: string;
  nextPrayerNameTr: string;
}

/** The time left until a moment, large; its label is Turkish. */
export function CountdownDisplay({ targetTime, nextPrayerName, nextPrayerNameTr }: CountdownDisplayProps) {
  const seconds = useEverySecond(() => Math.max(0, Math.floor((targetTime.getTime() - Date.now()) / 1000)));
  return (
    <View style={styles.column}>
      <FitText style={styles.time}>{[Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(pad).join(' : ')}</FitText>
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
