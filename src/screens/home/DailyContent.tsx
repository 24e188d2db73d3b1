import type { DailyContentRecords } from '@/components/home/dailyContent/texts';
import { DailyContentCard } from '@/components/home/DailyContentCard';
import { useLanguage } from '@/contexts/LanguageContext';
import { useTranslation } from '@/i18n';
import { useDailyDua, useDailyEsma, useVaktinAyeti, useVaktinHadisi } from '@/services/contentApi/dailyHooks';
import type { PrayerEntry } from '@/services/prayerTimes';
import { getMealFieldValue, useQuranStore } from '@/stores/quranStore';
import { stripHtmlTags } from '@/utils/htmlUtils';
import { withCommas } from '@/utils/lettering';
import { isTrackedPrayer } from '@/utils/prayerNames';
import { shouldShowMeal, shouldShowOkunus } from '@/utils/rtl';
import { useHomeNavigation } from './useHomeNavigation';

const VERSE = { arabic: 'وَأَقِمِ الصَّلاةَ طَرَفَيِ النَّهَارِ وَزُلَفًا مِّنَ اللَّيْلِ', surahId: 11, verseNumber: 114 };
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

  // Until the day's own texts are there others stand in, each as a whole: a name never gets the meaning of another.
  const verse: DailyContentRecords['verse'] = ayet?.arapca
    ? {
        arabic: stripHtmlTags(ayet.arapca),
        translation: getMealFieldValue(ayet, meal),
        reference: withCommas([ayet.sure_adi, `${t('quran.ayet')} ${t.digits(ayet.ayet_no ?? '')}`], t.language),
        surahId: ayet.sure_id,
        verseNumber: ayet.ayet_no,
      }
    : { ...VERSE, translation: t('dailyContent.fallbackVerse'), reference: t('dailyContent.fallbackVerseSource') };
  const hadith = hadis?.text
    ? { text: hadis.text, narrator: hadis.source?.narrator ?? '', source: hadis.source?.book ?? '' }
    : { text: t('dailyContent.fallbackHadithText'), narrator: t('dailyContent.fallbackNarrator'), source: t('dailyContent.fallbackSource') };
  const name = esma?.arapca && esma.sira
    ? { arabic: stripHtmlTags(esma.arapca), latin: esma.okunusu ?? '', meaning: esma.anlami ?? '', current: esma.sira }
    : { arabic: ESMA, latin: t('dailyContent.fallbackEsma'), meaning: t('dailyContent.fallbackEsmaMeaning'), current: 1 };
  const plea = dua?.arapca
    ? { category: dua.kategori ?? '', arabic: stripHtmlTags(dua.arapca), translation: dua.anlami ?? '' }
    : { category: t('dailyContent.fallbackDuaCategory'), arabic: DUA, translation: t('dailyContent.fallbackDuaMeaning') };
  return (
    <DailyContentCard
      verse={{
        ...verse,
        translation: showsMeal ? verse.translation : '',
        // The verse from sunrise to noon belongs to no prayer.
        prayerContext: prayer && isTrackedPrayer(prayer.key) ? t('dailyContent.forPrayerTime', { prayerName: prayer.name }) : undefined,
      }}
      hadith={hadith}
      esma={{ ...name, latin: shouldShowOkunus(t.language) ? name.latin : '', total: 99 }}
      dua={{ ...plea, translation: showsMeal ? plea.translation : '' }}
      onDetail={(kind) => {
        if (kind !== 'verse' || !verse.surahId) return;
        navigate('SurahDetail', { surah: { n: verse.surahId }, scrollToVerse: verse.verseNumber, initialReadingMode: 'verse' });
      }}
      onViewAllEsma={() => navigate('Esma')}
      onViewAllHadith={() => navigate('Hadiths')}
      onViewAllDua={() => navigate('Duas')}
    />
  );
}
