import { StyleSheet, Text, View } from 'react-native';
import { BottomSheet, SheetFlatList } from '@/components/common/BottomSheet';
import type { TasbihDailyStats } from '@/contexts/TasbihContext';
import { type Translate, useTranslation } from '@/i18n';
import type { ResolvedColors } from '@/theme/tokens';
import { getMonthInDate } from '@/utils/calendarNames';
import { minutesAndSeconds } from '@/utils/minutesAndSeconds';
import { joinFacts } from '@/utils/rtl';
import { PHRASES } from './phrases';

interface HistorySheetProps {
  visible: boolean;
  onClose: () => void;
  history: TasbihDailyStats[];
  colors: ResolvedColors;
}

/** "5 March" */
function dateText(date: string, t: Translate): string {
  const [, month = 1, day = 1] = date.split('-').map(Number);
  return t('dates.day', { day, month: getMonthInDate(month - 1, t) });
}

export function HistorySheet({ visible, onClose, history, colors: c }: HistorySheetProps) {
  const { t } = useTranslation();
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('tasbih.history')} snapPoints={['70%']} closesOnBackdrop={false}>
      <SheetFlatList
        data={history}
        keyExtractor={({ date }: TasbihDailyStats) => date}
        contentContainerStyle={styles.list}
        ListEmptyComponent={<Text style={[styles.empty, { color: c.labelSecondary }]}>{t('tasbih.noHistory')}</Text>}
        renderItem={({ item }: { item: TasbihDailyStats }) => {
          const time = minutesAndSeconds(item.timeSpentSeconds);
          return (
            <View
              accessible
              aria-label={t('tasbih.historyA11y', { date: dateText(item.date, t), count: item.totalCount, rounds: item.rounds, time })}
              style={[styles.day, { backgroundColor: c.fillTertiary }]}
            >
              <View style={styles.row}>
                <Text style={[styles.date, { color: c.label }]}>{dateText(item.date, t)}</Text>
                <Text style={[styles.numbers, { color: c.labelSecondary }]}>{t.digits(time)}</Text>
              </View>
              <View style={styles.row}>
                <Text style={[styles.numbers, { color: c.label }]}>
                  {t('tasbih.total')}: {t.digits(item.totalCount)}
                </Text>
                <Text style={[styles.numbers, { color: c.label }]}>
                  {t('tasbih.round')}: {t.digits(item.rounds)}
                </Text>
              </View>
              <Text style={[styles.phrases, { color: c.labelSecondary }]}>
                {joinFacts(PHRASES.map(({ key, name }) => `${t(name)}: ${t.digits(item.zikirs[key])}`))}
              </Text>
            </View>
          );
        }}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 10 },
  empty: { textAlign: 'center', paddingVertical: 40, fontSize: 15 },
  day: { borderRadius: 14, padding: 14, gap: 6 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  date: { fontSize: 16, fontWeight: '600' },
  numbers: { fontSize: 14, fontVariant: ['tabular-nums'] },
  phrases: { fontSize: 12, lineHeight: 17 },
});
