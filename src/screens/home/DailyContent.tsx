import { DailyContentCard } from '@/components/home/DailyContentCard';
import { useLanguage } from '@/contexts/LanguageContext';
import { useTranslation } from '@/i18n';
import { useDailyDua, useDailyEsma, useVaktinAyeti, useVaktinHadisi } from '@/services/contentApi';
import type { PrayerEntry } from '@/services/prayerTimes';
import { getMealFieldValue, useQuranStore } from '@/stores/quranStore';
import { stripHtmlTags } from '@/utils/htmlUtils';
import { shouldShowMeal } from '@/utils/rtl';
import { useHomeNavigation } from './useHomeNavigation';

/** What there is to read in the time of a prayer. */
export function DailyContent({ prayer }: { prayer: PrayerEntry }) {
  const { t } = useTranslation();
  const { navigate } = useHomeNavigation();
  const showsMeal = shouldShowMeal(useLanguage().language);
  const meal = useQuranStore(({ selectedMeal }) => selectedMeal);
  const { ayet } = useVaktinAyeti(prayer.key);
  const { hadis } = useVaktinHadisi(prayer.key);
  const { esma } = useDailyEsma();
  const { dua } = useDailyDua();
  if (!ayet || !hadis || !esma || !dua) return null;

  const { sure_id: surahId, ayet_no: verseNumber } = ayet;
  return (
    <DailyContentCard
      verse={{
        arabic: stripHtmlTags(ayet.arapca),
        translation: showsMeal ? getMealFieldValue(ayet, meal) : '',
        reference: `${ayet.sure_adi}, ${t('quran.ayet')} ${verseNumber}`,
        prayerContext: t('dailyContent.forPrayerTime', { prayerName: prayer.name }),
        surahId,
        verseNumber,
      }}
      hadith={{ text: hadis.text ?? '', narrator: hadis.source?.narrator ?? '', source: hadis.source?.book ?? '' }}
      esma={{
        arabic: stripHtmlTags(esma.arapca),
        latin: esma.okunusu ?? '',
        meaning: esma.anlami ?? '',
        current: esma.sira ?? 1,
        total: 99,
      }}
      dua={{
        category: dua.kategori ?? '',
        arabic: stripHtmlTags(dua.arapca),
        translation: showsMeal ? (dua.anlami ?? '') : '',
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
