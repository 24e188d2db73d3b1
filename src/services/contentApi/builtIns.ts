import { surahName } from '@/constants/surahNames';
import type { Translate } from '@/i18n';
import type { DailyContentBundle } from './records';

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
