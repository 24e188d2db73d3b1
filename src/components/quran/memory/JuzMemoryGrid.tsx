// No screen leads here: see "On no screen" in docs/lookup.md.
import type { ReactElement } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { PAGES_IN_ROW } from '@/components/quran/libraryRows';
import { cellSizeOf } from '@/components/quran/PageRow';
import { useScreenSize } from '@/platform/screenSize';
import type { ColorScheme } from '@/theme/tokens';
import { JUZ_COUNT } from '@/utils/verseIndex';
import { JuzMemoryTile } from './JuzMemoryTile';
import type { JuzMemoryEntry } from './types';

interface JuzMemoryGridProps {
  /** By juz number. */
  juzMemory: Readonly<Record<number, JuzMemoryEntry>>;
  scheme: ColorScheme;
  onJuzPress?: (juz: number) => void;
  onJuzLongPress?: (juz: number) => void;
  ListHeaderComponent?: ReactElement;
  juzLabel: string;
}

const JUZS = Array.from({ length: JUZ_COUNT }, (_, index) => index + 1);

export function JuzMemoryGrid({ juzMemory, scheme, onJuzPress, onJuzLongPress, ListHeaderComponent, juzLabel }: JuzMemoryGridProps) {
  const cellSize = cellSizeOf(useScreenSize().width);
  return (
    <FlatList
      data={JUZS}
      numColumns={PAGES_IN_ROW}
      keyExtractor={(juz) => `juz-${juz}`}
      renderItem={({ item }) => (
        <JuzMemoryTile
          juzNumber={item}
          entry={juzMemory[item]}
          scheme={scheme}
          cellSize={cellSize}
          onPress={onJuzPress}
          onLongPress={onJuzLongPress}
          juzLabel={juzLabel}
        />
      )}
      columnWrapperStyle={styles.row}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: 100 }}
      ListHeaderComponent={ListHeaderComponent}
    />
  );
}

const styles = StyleSheet.create({ row: { gap: 8, paddingHorizontal: 16, marginBottom: 8 } });
