import { DailyContentCard } from '@/components/home/DailyContentCard';
import { useLanguage } from '@/contexts/LanguageContext';
import { useTranslation } from '@/i18n';
import { useDailyDua, useDailyEsma, useVaktinAyeti, useVaktinHadisi } from '@/services/contentApi/dailyHooks';
import type { PrayerEntry } from '@/services/prayerTimes';
import { getMealFieldValue, useQuranStore } from '@/stores/quranStore';
import { stripHtmlTags } from '@/utils/htmlUtils';
import { shouldShowMeal, shouldShowOkunus } from '@/utils/rtl';
import { useHomeNavigation } from './useHomeNavigation';

/** Stand in until the day's own texts are there. */
const VERSE = {
  arabic: 'وَأَقِمِ الصَّلاةَ طَرَفَيِ النَّهَارِ وَزُلَفًا مِّنَ اللَّيْلِ',
  translation: 'Gündüzün iki tarafında ve gecenin yakın saatlerinde namaz kıl.',
  reference: 'Hud Suresi, 114',
};
const ESMA = { arabic: 'الرَّحْمَٰنُ', latin: 'Er-Rahman', meaning: 'Esirgeyen, çok merhametli', current: 1 };
const DUA = {
  category: 'Yatsı Duası',
  arabic: 'اللَّهُمَّ بِكَ أَمْسَيْنَا وَبِكَ أَصْبَحْنَا',
  translation: "Allah'ım! Senin sayende akşamladık, senin sayende sabahladık.",
};

/** What there is to read in the time of a prayer. */
export function DailyContent({ prayer }: { prayer: PrayerEntry | null }) {
  const { t } = useTranslation();
  const { navigate } = useHomeNavigation();
  const showsMeal = shouldShowMeal(useLanguage().language);
  const meal = useQuranStore(({ selectedMeal }) => selectedMeal);
  const key = prayer?.key ?? 'ogle';
  const { ayet } = useVaktinAyeti(key);
  const { hadis } = useVaktinHadisi(key);
  const { esma } = useDailyEsma();
  const { dua } = useDailyDua();

  const { sure_id: surahId, ayet_no: verseNumber } = ayet ?? {};
  const verseMeal = ayet ? getMealFieldValue(ayet, meal) : VERSE.translation;
  return (
    <DailyContentCard
      verse={{
        arabic: stripHtmlTags(ayet?.arapca) || VERSE.arabic,
        translation: showsMeal ? verseMeal : '',
        reference: ayet ? `${ayet.sure_adi}, ${t('quran.ayet')} ${verseNumber}` : VERSE.reference,
        prayerContext: prayer ? t('dailyContent.forPrayerTime', { prayerName: prayer.name }) : undefined,
        surahId,
        verseNumber,
      }}
      hadith={{
        text: hadis?.text || t('dailyContent.fallbackHadithText'),
        narrator: hadis?.source?.narrator || t('dailyContent.fallbackNarrator'),
        source: hadis?.source?.book || t('dailyContent.fallbackSource'),
      }}
      esma={{
        arabic: stripHtmlTags(esma?.arapca) || ESMA.arabic,
        latin: shouldShowOkunus(t.language) ? esma?.okunusu || ESMA.latin : '',
        meaning: esma?.anlami || ESMA.meaning,
        current: esma?.sira ?? ESMA.current,
        total: 99,
      }}
      dua={{
        category: dua?.kategori || DUA.category,
        arabic: stripHtmlTags(dua?.arapca) || DUA.arabic,
        translation: showsMeal ? dua?.anlami || DUA.translation : '',
      }}
      onDetail={(kind) => {
        if (kind !== 'verse' || !surahId) return;
        navigate('SurahDetail', { surah: { n: surahId }, scrollToVerse: verseNumber, initialReadingMode: 'verse' });
      }}
      onViewAllEsma={() => navigate('Esma')}
      onViewAllHadith={() => navigate('Hadiths')}
      onViewAllDua={() => navigate('Duas')}
    />
  );
}
