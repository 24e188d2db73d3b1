import { DailyContentCard } from '@/components/home/DailyContentCard';
import { useLanguage } from '@/contexts/LanguageContext';
import { useTranslation } from '@/i18n';
import { useDailyDua, useDailyEsma, useVaktinAyeti, useVaktinHadisi } from '@/services/contentApi/dailyHooks';
import type { PrayerEntry } from '@/services/prayerTimes';
import { getMealFieldValue, useQuranStore } from '@/stores/quranStore';
import { stripHtmlTags } from '@/utils/htmlUtils';
import { withCommas } from '@/utils/lettering';
import { shouldShowMeal, shouldShowOkunus } from '@/utils/rtl';
import { useHomeNavigation } from './useHomeNavigation';

/** Stand in until the day's own texts are there. */
const VERSE = 'وَأَقِمِ الصَّلاةَ طَرَفَيِ النَّهَارِ وَزُلَفًا مِّنَ اللَّيْلِ';
const ESMA = 'الرَّحْمَٰنُ';
const DUA = 'اللَّهُمَّ بِكَ أَمْسَيْنَا وَبِكَ أَصْبَحْنَا';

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
  const verseMeal = ayet ? getMealFieldValue(ayet, meal) : t('dailyContent.fallbackVerse');
  return (
    <DailyContentCard
      verse={{
        arabic: stripHtmlTags(ayet?.arapca) || VERSE,
        translation: showsMeal ? verseMeal : '',
        reference: ayet ? withCommas([ayet.sure_adi, `${t('quran.ayet')} ${t.digits(verseNumber ?? '')}`], t.language) : t('dailyContent.fallbackVerseSource'),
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
        arabic: stripHtmlTags(esma?.arapca) || ESMA,
        latin: shouldShowOkunus(t.language) ? esma?.okunusu || t('dailyContent.fallbackEsma') : '',
        meaning: esma?.anlami || t('dailyContent.fallbackEsmaMeaning'),
        current: esma?.sira ?? 1,
        total: 99,
      }}
      dua={{
        category: dua?.kategori || t('dailyContent.fallbackDuaCategory'),
        arabic: stripHtmlTags(dua?.arapca) || DUA,
        translation: showsMeal ? dua?.anlami || t('dailyContent.fallbackDuaMeaning') : '',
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
