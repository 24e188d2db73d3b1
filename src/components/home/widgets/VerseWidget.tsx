// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import { ShareIcon } from '@/components/icons/actions';
import { QuranIcon } from '@/components/icons/tabs';
import { useTranslation } from '@/i18n';
import { tint } from '@/theme/tokens';
import { ArabicBox, type PressHandler, Translation, useWidgetColors, WidgetButton, WidgetCard, WidgetFooter, WidgetHeader } from './contentWidget';

interface VerseWidgetProps {
  arabic: string;
  translation?: string;
  reference: string;
  onShare?: PressHandler;
  onDetail?: PressHandler;
}

/** The verse for the prayer time. */
export function VerseWidget({ arabic, translation, reference, onShare, onDetail }: VerseWidgetProps) {
  const { t } = useTranslation();
  const { of, rule, secondary, tertiary } = useWidgetColors();
  const accent = of(tint.tintPrimary);
  return (
    <WidgetCard>
      <WidgetHeader icon={<QuranIcon size={20} color={accent} />} title={t('dailyContent.verseOfPrayer')} color={accent} />
      <ArabicBox style={styles.arabic}>{arabic}</ArabicBox>
      <Translation>{translation}</Translation>
      <WidgetFooter>
        <Text style={[styles.reference, { color: tertiary }]}>{reference}</Text>
        <View style={styles.buttons}>
          <WidgetButton
            text={t('common.share')}
            color={secondary}
            before={<ShareIcon size={14} color={secondary} />}
            onPress={onShare}
            style={[styles.pill, styles.outline, { borderColor: rule }]}
          />
          <WidgetButton
            text={t('common.detail')}
            color="#FFFFFF"
            after={<DirectionalChevron size={14} color="#FFFFFF" strokeWidth={2.5} />}
            onPress={onDetail}
            style={[styles.pill, styles.filled, { backgroundColor: accent }]}
            textStyle={styles.bold}
          />
        </View>
      </WidgetFooter>
    </WidgetCard>
  );
}

const styles = StyleSheet.create({
  arabic: { fontFamily: 'RedovIvuraVivu', fontSize: 22, lineHeight: 37 },
  reference: { fontSize: 13 },
  buttons: { flexDirection: 'row', gap: 10 },
  pill: { borderRadius: 22 },
  outline: { paddingHorizontal: 14, borderWidth: 1 },
  filled: { gap: 4, paddingHorizontal: 16 },
  bold: { fontWeight: '600' },
});
