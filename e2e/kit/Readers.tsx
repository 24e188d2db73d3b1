import { NavigationContainer, type NavigationProp, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { GlobalMiniPlayer } from '@/components/reader/GlobalMiniPlayer';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { AppProviders } from '@/contexts/AppProviders';
import { ScreenFrame } from '@/navigation/lazyScreen';
import { CARD_SCREENS, type RootStackParamList } from '@/navigation/routes';
import { AlertHost } from '@/platform/alerts';
import { DirectionRoot } from '@/platform/direction';
import { useAppFonts } from '@/platform/fonts';
import { APP_FONTS } from '@/theme/fonts';

const Stack = createNativeStackNavigator<RootStackParamList & { Places: undefined }>();

/** The readers as the app opens them, and some ways into them, each with a place to go back to. */
export function Readers() {
  useAppFonts(APP_FONTS);
  return (
    <GestureHandlerRootView style={styles.full}>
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
                  <Stack.Screen name="SurahDetail" component={CARD_SCREENS.SurahDetail} />
                  <Stack.Screen name="JuzDetail" component={CARD_SCREENS.JuzDetail} />
                  <Stack.Screen name="PageDetail" component={CARD_SCREENS.PageDetail} />
                  <Stack.Screen name="Topics" component={CARD_SCREENS.Topics} />
                  <Stack.Screen name="SecdeAyetleri" component={CARD_SCREENS.SecdeAyetleri} />
                  <Stack.Screen name="SearchScreen" component={CARD_SCREENS.SearchScreen} />
                </Stack.Navigator>
                <GlobalMiniPlayer />
              </View>
            </NavigationContainer>
          </AppProviders>
        </SafeAreaProvider>
        <AlertHost />
      </DirectionRoot>
    </GestureHandlerRootView>
  );
}

function Places() {
  const { navigate } = useNavigation<NavigationProp<RootStackParamList>>();
  const surah = (n: number, scrollToVerse?: number) => () => navigate('SurahDetail', { surah: { n }, scrollToVerse });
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
      {/* No control of the app opens these yet. */}
      {row('topics', () => navigate('Topics'))}
      {row('prostrations', () => navigate('SecdeAyetleri'))}
      {row('verse search', () => navigate('SearchScreen'))}
    </InsetGroupedSection>
  );
}

const styles = StyleSheet.create({ full: { flex: 1 } });
