import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { getLabel } from './hizbRub';

interface HizbRubDividerProps {
  hizb: number;
  rub: number;
  isLight: boolean;
}

export const HizbRubDivider = memo(function HizbRubDivider({ hizb, rub, isLight }: HizbRubDividerProps) {
  const { t } = useTranslation();
  const teal = isLight ? '#00695C' : '#009688';
  const line = <View style={[styles.line, { backgroundColor: `${teal}40` }]} />;
  return (
    <View style={styles.row}>
      {line}
      <View style={[styles.badge, { backgroundColor: `${teal}14`, borderColor: `${teal}40` }]}>
        {/* No capitals by style: a Turkish phone would write "HİZB". */}
        <Text style={[styles.text, { color: teal }]}>{getLabel(hizb, rub, t).replace('Hizb', 'HIZB')}</Text>
      </View>
      {line}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginHorizontal: 16, marginVertical: 10 },
  line: { flex: 1, height: 1 },
  badge: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 10, borderWidth: 1 },
  text: { fontSize: 11, lineHeight: 15, fontWeight: '600', letterSpacing: 1.5 },
});
