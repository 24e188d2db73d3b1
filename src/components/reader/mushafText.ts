import type { ContentVerse } from '@/services/contentApi';

/** Whether the basmala stands above a surah: the first has it as a verse of its own, the ninth has none. */
export const opensWithBesmele = (surah: number) => surah !== 1 && surah !== 9;

export interface MushafSurahGroup {
  surah: number;
  verses: ContentVerse[];
  /** The surah begins here. */
  isOpening: boolean;
  hasBesmele: boolean;
}

/** The verses of a page, a paragraph for each surah. */
export function groupBySurah(verses: readonly ContentVerse[]): MushafSurahGroup[] {
  const groups: MushafSurahGroup[] = [];
  for (const verse of verses) {
    const group = groups.at(-1);
    if (group?.surah === verse.sure_id) {
      group.verses.push(verse);
      continue;
    }
    const isOpening = verse.ayet_no === 1;
    groups.push({ surah: verse.sure_id, verses: [verse], isOpening, hasBesmele: isOpening && opensWithBesmele(verse.sure_id) });
  }
  return groups;
}

/** Whether a quarter of a hizb begins with the verse; of the first loaded one nobody knows. */
export function beginsQuarter(verse: ContentVerse, ayetler: readonly ContentVerse[]): boolean {
  const before = ayetler[ayetler.indexOf(verse) - 1];
  return before !== undefined && Boolean(verse.rub) && verse.rub !== before.rub;
}
