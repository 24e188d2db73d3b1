/*
 * Opens one screen by its route name, inside the app's providers and a stack that has all of
 * SCREENS registered. The name and params form the initial state, so no other screen lies beneath
 * it. Afterwards showScreen can change the screen without loading the page again; it works through
 * the navigation ref, so the container must be mounted before it is called.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AppProviders } from '@/contexts/AppProviders';
import { ScreenFrame } from '@/navigation/lazyScreen';
import { CARD_SCREENS, TAB_SCREENS } from '@/navigation/routes';
import { AlertHost } from '@/platform/alerts';
import { DirectionRoot } from '@/platform/direction';
import { useAppFonts } from '@/platform/fonts';
import { GestureRoot } from '@/platform/GestureRoot';
import { NotificationHost } from '@/platform/notificationHost';
import { SimpleHomeScreen } from '@/screens/home/SimpleHomeScreen';
import { OnboardingScreen } from '@/screens/onboarding';
import { APP_FONTS, SPARE_FONTS } from '@/theme/fonts';

/**
 * Built once outside the component, so the wrapper around onboarding stays the same component
 * between renders; one made while rendering would be mounted anew each time and lose its state.
 * The wrapper is there to pass onComplete.
 */
const SCREENS = { Onboarding: () => <OnboardingScreen onComplete={() => undefined} />, Home: SimpleHomeScreen, ...TAB_SCREENS, ...CARD_SCREENS };

/**
 * Names arrive as plain strings from outside, so the type accepts any name with any params.
 */
const Stack = createNativeStackNavigator<Record<string, object | undefined>>();
const navigation = createNavigationContainerRef();
// For a test that looks at all screens, one after the other.
Object.assign(window, {
  screens: Object.keys(SCREENS),
  // Replaces the whole stack by a single route, so screens shown earlier do not pile up beneath
  // the new one.
  showScreen: (name: string, params?: object) => navigation.reset({ routes: [{ name, params }] }),
});

/** One screen of the app by its name in the routes, for those that no address leads to. */
export function Screen({ name, params }: { name: string; params: object }) {
  useAppFonts(APP_FONTS, SPARE_FONTS);
  return (
    <GestureRoot style={{ flex: 1 }}>
      <DirectionRoot>
        <SafeAreaProvider>
          <AppProviders>
            <NavigationContainer ref={navigation} initialState={{ routes: [{ name, params }] }}>
              <Stack.Navigator screenOptions={{ headerShown: false }} screenLayout={({ children }) => <ScreenFrame>{children}</ScreenFrame>}>
                {Object.entries(SCREENS).map(([screen, component]) => (
                  <Stack.Screen key={screen} name={screen} component={component} />
                ))}
              </Stack.Navigator>
            </NavigationContainer>
            <NotificationHost />
            <AlertHost />
          </AppProviders>
        </SafeAreaProvider>
      </DirectionRoot>
    </GestureRoot>
  );
}
