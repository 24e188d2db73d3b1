/*
 * Shows reading progress as a surah list, a juz grid or a page heatmap, with a segment control to
 * switch between them. Memory owns the mode and passes the same header to whichever view is
 * mounted. All progress is made up from constants, so switching changes the view and never the
 * data.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { JuzMemoryGrid, MemoryModeSegment, MemoryStatsHeader, PageMemoryHeatmap, SurahMemoryList } from '@/components/quran/memory';
import type { MemoryMode } from '@/components/quran/memory/types';
import { surahName } from '@/constants/surahNames';
import { useThemeMode } from '@/contexts/ThemeContext';
import { SURAH_AYETS, SURAH_COUNT } from '@/utils/verseIndex';

/**
 * Ids start at 1 while the array starts at 0, so the name and the verse count are looked up with
 * index + 1. The Arabic name is the same placeholder for each entry.
 */
const surahs = Array.from({ length: SURAH_COUNT }, (_, index) => ({
  id: index + 1,
  name: surahName(index + 1, 'tr'),
  nameArabic: 'سورة',
  totalVerses: SURAH_AYETS[index + 1]!,
}));
const pagesTo = (most: number) => Array.from({ length: most }, (_, index) => index + 1);
/**
 * Percentages are written out rounded, not calculated: 1 of 114 is 0.9 and becomes 1, 1 of 30
 * becomes 3, and 31 of 604 becomes 5. The 31 pages match the heatmap's set and the 21 + 10 pages
 * of the two juzs.
 */
const summary = {
  surah: { completed: 1, total: 114, percentage: 1 },
  juz: { completed: 1, total: 30, percentage: 3 },
  page: { read: 31, total: 604, percentage: 5 },
};

/** What was read, as three views that no screen shows yet. */
export function Memory() {
  const { colorScheme: scheme } = useThemeMode();
  const [mode, setMode] = useState<MemoryMode>('surah');
  // Passed as the list header, so that it belongs to the view below it. Changing the mode swaps
  // that view and mounts the header anew; the choice survives because it is kept in Memory.
  const head = (
    <View style={styles.head}>
      <View style={styles.segment}>
        <MemoryModeSegment activeMode={mode} onModeChange={setMode} scheme={scheme} surahLabel="Sure" juzLabel="Cüz" pageLabel="Sayfa" />
      </View>
      <MemoryStatsHeader mode={mode} summary={summary} scheme={scheme} completedLabel="Tamamlanan" inProgressLabel="Kalan" overallLabel="Toplam" />
    </View>
  );
  // Keyed by surah number: the first is complete at verse 7, the second is under way at 120, and
  // the rest have no entry.
  const memory = { 1: { highestVerse: 7, isCompleted: true }, 2: { highestVerse: 120, isCompleted: false } };
  // The second juz leaves out totalPages and isCompleted, which shows the grid with partial data.
  const juzs = { 1: { readPages: pagesTo(21), totalPages: 21, isCompleted: true }, 2: { readPages: pagesTo(10) } };
  return (
    <View style={styles.frame}>
      {mode === 'surah' && (
        <SurahMemoryList surahs={surahs} surahMemory={memory} scheme={scheme} ListHeaderComponent={head} ayetLabel="ayet" completedLabel="tamamlandı" />
      )}
      {mode === 'juz' && <JuzMemoryGrid juzMemory={juzs} scheme={scheme} ListHeaderComponent={head} juzLabel="Cüz" />}
      {mode === 'page' && (
        <PageMemoryHeatmap readPages={new Set(pagesTo(31))} scheme={scheme} ListHeaderComponent={head} juzLabel="Cüz" pageLabel="Sayfa" />
      )}
    </View>
  );
}

/**
 * The fixed height gives the views a bounded area, so that it does not depend on the length of
 * their content.
 */
const styles = StyleSheet.create({
  frame: { height: 700 },
  head: { gap: 12, paddingVertical: 12 },
  segment: { paddingHorizontal: 16 },
});
