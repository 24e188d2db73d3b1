import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { LimitedText } from '@/platform/LimitedText';

interface PrayerLabelProps {
  prayerName: string;
  labelColor: string;
  secondaryColor: string;
}

export function PrayerLabel({ prayerName, labelColor, secondaryColor }: PrayerLabelProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.column}>
      <LimitedText accessibilityRole="header" maxFontSizeMultiplier={1} style={[styles.name, { color: labelColor }]}>
        {prayerName}
      </LimitedText>
      <LimitedText maxFontSizeMultiplier={1} style={[styles.caption, { color: secondaryColor }]}>
        {t('countdown.timeRemaining')}
      </LimitedText>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  name: { fontSize: 20, fontWeight: '600', marginBottom: 2 },
  caption: { fontSize: 15, fontWeight: '400', marginBottom: 4 },
});
