import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { ImmersiveReaderContent } from '@/components/reader/ImmersiveReaderContent';
import { useTranslation } from '@/i18n';
import type { RootStackParamList } from '@/navigation/routes';
import { watchScreenReader } from '@/platform/accessibilitySettings';
import { usePage } from '@/services/contentApi';
import { useQuranStore } from '@/stores/quranStore';

export function PageGlobalReader() {
  const { t } = useTranslation();
  const { pageNumber, scrollToAyet, scrollToSurah } = useRoute<RouteProp<RootStackParamList, 'PageDetail'>>().params;
  // A page opens as it is printed, whatever the user reads surahs in. A screen reader can't read that picture.
  useEffect(() => {
    const endOverride = useQuranStore.getState().overrideReadingMode('mushaf');
    const endWatch = watchScreenReader((isOn) => isOn && endOverride());
    return () => {
      endWatch();
      endOverride();
    };
  }, []);
  const { setParams } = useNavigation<NavigationProp<RootStackParamList, 'PageDetail'>>();
  const { ayetler: loaded, isLoading, error, refresh } = usePage(pageNumber);
  // Until the page that was turned to is loaded, `loaded` holds the one before, which would be recited.
  const ayetler = loaded.filter(({ sayfa }) => sayfa === pageNumber);
  return (
    <ImmersiveReaderContent
      title={`${t('quran.sayfa')} ${t.digits(pageNumber)}`}
      ayetler={ayetler}
      isLoading={isLoading && !error}
      onRetry={refresh}
      entryContext="page"
      contextId={pageNumber}
      scrollToAyet={scrollToAyet}
      scrollToSurah={scrollToSurah}
      onPageTurn={(page) => setParams({ pageNumber: page, scrollToAyet: undefined, scrollToSurah: undefined })}
    />
  );
}
