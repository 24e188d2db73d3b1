// No screen leads here: see "On no screen" in docs/lookup.md.
import { StyleSheet, Text, View } from 'react-native';
import { CopyIcon } from '@/components/icons/actions';
import { HeartIcon } from '@/components/icons/signs';
import { DuaIcon } from '@/components/icons/worship';
import { useTranslation } from '@/i18n';
import { tint } from '@/theme/tokens';
import { ArabicBox, type PressHandler, Translation, useWidgetColors, WidgetButton, WidgetCard, WidgetHeader } from './contentWidget';

interface DuaWidgetProps {
  category: string;
  arabic: string;
  translation?: string;
  onCopy?: PressHandler;
  onFavorite?: PressHandler;
}

/** The dua of the day. */
export function DuaWidget({ category, arabic, translation, onCopy, onFavorite }: DuaWidgetProps) {
  const { t } = useTranslation();
  const { of, tile, secondary } = useWidgetColors();
  const accent = of(tint.tintPrimary);
  const action = [styles.action, { backgroundColor: tile }];
  const icon = { size: 16, strokeWidth: 1.5, color: secondary };
  return (
    <WidgetCard>
      <WidgetHeader icon={<DuaIcon size={22} color={accent} />} title={t('dailyContent.duaOfDay')} color={accent} />
      <View style={[styles.badge, { backgroundColor: tile }]}>
        <Text style={[styles.category, { color: accent }]}>{category}</Text>
      </View>
      <ArabicBox style={styles.arabic}>{arabic}</ArabicBox>
      <Translation style={styles.translation}>{translation}</Translation>
      <View style={styles.actions}>
        <WidgetButton text={t('common.copy')} label={t('duaAccessibility.copyDua')} color={secondary} before={<CopyIcon {...icon} />} onPress={onCopy} style={action} />
        <WidgetButton text={t('common.save')} label={t('duaAccessibility.saveDua')} color={secondary} before={<HeartIcon {...icon} />} onPress={onFavorite} style={action} />
      </View>
    </WidgetCard>
  );
}

const styles = StyleSheet.create({
  badge: { alignSelf: 'flex-start', paddingVertical: 5, paddingHorizontal: 12, borderRadius: 10, marginBottom: 14 },
  category: { fontSize: 12, fontWeight: '600' },
  arabic: { fontSize: 20, lineHeight: 34 },
  translation: { marginBottom: 18 },
  actions: { flexDirection: 'row', gap: 8 },
  action: { flex: 1, borderRadius: 12 },
});
