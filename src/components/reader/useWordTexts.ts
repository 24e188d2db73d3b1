import { useEffect, useState } from 'react';
import { useLanguage } from '@/contexts/LanguageContext';
import { wordCacheService } from '@/services/wordCacheService';
import { shouldShowOkunus } from '@/utils/rtl';

/** What "word by word" has to tell of a surah's words; nothing where it would only repeat them. */
export function useWordTexts(surah: number | undefined): 'meanings' | 'readings' | undefined {
  const { language } = useLanguage();
  const asked = `${language}:${surah}`;
  const [withMeanings, setWithMeanings] = useState<string>();
  useEffect(() => {
    if (!surah) return;
    let isWanted = true;
    void wordCacheService.fetchSurahWords({ language, surah }).then((verses) => {
      const hasMeanings = [...verses.values()].some((words) => words.some(({ anlam }) => anlam));
      if (isWanted && hasMeanings) setWithMeanings(asked);
    });
    return () => {
      isWanted = false;
    };
  }, [asked, language, surah]);
  if (withMeanings === asked) return 'meanings';
  return shouldShowOkunus(language) ? 'readings' : undefined;
}
