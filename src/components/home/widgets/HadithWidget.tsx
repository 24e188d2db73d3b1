// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { ScrollIcon } from '@/components/icons/reading';
import { HeartIcon } from '@/components/icons/signs';
import { useTranslation } from '@/i18n';
import { tint } from '@/theme/tokens';
import { type PressHandler, useWidgetColors, WidgetButton, WidgetCard, WidgetFooter, WidgetHeader } from './contentWidget';

interface HadithWidgetProps {
  text: string;
  narrator: string;
  source: string;
  onShare?: PressHandler;
  onSave?: PressHandler;
}

/** The hadith for the prayer time. */
export function HadithWidget({ text, narrator, source, onShare, onSave }: HadithWidgetProps) {
  const { t } = useTranslation();
  const { of, tile, main, secondary, tertiary } = useWidgetColors();
  const accent = of(tint.tintSecondary);
  const pill = [styles.pill, { backgroundColor: tile }];
  return (
    <WidgetCard>
      <WidgetHeader icon={<ScrollIcon size={22} color={accent} />} title={t('dailyContent.hadithOfPrayer')} color={accent} />
      <View style={styles.box}>
        <Text aria-hidden style={[styles.mark, styles.opening, { color: tertiary }]}>{'"'}</Text>
        <Text style={[styles.text, { color: main }]}>{text}</Text>
        <Text aria-hidden style={[styles.mark, styles.closing, { color: tertiary }]}>{'"'}</Text>
      </View>
      <WidgetFooter style={styles.footer}>
        <View style={styles.origin}>
          <Text style={[styles.narrator, { color: accent }]}>{narrator}</Text>
          <Text style={[styles.source, { color: tertiary }]}>{source}</Text>
        </View>
        <View style={styles.buttons}>
          <WidgetButton text={t('common.share')} label={t('duaAccessibility.shareHadith')} color={secondary} onPress={onShare} style={pill} textStyle={styles.small} />
          <WidgetButton
            text={t('common.save')}
            label={t('duaAccessibility.saveHadith')}
            color={accent}
            before={<HeartIcon size={14} color={accent} />}
            onPress={onSave}
            style={pill}
            textStyle={styles.small}
          />
        </View>
      </WidgetFooter>
    </WidgetCard>
  );
}

const styles = StyleSheet.create({
  box: { padding: 18, marginBottom: 14 },
  text: { fontSize: 16, lineHeight: 26, textAlign: 'center' },
  mark: { position: 'absolute', fontSize: 28, fontFamily: 'Georgia' },
  opening: { top: -5, start: 8 },
  closing: { bottom: -14, end: 8 },
  footer: { alignItems: 'flex-end' },
  origin: { flexShrink: 1, gap: 2 },
  narrator: { fontSize: 14, fontWeight: '600' },
  source: { fontSize: 12 },
  buttons: { flexDirection: 'row', gap: 8 },
  pill: { gap: 4, paddingHorizontal: 14, borderRadius: 18 },
  small: { fontSize: 12 },
});
