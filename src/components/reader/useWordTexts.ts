import { useEffect, useState } from 'react';
import { useLanguage } from '@/contexts/LanguageContext';
import { type ContentVerse, fetchKelimeler } from '@/services/contentApi';
import { wordCacheService } from '@/services/wordCacheService';
import { shouldShowOkunus } from '@/utils/rtl';

/** What "word by word" has to tell of a verse; nothing where it would only repeat the words. */
export function useWordTexts(verse: ContentVerse | undefined): 'meanings' | 'readings' | undefined {
  const { language } = useLanguage();
  const [languageWithMeanings, setLanguageWithMeanings] = useState<string>();
  const { sure_id: surah, ayet_no: number } = verse ?? {};
  useEffect(() => {
    if (!surah || !number) return;
    let isWanted = true;
    const kept = wordCacheService.getVerseWords({ language, surah }, number);
    Promise.resolve(kept ?? fetchKelimeler(surah, number)).then(
      (words) => {
        if (isWanted && words.some(({ anlam }) => anlam)) setLanguageWithMeanings(language);
      },
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [language, surah, number]);
  if (languageWithMeanings === language) return 'meanings';
  return shouldShowOkunus(language) ? 'readings' : undefined;
}
