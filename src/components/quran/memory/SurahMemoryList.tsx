// No screen leads here: see "On no screen" in docs/lookup.md.
import type { ReactElement } from 'react';
import { FlatList } from 'react-native';
import type { ColorScheme } from '@/theme/tokens';
import { SurahMemoryRow } from './SurahMemoryRow';
import type { SurahMemoryEntry, SurahMemoryItem } from './types';

interface SurahMemoryListProps {
  surahs: readonly SurahMemoryItem[];
  /** By surah number. */
  surahMemory: Readonly<Record<number, SurahMemoryEntry>>;
  scheme: ColorScheme;
  onSurahPress?: (surah: number) => void;
  onSurahLongPress?: (surah: number) => void;
  ListHeaderComponent?: ReactElement;
  ayetLabel: string;
  completedLabel: string;
}

export function SurahMemoryList({ surahs, surahMemory, scheme, onSurahPress, onSurahLongPress, ListHeaderComponent, ...labels }: SurahMemoryListProps) {
  return (
    <FlatList
      data={surahs}
      keyExtractor={({ id }) => `surah-${id}`}
      renderItem={({ item: { id, name, nameArabic, totalVerses }, index }) => (
        <SurahMemoryRow
          surahId={id}
          surahName={name}
          surahNameArabic={nameArabic}
          totalVerses={totalVerses}
          entry={surahMemory[id]}
          scheme={scheme}
          isFirst={index === 0}
          isLast={index === surahs.length - 1}
          showSeparator={index < surahs.length - 1}
          onPress={onSurahPress}
          onLongPress={onSurahLongPress}
          {...labels}
        />
      )}
      initialNumToRender={20}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: 100 }}
      ListHeaderComponent={ListHeaderComponent}
    />
  );
}
