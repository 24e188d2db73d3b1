import { StyleSheet, Text, View } from 'react-native';
import { useEverySecond } from '@/hooks/useEverySecond';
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
      <View style={styles.time}>
        <Text maxFontSizeMultiplier={1} style={styles.number}>{pad(Math.floor(seconds / 3600))}</Text>
        <Text maxFontSizeMultiplier={1} style={styles.colon}>:</Text>
        <Text maxFontSizeMultiplier={1} style={styles.number}>{pad(Math.floor(seconds / 60) % 60)}</Text>
        <Text maxFontSizeMultiplier={1} style={styles.colon}>:</Text>
        <Text maxFontSizeMultiplier={1} style={styles.number}>{pad(seconds % 60)}</Text>
      </View>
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
  time: { flexDirection: 'row', alignItems: 'center', marginBottom: spacing.lg, direction: 'ltr' },
  number: { ...typography.h1, minWidth: 80, color: colors.text.primary, fontVariant: ['tabular-nums'], textAlign: 'center' },
  colon: { ...typography.h2, marginHorizontal: spacing.sm, color: colors.text.primary },
  label: { ...typography.body, marginBottom: spacing.md, color: colors.primary, fontWeight: '500' },
  suffix: { color: colors.text.secondary, fontWeight: '400' },
  name: { ...typography.h4, color: colors.primary },
});
