import { StyleSheet, Text, View } from 'react-native';
import { BottomSheet, SheetScrollView } from '@/components/common/BottomSheet';
import { CheckIcon, CloseIcon } from '@/components/icons/Icons';
import type { Colors } from '@/components/worshipTracking/looks';
import { useTranslation } from '@/i18n';
import { type PrayerDayRecord, TRACKED_PRAYERS } from '@/services/prayerTrackingRecord';
import { dateText } from './dayTexts';

interface TrackingDaySheetProps {
  record: PrayerDayRecord | undefined;
  onClose: () => void;
  colors: Colors;
}

export function TrackingDaySheet({ record, onClose, colors: c }: TrackingDaySheetProps) {
  const { t } = useTranslation();
  const count = TRACKED_PRAYERS.filter((key) => record?.prayers[key]).length;
  return (
    <BottomSheet visible={record !== undefined} onClose={onClose} title={record ? dateText(record.date) : ''}>
      <SheetScrollView contentContainerStyle={styles.content}>
        <Text style={[styles.count, { color: c.labelSecondary }]}>
          {count}/{TRACKED_PRAYERS.length} {t('prayerTracking.prayerCount')}
        </Text>
        {TRACKED_PRAYERS.map((key) => {
          const isMarked = record?.prayers[key] === true;
          return (
            <View key={key} accessible style={styles.row}>
              <View style={[styles.icon, { backgroundColor: isMarked ? c.greenSubtle : c.redSubtle }]}>
                {isMarked ? <CheckIcon size={16} strokeWidth={2.5} color={c.systemGreen} /> : <CloseIcon size={14} strokeWidth={2.5} color={c.systemRed} />}
              </View>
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
  icon: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, fontSize: 16 },
});
