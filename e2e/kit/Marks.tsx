/*
 * Drives the bookmark and progress stores from a few rows and prints what they hold, with test ids
 * for reading the results. Text updates through store subscriptions, while the handlers call the
 * actions through getState. The timing row first fills the progress store and then measures how
 * long the library's queries take.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { type EntryContext, useProgressStore } from '@/stores/progressStore';
import { JUZ_COUNT, PAGE_COUNT, SURAH_AYETS, SURAH_COUNT } from '@/utils/verseIndex';

/**
 * Counts from 1, as surahs, pages and juzs do: numbersTo(3) gives 1, 2, 3.
 */
const numbersTo = (most: number) => Array.from({ length: most }, (_, index) => index + 1);

/**
 * Records odd verses up to 60 as separate one-verse readings, which leaves gaps between them. A
 * surah of 7 verses gets 1, 3, 5 and 7; one of 286 stops at 59, so there are at most 30 calls per
 * surah.
 */
function readEverySecondVerse(context: EntryContext) {
  const { updateHighWater } = useProgressStore.getState();
  for (const surah of numbersTo(SURAH_COUNT)) {
    for (let verse = 1; verse <= Math.min(SURAH_AYETS[surah]!, 60); verse += 2) updateHighWater(surah, verse, 0, context, verse);
  }
}

/** What the library asks for after each change: the states of all pages and the percentages of all surahs and juzs. */
function timeLibrary(): number {
  const { updateHighWater, getPageStatus, getSurahPercent, getJuzPercent } = useProgressStore.getState();
  // Each of the 101 runs first records a new verse of surah 2, from 101 to 201, in all three
  // contexts. The clock starts after that, so the writes are not counted but every measured pass
  // follows a change.
  const times = numbersTo(101).map((run) => {
    for (const context of ['surah', 'juz', 'page'] as const) updateHighWater(2, 100 + run, 0, context, 100 + run);
    const begin = performance.now();
    numbersTo(PAGE_COUNT).forEach(getPageStatus);
    numbersTo(SURAH_COUNT).forEach(getSurahPercent);
    numbersTo(JUZ_COUNT).forEach(getJuzPercent);
    return performance.now() - begin;
  });
  // The clock of a browser is coarse: a mean tells more than a median.
  return times.reduce((sum, time) => sum + time) / times.length;
}

/** The stores behind the reader and the library. */
export function Marks() {
  const bookmarks = useBookmarkStore((state) => state.bookmarks);
  // Selects the surah context alone, so the keys printed below leave out what was recorded for juz
  // and page.
  const marks = useProgressStore((state) => state.highWater.surah);
  const [time, setTime] = useState<number>();
  const mark = (verseNumber: number) =>
    useBookmarkStore.getState().toggleBookmark({ surahNumber: 2, verseNumber, surahName: 'Bakara', arabicText: '' });
  // All contexts are filled before timing, so the queries meet many entries. The work is
  // synchronous and holds up the interface until the mean, in milliseconds, is set.
  const measure = () => {
    for (const context of ['surah', 'juz', 'page'] as const) readEverySecondVerse(context);
    setTime(timeLibrary());
  };
  // A plain function that returns an element, not a component defined during render, which would
  // remount its rows each time.
  const row = (title: string, onPress: () => void) => <SettingRow title={title} drillDown={{ onPress }} />;
  return (
    <>
      <InsetGroupedSection>
        {row('mark 2:255', () => mark(255))}
        {row('mark 2:286', () => mark(286))}
        {row('read Al-Fatiha', () => useProgressStore.getState().confirmRead(1, 7, 'surah', 1))}
        {row('time the library', measure)}
      </InsetGroupedSection>
      <Text testID="marked">{bookmarks.map(({ verseNumber }) => verseNumber).join(' ')}</Text>
      <Text testID="read">{Object.keys(marks).join(' ')}</Text>
      <Text testID="time">{time}</Text>
    </>
  );
}
