// A bare import, since only these run before the modules below are loaded.
import './setup';
import { NavigationContainer } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ThemeProvider, useThemeMode } from '@/contexts/ThemeContext';
import { ToastProvider } from '@/contexts/ToastContext';
import { AlertHost } from '@/platform/alerts';
import { DirectionRoot } from '@/platform/direction';
import { GestureRoot } from '@/platform/GestureRoot';
import { backgrounds, labels, resolve } from '@/theme/tokens';
import { Account } from './Account';
import { Badges } from './Badges';
import { Cards } from './Cards';
import { Chrome } from './Chrome';
import { Fasting } from './Fasting';
import { Finder } from './Finder';
import { HomeWidgets } from './HomeWidgets';
import { Icons } from './Icons';
import { Links } from './Links';
import { Maps } from './Maps';
import { Marks } from './Marks';
import { Memory } from './Memory';
import { Mushaf } from './Mushaf';
import { Pages } from './Pages';
import { Readers } from './Readers';
import { Recitation } from './Recitation';
import { Rows } from './Rows';
import { Screen } from './Screen';
import { Share } from './Share';
import { Sheets } from './Sheets';
import { Skeletons } from './Skeletons';
import { Sounds } from './Sounds';
import { Tajweed } from './Tajweed';
import { Toasts } from './Toasts';

/**
 * The key is the value that section takes in the address and also the heading above the section,
 * and the order here is the order on the page. Readers and Screen are left out because they bring
 * their own providers and navigation container.
 */
const sections: Record<string, ComponentType> = {
  chrome: Chrome,
  cards: Cards,
  rows: Rows,
  sheets: Sheets,
  toasts: Toasts,
  maps: Maps,
  marks: Marks,
  memory: Memory,
  pages: Pages,
  badges: Badges,
  fasting: Fasting,
  finder: Finder,
  skeletons: Skeletons,
  sounds: Sounds,
  recitation: Recitation,
  mushaf: Mushaf,
  tajweed: Tajweed,
  account: Account,
  icons: Icons,
  share: Share,
  links: Links,
  'home widgets': HomeWidgets,
};

/**
 * Read once at load, so choosing another section or screen needs a new load of the page.
 */
const query = new URLSearchParams(location.search);
const section = query.get('section');
const screen = query.get('screen');

/** Every piece that screens are made of, for builders to look at and for the browser tests to use. */
export default function Kit() {
  // Returns before the tree below, since React Navigation does not allow one NavigationContainer
  // inside another without further measures. It also comes before the check for a screen, so it
  // wins if the address has both.
  if (section === 'readers') return <Readers />;
  // The params are JSON in the address, for example {"pageNumber":3} with screen=PageDetail.
  // Without them the screen gets an empty object; text that is not valid JSON throws here.
  if (screen) return <Screen name={screen} params={JSON.parse(query.get('params') ?? '{}')} />;
  // Page reads the theme and some sections show toasts, so both providers must stand above it.
  return (
    <GestureRoot style={styles.fill}>
      <DirectionRoot>
        <SafeAreaProvider>
          <ThemeProvider>
            <ToastProvider>
              <NavigationContainer>
                <Page />
              </NavigationContainer>
            </ToastProvider>
            <AlertHost />
          </ThemeProvider>
        </SafeAreaProvider>
      </DirectionRoot>
    </GestureRoot>
  );
}

function Page() {
  const { colorScheme, isLoading } = useThemeMode();
  // Waits for the theme, so that the sections are not first drawn in a scheme that may still
  // change.
  if (isLoading) return null;
  // Without a section all are shown; "rows" leaves that one, and an unknown name leaves an empty
  // page.
  const shown = Object.entries(sections).filter(([name]) => !section || name === section);
  // Names are drawn only when several sections are shown, so a single one stands without a
  // heading.
  return (
    <ScrollView style={{ backgroundColor: resolve(backgrounds.backgroundGrouped, colorScheme) }} contentContainerStyle={styles.page}>
      {shown.map(([name, Section]) => (
        <View key={name}>
          {shown.length > 1 && <Text style={[styles.name, { color: resolve(labels.labelTertiary, colorScheme) }]}>{name}</Text>}
          <Section />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { paddingBottom: 40 },
  name: { margin: 16, marginTop: 32, fontSize: 12 },
});
