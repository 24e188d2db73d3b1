import { getGlobalVerseNumber, SURAH_COUNT } from '@/utils/verseIndex';
import { MEAL_NARRATORS, RECITERS } from './reciters';

export { getGlobalVerseNumber };
export * from './reciters';

export function buildAudioUrl(reciterId: string, surah: number, verse: number): string {
  const { baseUrl } = RECITERS.find(({ id }) => id === reciterId) ?? RECITERS[0];
  return `${baseUrl}/${getGlobalVerseNumber(surah, verse)}.mp3`;
}

/** Null where there is no such recording. */
export function buildMealSurahUrl(narratorId: string, surah: number): string | null {
  if (surah < 1 || surah > SURAH_COUNT) return null;
  const narrator = MEAL_NARRATORS.find(({ id }) => id === narratorId);
  return narrator?.surahUrlPattern?.replace('{surah_id}', String(surah)) ?? null;
}
