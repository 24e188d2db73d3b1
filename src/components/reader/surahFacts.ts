import type { Translate } from '@/i18n';
import type { ContentSurah, ContentVerse } from '@/services/contentApi';
import { joinFacts } from '@/utils/rtl';
import type { HeaderMeta, NextSurahInfo, SurahInfo } from './types';

/** The juz of the verses, or the first and the last one, which never stand on two lines. */
function juzRangeOf(verses: readonly ContentVerse[]): string {
  const [first, last] = [verses[0]?.cuz, verses.at(-1)?.cuz];
  if (!first || !last) return '';
  return first === last ? `${first}` : `${first}-\u2060${last}`;
}

const nameOf = ({ adi_turkce, latin }: ContentSurah) => adi_turkce || latin || '';

export const toSurahInfo = (surah: ContentSurah, verses: readonly ContentVerse[]): SurahInfo => ({
  name: nameOf(surah),
  nameAr: surah.adi_arapca || '',
  meaning: surah.anlam_tr || '',
  verseCount: surah.ayet_sayisi || verses.length,
  origin: surah.inis_yeri || '',
  nuzulOrder: surah.nuzul_sirasi || 0,
  juzRange: juzRangeOf(verses),
  summary: '',
  theme: '',
});

export const toNextSurahInfo = (number: number, surah: ContentSurah, verses: readonly ContentVerse[]): NextSurahInfo => ({
  number,
  nameEn: nameOf(surah),
  nameAr: surah.adi_arapca || '',
  verseCount: surah.ayet_sayisi || verses.length,
  origin: surah.inis_yeri || '',
  juzRange: juzRangeOf(verses),
});

export function headerMetaOf(verses: readonly ContentVerse[]): HeaderMeta {
  const names = [...new Set(verses.map(({ sure_adi }) => sure_adi).filter(Boolean))];
  return {
    totalAyets: verses.length,
    surahNames: names.length > 2 ? `${names[0]} — ${names.at(-1)}` : names.join(' · '),
  };
}

/** The backend names the places of revelation by a key. */
export function placeOfRevelation(origin: string, t: Translate): string {
  if (origin === 'mekke' || origin === 'medine') return t(`quran.${origin}`);
  return origin;
}

/** The line below the reader's title. */
export function factsOfSurah({ meaning, origin, verseCount, nuzulOrder, juzRange }: SurahInfo, t: Translate): string {
  return joinFacts([
    meaning && `"${meaning}"`,
    placeOfRevelation(origin, t),
    t('quran.verseCount', { count: verseCount }),
    nuzulOrder > 0 && `${t('reader.revelationOrder')} ${t.digits(nuzulOrder)}`,
    juzRange && `${t('quran.cuz')}\u00A0${t.digits(juzRange)}`,
  ]);
}

/** Nothing before the verses are there. */
export const factsOfVerses = ({ surahNames, totalAyets }: HeaderMeta, t: Translate): string =>
  joinFacts([surahNames, totalAyets > 0 && t('quran.verseCount', { count: totalAyets })]);
