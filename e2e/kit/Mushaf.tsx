/*
 * Loads one mushaf page at a time through the cache service and shows it with the time the load
 * took. Changing the page number starts the effect, whose result fills a separate state for
 * display. After a successful load the neighbouring pages are requested too.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { useThemeMode } from '@/contexts/ThemeContext';
import { clearCache, loadDiyanetPage, preloadAdjacentPages } from '@/services/diyanetMushafCache';
import { labels, resolve } from '@/theme/tokens';

/** A page of the mushaf, with its neighbours fetched behind it. */
export function Mushaf() {
  const { colorScheme } = useThemeMode();
  // The query parameter page sets the first page only; without it the start is page 2. Later moves
  // change the state and not the address.
  const [page, setPage] = useState(Number(new URLSearchParams(location.search).get('page') ?? 2));
  // Undefined until the first load settles. Since it is kept apart from page, the old picture
  // stays while the next one loads; a failure replaces it with the error text.
  const [shown, setShown] = useState<{ page: number; picture?: string; news: string }>();
  useEffect(() => {
    const start = performance.now();
    // Neighbours are requested only after this page has arrived, so they neither compete with it
    // nor count in its time.
    loadDiyanetPage(page).then(
      (picture) => {
        setShown({ page, picture, news: `page ${page} after ${Math.round(performance.now() - start)} ms` });
        void preloadAdjacentPages(page);
      },
      (error) => setShown({ page, news: String(error) }),
    );
  }, [page]);

  return (
    <>
      <InsetGroupedSection>
        <SettingRow title="next page" drillDown={{ onPress: () => setPage(page + 1) }} />
        <SettingRow title="previous page" drillDown={{ onPress: () => setPage(page - 1) }} />
        <SettingRow title="forget all" drillDown={{ onPress: () => void clearCache() }} />
      </InsetGroupedSection>
      <Text testID="page" style={[styles.news, { color: resolve(labels.label, colorScheme) }]}>
        {shown?.news}
      </Text>
      {shown?.picture && <Image accessibilityLabel={`page ${shown.page}`} source={{ uri: shown.picture }} style={styles.page} />}
    </>
  );
}

/**
 * A remote image has no size of its own in the layout, so the height comes from the ratio: a width
 * of 400 gives 624.
 */
const styles = StyleSheet.create({
  news: { margin: 16 },
  page: { width: '100%', aspectRatio: 1000 / 1560 },
});
