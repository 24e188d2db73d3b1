import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/native';
import { type ComponentRef, Fragment, type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Divider } from '@/components/common/Divider';
import { SearchInput } from '@/components/common/SearchInput';
import { BookIcon, SearchIcon } from '@/components/icons/Icons';
import { useListEnd } from '@/components/reader/useMiniPlayer';
import { APP_VERSION, getStoreUrl } from '@/constants/appInfo';
import type { SettingsSearchNavigation } from '@/constants/settingsSearch';
import { surahName } from '@/constants/surahNames';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useToast } from '@/contexts/ToastContext';
import { useUserState } from '@/contexts/UserContext';
import { useTranslation } from '@/i18n';
import type { RootStackParamList } from '@/navigation/routes';
import { LimitedText } from '@/platform/LimitedText';
import { openLink } from '@/platform/links';
import { liveRegion } from '@/platform/liveRegion';
import { searchedList } from '@/platform/searchedList';
import type { QuranPlace } from '@/services/quranPlaces';
import { type ResolvedColors, resolveAll } from '@/theme/tokens';
import { hapticLight } from '@/utils/haptics';
import { searchEvents } from '@/utils/searchEvents';
import { type FeatureGridItem, gridEntries, isTab, type MoreSectionItem, sectionEntries } from './entries';
import { FeatureGrid } from './FeatureGrid';
import { MoreRow } from './MoreRow';
import { useDeepSearch } from './useDeepSearch';

/** Whatever has no tab of its own, and a search over it and the settings. */
export function MoreScreen() {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const listEnd = useListEnd(100);
  const { colorScheme } = useThemeMode();
  const c = resolveAll(colorScheme);
  const { navigate } = useNavigation<NavigationProp<RootStackParamList>>();
  const { showToast } = useToast();
  const { isGuest, user } = useUserState();
  const [query, setQuery] = useState('');
  const field = useRef<ComponentRef<typeof TextInput>>(null);

  useEffect(
    () =>
      searchEvents.subscribe(() => {
        // The phone's back button hides the keyboard but leaves the focus, and a focused field wouldn't bring it back.
        field.current?.blur();
        field.current?.focus();
      }),
    [],
  );
  useFocusEffect(useCallback(() => setQuery(''), []));

  const name = user?.displayName;
  const email = user?.email;
  const places = useMemo(
    () => ({ grid: gridEntries(t, colorScheme), sections: sectionEntries(t, colorScheme, { isGuest, name, email }) }),
    [t, colorScheme, isGuest, name, email],
  );
  const found = useDeepSearch(query, places, colorScheme);

  const open = (screen: MoreSectionItem['screen'] | FeatureGridItem['screen']) => {
    hapticLight();
    if (screen === 'store') openLink(getStoreUrl()).catch(() => showToast(t('toasts.couldNotOpenStore'), 'error'));
    else if (isTab(screen)) navigate('MainTabs', { screen });
    else navigate(screen);
  };
  const openSetting = (to: SettingsSearchNavigation) => {
    hapticLight();
    if (to.type === 'modal') navigate('Settings', { openModal: to.modal });
    else navigate(to.screen);
  };

  return (
    <ScrollView
      {...searchedList}
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: c.backgroundGrouped }}
      contentContainerStyle={[styles.content, { paddingTop: insets.top + 12, paddingBottom: listEnd }]}
    >
      <LimitedText role="heading" maxFontSizeMultiplier={1.3} style={[styles.title, { color: c.label }]}>
        {t('discover.title')}
      </LimitedText>
      <SearchInput ref={field} text={query} onChange={setQuery} placeholder={t('discover.searchPlaceholder')} label={t('discover.searchAccessibility')} />
      {!found.hasResults && (
        <View role="alert" {...liveRegion} aria-label={t('discover.noResults')} style={styles.nothing}>
          <SearchIcon size={48} color={c.labelQuaternary} />
          <Text style={[styles.nothingText, { color: c.labelSecondary }]}>{t('discover.noResults')}</Text>
        </View>
      )}
      {found.inQuran && <InQuran place={found.inQuran} colors={c} />}
      {found.grid.length > 0 && (
        <Group title={t('discover.worshipContent')} colors={c}>
          <FeatureGrid items={found.grid} onPress={open} colors={c} />
        </Group>
      )}
      {found.sections.map(({ title, items }) => (
        <Group key={title} title={title} colors={c}>
          <Card colors={c}>
            {items.map(({ id, screen, ...item }) => (
              <MoreRow key={id} {...item} onPress={() => open(screen)} colors={c} />
            ))}
          </Card>
        </Group>
      ))}
      {found.settings.length > 0 && (
        <Group title={t('discover.settingsResults')} colors={c}>
          <Card colors={c}>
            {found.settings.map(({ id, breadcrumb, navigation, ...item }) => (
              <MoreRow key={id} {...item} subtitle={breadcrumb} onPress={() => openSetting(navigation)} colors={c} />
            ))}
          </Card>
        </Group>
      )}
      <View style={styles.footer}>
        <Text style={[styles.footerText, { color: c.labelSecondary }]}>{t('discover.footerVersion', { version: APP_VERSION })}</Text>
        <Text style={[styles.footerText, { color: c.labelSecondary }]}>{t('discover.footerCredit')}</Text>
      </View>
    </ScrollView>
  );
}

function InQuran({ place: { surah, verse }, colors: c }: { place: QuranPlace; colors: ResolvedColors }) {
  const { t } = useTranslation();
  const { navigate } = useNavigation<NavigationProp<RootStackParamList>>();
  const name = surahName(surah, t.language);
  const open = () => {
    hapticLight();
    navigate('SurahDetail', { surah: { n: surah, number: surah, tr: name }, scrollToVerse: verse });
  };
  const subtitle = verse ? t.digits(`${surah}:${verse}`) : t('quran.surahNumber', { number: surah });
  return (
    <Group title={t('quran.title')} colors={c}>
      <Card colors={c}>{[<MoreRow key="place" title={name} subtitle={subtitle} Icon={BookIcon} iconColor={c.systemGreen} onPress={open} colors={c} />]}</Card>
    </Group>
  );
}

function Group({ title, colors, children }: { title: string; colors: ResolvedColors; children: ReactNode }) {
  return (
    <View style={styles.group}>
      <Text role="heading" style={[styles.label, { color: colors.labelSecondary }]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

function Card({ colors, children }: { colors: ResolvedColors; children: ReactNode[] }) {
  return (
    <View style={[styles.card, { backgroundColor: colors.backgroundGroupedSecondary }]}>
      {children.map((row, index) => (
        <Fragment key={index}>
          {index > 0 && <Divider />}
          {row}
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, gap: 18 },
  title: { fontSize: 32, fontWeight: '700' },
  group: { gap: 8 },
  label: { fontSize: 13, fontWeight: '500', marginStart: 4 },
  card: { borderRadius: 16, overflow: 'hidden' },
  nothing: { alignItems: 'center', gap: 12, paddingVertical: 48 },
  nothingText: { fontSize: 17 },
  footer: { alignItems: 'center', gap: 4, paddingVertical: 12 },
  footerText: { fontSize: 12, textAlign: 'center' },
});
