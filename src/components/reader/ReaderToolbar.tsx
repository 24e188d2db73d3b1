import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { backgrounds, labels, resolve, separatorsFills } from '@/theme/tokens';
import type { Scheme } from './types';

interface ReaderToolbarProps {
  scheme: Scheme;
  currentPage: number;
  totalPages: number;
}

/** Names the page of the printed mushaf on which the verses begin. */
export const ReaderToolbar = memo(function ReaderToolbar({ scheme, currentPage, totalPages }: ReaderToolbarProps) {
  return (
    <View
      style={[
        styles.bar,
        { borderTopColor: resolve(separatorsFills.separator, scheme), backgroundColor: resolve(backgrounds.backgroundGroupedSecondary, scheme) },
      ]}
    >
      <Text style={[styles.counter, { color: resolve(labels.labelSecondary, scheme) }]}>
        {currentPage}/{totalPages}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { pointerEvents: 'none', alignItems: 'center', paddingVertical: 4, borderTopWidth: StyleSheet.hairlineWidth },
  counter: { fontSize: 12, lineHeight: 16, fontVariant: ['tabular-nums'] },
});
