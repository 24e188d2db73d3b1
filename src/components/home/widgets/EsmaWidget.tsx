// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { SparkleIcon } from '@/components/icons/signs';
import { useTranslation } from '@/i18n';
import { system } from '@/theme/tokens';
import { type PressHandler, useWidgetColors, WidgetButton, WidgetCard, WidgetFooter } from './contentWidget';

interface EsmaWidgetProps {
  arabic: string;
  latin: string;
  meaning: string;
  current: number;
  total: number;
  onViewAll?: PressHandler;
}

/** The name of the day. */
export function EsmaWidget({ arabic, latin, meaning, current, total, onViewAll }: EsmaWidgetProps) {
  const { t } = useTranslation();
  const { of, tile, main, secondary, tertiary } = useWidgetColors();
  const accent = of(system.systemPurple);
  return (
    <WidgetCard style={styles.card}>
      <View style={[styles.badge, { backgroundColor: tile }]}>
        <SparkleIcon size={16} color={accent} />
        <Text role="heading" style={[styles.title, { color: accent }]}>
          {t('dailyContent.esmaOfDay')}
        </Text>
      </View>
      <View style={[styles.tile, { backgroundColor: tile }]}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.arabic, { color: main }]}>
          {arabic}
        </Text>
      </View>
      <Text style={[styles.latin, { color: accent }]}>{latin}</Text>
      <Text style={[styles.meaning, { color: secondary }]}>{`"${meaning}"`}</Text>
      <WidgetFooter style={styles.footer}>
        <Text style={[styles.place, { color: tertiary }]}>{t.digits(`${current}/${total}`)}</Text>
        <WidgetButton text={`${t('common.viewAll')} ›`} label={t('duaAccessibility.viewAllEsma')} color={accent} onPress={onViewAll} style={undefined} />
      </WidgetFooter>
    </WidgetCard>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center' },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 7, paddingHorizontal: 14, borderRadius: 18, marginBottom: 20 },
  title: { fontSize: 11, fontWeight: '700', letterSpacing: 1.5 },
  // A long name widens its tile.
  tile: { minWidth: 100, height: 100, paddingHorizontal: 12, borderRadius: 26, alignItems: 'center', justifyContent: 'center', marginBottom: 16 },
  arabic: { fontFamily: 'RedovIvuraVivu', fontSize: 36, writingDirection: 'rtl' },
  latin: { fontSize: 24, fontWeight: '300', textAlign: 'center', marginBottom: 6 },
  meaning: { fontSize: 14, textAlign: 'center', marginBottom: 16 },
  footer: { alignSelf: 'stretch', marginTop: 20, paddingTop: 16 },
  place: { fontSize: 13 },
});
