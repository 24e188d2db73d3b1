/*
 * Mounts the app's card screens and its Quran tab screen in one native stack, inside the app's own
 * providers, with a list of links as the first screen. The rows of that list navigate with preset
 * params, so each opens a reader in a certain state, and going back leads to the list again.
 * Navigator, mini player and alert host live side by side for as long as the whole tree is
 * mounted, whichever screen is open.
 */
import { NavigationContainer, type NavigationProp, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { GlobalMiniPlayer } from '@/components/reader/GlobalMiniPlayer';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { AppProviders } from '@/contexts/AppProviders';
import { ScreenFrame } from '@/navigation/lazyScreen';
import { CARD_SCREENS, type RootStackParamList, TAB_SCREENS } from '@/navigation/routes';
import { AlertHost } from '@/platform/alerts';
import { DirectionRoot } from '@/platform/direction';
import { useAppFonts } from '@/platform/fonts';
import { GestureRoot } from '@/platform/GestureRoot';
import { APP_FONTS, SPARE_FONTS } from '@/theme/fonts';

/**
 * Places and Quran take no params, so navigate('Quran') passes the type check with the name alone.
 */
type Screens = RootStackParamList & { Places: undefined; Quran: undefined };

const Stack = createNativeStackNavigator<Screens>();

/** The readers as the app opens them, and some ways into them, each with a place to go back to. */
export function Readers() {
  useAppFonts(APP_FONTS, SPARE_FONTS);
  // The nesting matters. The mini player comes after the navigator in the same full-size view, so
  // it belongs to no single screen and stays mounted when screens change. The alert host is
  // outside the navigation container but still within the app's providers. Places is the first
  // screen of the stack and no initial route is named, so the stack starts there.
  return (
    <GestureRoot style={styles.full}>
      <DirectionRoot>
        <SafeAreaProvider>
          <AppProviders>
            <NavigationContainer>
              <View style={styles.full}>
                <Stack.Navigator
                  screenOptions={{ headerShown: false, contentStyle: { backgroundColor: 'transparent' } }}
                  screenLayout={({ children }) => <ScreenFrame>{children}</ScreenFrame>}
                >
                  <Stack.Screen name="Places" component={Places} />
                  <Stack.Screen name="Quran" component={TAB_SCREENS.Quran} />
                  {(Object.keys(CARD_SCREENS) as (keyof typeof CARD_SCREENS)[]).map((name) => (
                    <Stack.Screen key={name} name={name} component={CARD_SCREENS[name]} />
                  ))}
                </Stack.Navigator>
                <GlobalMiniPlayer />
              </View>
            </NavigationContainer>
            <AlertHost />
          </AppProviders>
        </SafeAreaProvider>
      </DirectionRoot>
    </GestureRoot>
  );
}

function Places() {
  const { navigate } = useNavigation<NavigationProp<Screens>>();
  // Returns a handler instead of navigating at once, so that it can be called while rendering. For
  // example, surah(2, 255) gives a handler that opens SurahDetail with n 2 and scrollToVerse 255,
  // while surah(1) leaves scrollToVerse undefined.
  const surah = (n: number, scrollToVerse?: number) => () => navigate('SurahDetail', { surah: { n }, scrollToVerse });
  // Called as a plain function and not used as a component; the elements have fixed places in the
  // section, so they need no keys.
  const row = (title: string, onPress: () => void) => <SettingRow title={title} drillDown={{ onPress }} />;
  return (
    <InsetGroupedSection>
      {row('surah 1', surah(1))}
      {row('surah 2', surah(2))}
      {row('verse 2:255', surah(2, 255))}
      {row('verse 2:282', surah(2, 282))}
      {row('surah 9', surah(9))}
      {row('surah 114', surah(114))}
      {row('surah 2 by verses', () => navigate('SurahDetail', { surah: { n: 2 }, initialReadingMode: 'verse' }))}
      {row('juz 30', () => navigate('JuzDetail', { juzNumber: 30 }))}
      {row('juz 3 at 3:5', () => navigate('JuzDetail', { juzNumber: 3, scrollToAyet: 5, scrollToSurah: 3 }))}
      {row('page 77', () => navigate('PageDetail', { pageNumber: 77 }))}
      {row('library', () => navigate('Quran'))}
      {/* No control of the app opens these yet. */}
      {row('topics', () => navigate('Topics'))}
      {row('prostrations', () => navigate('SecdeAyetleri'))}
      {row('verse search', () => navigate('SearchScreen'))}
    </InsetGroupedSection>
  );
}

const styles = StyleSheet.create({ full: { flex: 1 } });
