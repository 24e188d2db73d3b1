import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';

interface PrayerLabelProps {
  prayerName: string;
  labelColor: string;
  secondaryColor: string;
}

export function PrayerLabel({ prayerName, labelColor, secondaryColor }: PrayerLabelProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.column}>
      <Text accessibilityRole="header" maxFontSizeMultiplier={1} style={[styles.name, { color: labelColor }]}>
        {prayerName}
      </Text>
      <Text maxFontSizeMultiplier={1} style={[styles.caption, { color: secondaryColor }]}>
        {t('countdown.timeRemaining')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  name: { fontSize: 20, fontWeight: '600', marginBottom: 2 },
  caption: { fontSize: 15, fontWeight: '400', marginBottom: 4 },
});
