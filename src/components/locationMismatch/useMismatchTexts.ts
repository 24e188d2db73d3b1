import { useLanguage } from '@/contexts/LanguageContext';
import { useTranslation } from '@/i18n';

/** Turkish has texts of its own here; the other languages do with fewer, which they share with other screens. */
export function useMismatchTexts() {
  const { t } = useTranslation();
  const { language } = useLanguage();
  if (language === 'tr') {
    return {
      title: 'Farklı bir konumdasın',
      subtitle: 'GPS konumun ile seçili konumun farklı',
      youAreHere: 'Şu an buradasın',
      chosenPlace: 'Seçili konumun',
      todaysTimes: 'BUGÜNKÜ VAKİTLER',
      prayer: 'Vakit',
      difference: 'Fark',
      switchTo: (city: string) => `${toDative(city)} Geç`,
      switchLabel: (city: string) => `${toDative(city)} geç, konum değiştir`,
    };
  }
  return {
    title: t('settings.selectLocation'),
    todaysTimes: t('home.prayerTimes'),
    prayer: '',
    difference: '±',
    switchTo: (_city: string) => t('settings.useCurrentLocation'),
  };
}

/** Where to: Ankara'ya, İstanbul'a, İzmir'e. */
export function toDative(city: string): string {
  const vowels = city.toLocaleLowerCase('tr').match(/[aıoueiöüâîû]/g);
  const last = vowels?.at(-1) ?? 'e';
  const ending = 'aıouâû'.includes(last) ? 'a' : 'e';
  return `${city}'${/[aıoueiöüâîû]$/i.test(city) ? 'y' : ''}${ending}`;
}
