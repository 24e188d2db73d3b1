import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { isLayoutRTL } from '@/platform/direction';
import { LimitedText } from '@/platform/LimitedText';

interface TransitionLabelProps {
  currentPrayer: string;
  nextPrayer: string;
  nextPrayerTime: string;
  labelSecondaryColor: string;
  labelTertiaryColor: string;
  labelColor: string;
}

export function TransitionLabel({
  currentPrayer,
  nextPrayer,
  nextPrayerTime,
  labelSecondaryColor,
  labelTertiaryColor,
  labelColor,
}: TransitionLabelProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <LimitedText maxFontSizeMultiplier={1} style={[styles.current, { color: labelSecondaryColor }]}>
        {currentPrayer}
      </LimitedText>
      <LimitedText maxFontSizeMultiplier={1} style={[styles.arrow, isLayoutRTL() && styles.mirrored, { color: labelTertiaryColor }]}>
        →
      </LimitedText>
      <LimitedText maxFontSizeMultiplier={1} style={[styles.next, { color: labelColor }]}>
        {`${nextPrayer} ${t.digits(nextPrayerTime)}`}
      </LimitedText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, marginTop: 16 },
  current: { fontSize: 15, fontWeight: '500' },
  arrow: { fontSize: 13, fontWeight: '400' },
  // The same sign in every language, so it is turned towards the next prayer.
  mirrored: { transform: [{ scaleX: -1 }] },
  next: { fontSize: 15, fontWeight: '600' },
});
