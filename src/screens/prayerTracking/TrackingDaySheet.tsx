import { StyleSheet, Text, View } from 'react-native';
import { BottomSheet, SheetScrollView } from '@/components/common/BottomSheet';
import type { Colors } from '@/components/worshipTracking/looks';
import { useTranslation } from '@/i18n';
import { type PrayerDayRecord, TRACKED_PRAYERS } from '@/services/prayerTrackingRecord';
import { countMarked } from '@/utils/prayerTracking';
import { dateText } from './dayTexts';
import { StatusIcon } from './TrackingTodayCard';

interface TrackingDaySheetProps {
  record: PrayerDayRecord | undefined;
  onClose: () => void;
  colors: Colors;
}

export function TrackingDaySheet({ record, onClose, colors: c }: TrackingDaySheetProps) {
  const { t } = useTranslation();
  const count = countMarked(record?.prayers);
  return (
    <BottomSheet visible={record !== undefined} onClose={onClose} title={record ? dateText(record.date, t) : ''}>
      <SheetScrollView contentContainerStyle={styles.content}>
        <Text style={[styles.count, { color: c.labelSecondary }]}>
          {t.digits(`${count}/${TRACKED_PRAYERS.length}`)} {t('prayerTracking.prayerCount')}
        </Text>
        {TRACKED_PRAYERS.map((key) => {
          const isMarked = record?.prayers[key] === true;
          return (
            <View key={key} accessible style={styles.row}>
              <StatusIcon status={isMarked ? 'completed' : 'missed'} colors={c} />
              <Text style={[styles.name, { color: c.label }]}>{t(`prayers.${key}`)}</Text>
              <Text style={{ color: isMarked ? c.systemGreenAccessible : c.systemRed }}>
                {t(isMarked ? 'prayerTracking.completed' : 'prayerTracking.missed')}
              </Text>
            </View>
          );
        })}
      </SheetScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20 },
  count: { textAlign: 'center', marginBottom: 8, fontSize: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  name: { flex: 1, fontSize: 16 },
});
