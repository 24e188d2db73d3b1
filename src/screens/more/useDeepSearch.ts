import { SETTINGS_SEARCH_ENTRIES, type SettingsSearchEntry, type SettingsSearchNavigation } from '@/constants/settingsSearch';
import { useTranslation } from '@/i18n';
import { placeNamed, type QuranPlace } from '@/services/quranPlaces';
import { type ColorScheme, resolve } from '@/theme/tokens';
import { countHeld } from '@/utils/searchText';
import { type FeatureGridItem, searchedEntries, type MoreSection, type MoreSectionItem } from './entries';

export interface SettingsSearchResult {
  id: string;
  title: string;
  /** "Settings › APPEARANCE" */
  breadcrumb: string;
  Icon: SettingsSearchEntry['Icon'];
  iconColor: string;
  navigation: SettingsSearchNavigation;
}

interface Places {
  grid: FeatureGridItem[];
  sections: MoreSection[];
}

interface Found extends Places {
  settings: SettingsSearchResult[];
  /** The surah or verse that the query names. */
  inQuran?: QuranPlace;
  hasResults: boolean;
}

/** What the query leaves of the screen's own entries, and what else it finds. */
export function useDeepSearch(query: string, { grid, sections }: Places, scheme: ColorScheme): Found {
  const { t } = useTranslation();
  if (!query.trim()) return { grid, sections, settings: [], hasResults: true };
  const held = countHeld(query);
  const inTile = ({ title, words = [] }: FeatureGridItem) => held(title, ...words);
  const inRow = ({ title, subtitle }: MoreSectionItem) => held(title, subtitle);
  const inSetting = ({ titleKey, subtitleKey, searchKeywordKeys = [] }: SettingsSearchEntry) =>
    held(...[titleKey, subtitleKey, ...searchKeywordKeys].map((key) => t(key)));

  const tiles = [...grid, ...searchedEntries(t, scheme)];
  const rows = sections.flatMap(({ items }) => items);
  // Nothing has both words of "nearest mosque": what has one of them helps, too.
  const most = Math.max(1, ...tiles.map(inTile), ...rows.map(inRow), ...SETTINGS_SEARCH_ENTRIES.map(inSetting));

  const foundGrid = tiles.filter((tile) => inTile(tile) === most);
  const foundSections = sections
    .map(({ title, items }) => ({ title, items: items.filter((row) => inRow(row) === most) }))
    .filter(({ items }) => items.length > 0);
  const settings = SETTINGS_SEARCH_ENTRIES.filter((setting) => inSetting(setting) === most).map(
    ({ id, titleKey, parentSectionKey, Icon, iconColorToken, navigation }) => ({
      id,
      title: t(titleKey),
      breadcrumb: `${t('settings.title')} › ${t(parentSectionKey)}`,
      Icon,
      iconColor: resolve(iconColorToken, scheme),
      navigation,
    }),
  );
  const inQuran = placeNamed(query);
  const hasResults = foundGrid.length + foundSections.length + settings.length > 0 || !!inQuran;
  return { grid: foundGrid, sections: foundSections, settings, inQuran, hasResults };
}
