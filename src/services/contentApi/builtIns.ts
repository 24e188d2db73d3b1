import { surahName } from '@/constants/surahNames';
import type { Translate } from '@/i18n';
import type { LanguageCode } from '@/i18n/languages';
import { getSurahArabicName, isMedinan, SURAH_AYETS } from '@/utils/verseIndex';
import type { ContentSurah, DailyContentBundle } from './records';

/** Shown when there is neither a network nor anything kept of the day. */
export function builtInItems(t: Translate): DailyContentBundle {
  return {
    ayet: {
      id: 1,
      sure_id: 1,
      sure_adi: surahName(1, t.language),
      ayet_no: 1,
      arapca: 'بِسْمِ ٱللَّهِ ٱلرَّحْمَٰنِ ٱلرَّحِيمِ',
      meal: t('quran.besmeleTranslation'),
      cuz: 1,
      sayfa: 1,
    },
    hadis: {
      id: 1,
      text: t('dailyContent.fallbackHadithText'),
      source: { book: t('dailyContent.fallbackSource'), narrator: t('dailyContent.fallbackNarrator') },
    },
    dua: {
      id: 1,
      baslik: t('dailyContent.builtInDuaTitle'),
      kategori: t('dailyContent.builtInDuaCategory'),
      arapca: 'أَصْبَحْنَا وَأَصْبَحَ الْمُلْكُ لِلَّهِ وَالْحَمْدُ لِلَّهِ',
      okunusu: t('dailyContent.builtInDuaReading'),
      anlami: t('dailyContent.builtInDuaMeaning'),
    },
    esma: {
      id: 1,
      sira: 1,
      arapca: 'اللَّهُ',
      okunusu: t('dailyContent.builtInName'),
      anlami: t('dailyContent.builtInNameMeaning'),
      aciklama: t('dailyContent.builtInNameExplanation'),
    },
  };
}

/** What the app knows of a surah without the backend. */
export const builtInSurah = (surah: number, language: LanguageCode): ContentSurah => ({
  id: surah,
  adi_turkce: surahName(surah, language),
  adi_arapca: getSurahArabicName(surah),
  inis_yeri: isMedinan(surah) ? 'medine' : 'mekke',
  ayet_sayisi: SURAH_AYETS[surah]!,
  nuzul_sirasi: 0,
  anlam_tr: '',
});
