import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AppProviders } from '@/contexts/AppProviders';
import { ScreenFrame } from '@/navigation/lazyScreen';
import { CARD_SCREENS, type RootStackParamList } from '@/navigation/routes';
import { AlertHost } from '@/platform/alerts';
import { DirectionRoot } from '@/platform/direction';
import { useAppFonts } from '@/platform/fonts';
import { NotificationHost } from '@/platform/notificationHost';
import { APP_FONTS } from '@/theme/fonts';

const Stack = createNativeStackNavigator<RootStackParamList>();

/** One screen of the app by its name in the routes, for those that no address leads to. */
export function Screen({ name, params }: { name: string; params: object }) {
  useAppFonts(APP_FONTS);
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <DirectionRoot>
        <SafeAreaProvider>
          <AppProviders>
            <NavigationContainer initialState={{ routes: [{ name, params }] }}>
              <Stack.Navigator screenOptions={{ headerShown: false }} screenLayout={({ children }) => <ScreenFrame>{children}</ScreenFrame>}>
                {(Object.keys(CARD_SCREENS) as (keyof typeof CARD_SCREENS)[]).map((screen) => (
                  <Stack.Screen key={screen} name={screen} component={CARD_SCREENS[screen]} />
                ))}
              </Stack.Navigator>
            </NavigationContainer>
            <NotificationHost />
            <AlertHost />
          </AppProviders>
        </SafeAreaProvider>
      </DirectionRoot>
    </GestureHandlerRootView>
  );
}
