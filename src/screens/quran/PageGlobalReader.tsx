import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { ImmersiveReaderContent } from '@/components/reader/ImmersiveReaderContent';
import { useTranslation } from '@/i18n';
import type { RootStackParamList } from '@/navigation/routes';
import { usePage } from '@/services/contentApi';
import { useQuranStore } from '@/stores/quranStore';

export function PageGlobalReader() {
  const { t } = useTranslation();
  const { pageNumber, scrollToAyet, scrollToSurah } = useRoute<RouteProp<RootStackParamList, 'PageDetail'>>().params;
  // A page opens as it is printed, whatever the user reads surahs in.
  useEffect(() => useQuranStore.getState().overrideReadingMode('mushaf'), []);
  const { ayetler, isLoading, error, reload } = usePage(pageNumber);
  return (
    <ImmersiveReaderContent
      title={`${t('quran.sayfa')} ${pageNumber}`}
      ayetler={ayetler}
      isLoading={isLoading}
      error={error}
      onRetry={reload}
      entryContext="page"
      contextId={pageNumber}
      scrollToAyet={scrollToAyet}
      scrollToSurah={scrollToSurah}
    />
  );
}
